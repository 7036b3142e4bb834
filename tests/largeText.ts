import type { Page } from '@playwright/test';

/**
 * Replaces the function that computes the style of a text, because browsers have no setting for text size. It respects
 * `maxFontSizeMultiplier`.
 */
function grown(scale: number): string {
  const source = (props: { style?: unknown; maxFontSizeMultiplier?: number; allowFontScaling?: boolean }) => {
    const by = props.allowFontScaling === false ? 1 : Math.min(SCALE, props.maxFontSizeMultiplier || SCALE);
    const flat: Record<string, unknown> = {};
    const add = (style: unknown) => {
      if (Array.isArray(style)) style.forEach(add);
      else if (style && typeof style === 'object') Object.assign(flat, style);
    };
    add(props.style);
    const own: Record<string, number> = {};
    for (const name of ['fontSize', 'lineHeight']) {
      if (typeof flat[name] === 'number') own[name] = (flat[name] as number) * by;
    }
    return [props.style, own];
  };
  return `globalThis.__grown=${source.toString().replaceAll('SCALE', String(scale))};`;
}
declare const SCALE: number;

/**
 * Shows the app as on a phone with larger text. `react-native-web` doesn't support this setting, so its code in the
 * bundle is changed before the page gets it.
 */
export async function enlargeText(page: Page, scale: number): Promise<void> {
  await page.route(/_expo\/static\/js\/.*\.js$/, async (route) => {
    const response = await route.fetch();
    const code = await response.text();
    const changed = code
      .replaceAll('fontScale:1,', `fontScale:${scale},`)
      .replace(/(\.textMultiLine,)(\w+)\.style,/, '$1globalThis.__grown($2),');
    await route.fulfill({ response, body: changed === code ? code : grown(scale) + changed });
  });
}
