import { useId } from 'react';

/**
 * An id for a gradient or a clip path of a drawing. Several drawings can be on the page, and each needs its own. React's
 * ids contain signs that `url(#…)` doesn't allow.
 */
export const useSvgId = (): string => useId().replace(/\W/g, '');
