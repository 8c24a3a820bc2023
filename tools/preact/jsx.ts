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
 * React matches elements without a key by their position among all siblings. Preact would reuse such an
 * element for a new one that was inserted before it, including its state: focus, text, a map.
 */
function fillGaps(siblings: unknown[]): void {
  siblings.forEach((sibling, place) => {
    if (typeof sibling !== 'object' || !sibling) return;
    // Negative keys can't collide with keys that are set in the code.
    if (Array.isArray(sibling)) siblings[place] = jsx(Fragment, { children: sibling }, `${~place}`);
    else (sibling as { key?: unknown }).key ??= ~place;
  });
}
