import { Fragment, jsx, jsxDEV as jsxWithSource } from 'preact/compat/jsx-runtime';

export { Fragment, jsx };

type Create = (type: unknown, props: { children: unknown[] }, key?: unknown, ...more: unknown[]) => unknown;

export const jsxs: Create = (type, props, key) => {
  fillGaps(props.children);
  return (jsx as Create)(type, props, key);
};

export const jsxDEV: Create = (type, props, key, isStatic, ...source) => {
  if (isStatic) fillGaps(props.children);
  return (jsxWithSource as Create)(type, props, key, isStatic, ...source);
};

/**
 * React knows an element without a key by its place among its siblings. When something new stands before it, Preact
 * would make the new one of it, with all that it holds: focus, text, a map.
 */
function fillGaps(siblings: unknown[]): void {
  siblings.forEach((sibling, place) => {
    if (typeof sibling !== 'object' || !sibling) return;
    // Below zero: no key that somebody has chosen.
    if (Array.isArray(sibling)) siblings[place] = jsx(Fragment, { children: sibling }, `${~place}`);
    else (sibling as { key?: unknown }).key ??= ~place;
  });
}
