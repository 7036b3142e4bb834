/** Covers the parent. */
export const FILL = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;

/** No ring while it has the focus. Browsers draw their own one whatever its width, so the style is named too. */
export const NO_RING = { outlineWidth: 0, outlineStyle: 'solid' } as const;
