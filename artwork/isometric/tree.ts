/*
 * Draws a tree in two layers: a shadow projected onto the ground, and an upright trunk and crown
 * that are only moved and scaled, so they face the viewer.
 */
import type { Isometric } from './isometric.ts';

const shadow = '<ellipse cx="1" rx="3.4" ry="2" fill="#08306F" opacity=".22"/>';

/**
 * Both layers scale around the foot of the trunk, so it stays at x and y for every size.
 */
export function tree({ at, floor, scale }: Isometric, x: number, y: number, size = 1): string {
  return `
${floor(x, y, 0, `<g transform="scale(${size})">${shadow}</g>`)}
<g transform="translate(${at(x, y)}) scale(${scale * size})">
<linearGradient id="crown"><stop stop-color="#C9E4FF"/><stop offset="1" stop-color="#5A9FEE"/></linearGradient>
<path stroke="#2B6FC4" stroke-width=".9" stroke-linecap="round" d="M0 0v-4"/>
<rect x="-2.8" y="-12" width="5.6" height="9.6" rx="2.8" fill="url(#crown)"/>
</g>`;
}
