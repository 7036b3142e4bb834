import caveat from '#/../assets/fonts/Caveat.ttf';
import dancingScript from '#/../assets/fonts/DancingScript.ttf';
import greatVibes from '#/../assets/fonts/GreatVibes.ttf';
import sacramento from '#/../assets/fonts/Sacramento.ttf';
import { assetBase64 } from '#/platform/assetData';
import type { SignatureStyle } from '#/rules/records/record';

const FILES: Readonly<Record<SignatureStyle, number>> = {
  clasica: dancingScript,
  elegante: greatVibes,
  casual: caveat,
  formal: sacramento,
};

/** The fonts of the signatures, by the names used in `HANDS`. */
export const FAMILIES = {
  'Dancing Script': dancingScript,
  'Great Vibes': greatVibes,
  Caveat: caveat,
  Sacramento: sacramento,
};

/**
 * The font of a signature, to be embedded in a page for printing. Without it the page uses the phone's own cursive
 * font.
 */
export const fontOf = (style: SignatureStyle): Promise<string | null> =>
  assetBase64(FILES[style]).then(
    (base64) => `data:font/ttf;base64,${base64}`,
    (error) => {
      console.warn('The signature is printed in another hand', error);
      return null;
    },
  );
