/*
 * Holds the colours of blocks, each set running from a light top to a dark right side.
 */
import type { Shades } from './isometric.ts';

/**
 * The check with satisfies keeps the exact keys, so an unknown shade fails to compile.
 */
export const shades = {
  white: ['#FFFFFF', '#E3EFFF', '#BDD8FA'],
  pale: ['#CFE6FF', '#A5CFFD', '#7FB6F7'],
  light: ['#86C3FF', '#4FA3FB', '#2C83EC'],
  blue: ['#55AAFF', '#2688F8', '#0F67D3'],
  deep: ['#2A86F2', '#1467D2', '#0C4EAA'],
  night: ['#134C9E', '#0E3D85', '#0A2F6B'],
  amber: ['#FFCB7D', '#F5A83D', '#DE8514'],
} satisfies Record<string, Shades>;
