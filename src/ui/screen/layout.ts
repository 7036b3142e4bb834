/** Covers the parent. */
export const FILL = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;

/** Removes the focus ring. Browsers draw their own ring whatever the width, so the style has to be set too. */
export const NO_RING = { outlineWidth: 0, outlineStyle: 'solid' } as const;
