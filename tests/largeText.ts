import type { Page } from '@playwright/test';

/** Stands in for the style of a text in the browser, where no system enlarges it. `maxFontSizeMultiplier` holds. */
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
 * Shows the app as on a phone whose owner has chosen larger text. What draws it in the browser knows no such setting,
 * so its code is changed on its way to the page.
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
