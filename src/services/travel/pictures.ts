import { instead } from '#/core/failure';
import { readText, recordOr, recordsOf } from '#/core/read';
import { fold, slug } from '#/core/text';
import { findPicture, keepPicture } from '#/platform/pictureFiles';
import { mayAskUnasked } from '#/services/ai/consent';
import { ensureSession, isCommunityConfigured } from '#/services/backend';
import { getSharedMealImageUrl, insertSharedMealImage } from '#/services/backendFiles';
import { makeSharedPicture } from '#/services/meals/images';
import { createPictures, usePicture } from '#/services/pictures';
import { isProxyConfigured, proxyPost } from '#/services/proxy';
import { type Answer, request } from '#/services/request';

/**
 * A place by the name that a map, or the AI, has for it, and its city. Its name is sent to picture searches and kept
 * where everybody's app looks it up: nothing that the user has typed belongs here.
 */
export type NamedPlace = { name: string; city?: string };

const LONGEST_KEY = 70;

const keyOf = ({ name, city = '' }: NamedPlace): string => {
  const key = name.trim() ? slug(`${name} ${city}`).replace(/[^a-z0-9-]/g, '') : '';
  return key && `place-v2-${key.slice(0, LONGEST_KEY)}`;
};

const searched = ({ name, city = '' }: NamedPlace): string =>
  fold(name).includes(fold(city)) ? name.trim() : `${name.trim()} ${city.trim()}`;

const isPicture = (url: string | null): url is string =>
  url !== null && /^https?:(?!.*\.svg(\?|$))/i.test(url);

/** Nobody could be asked. */
const isSilent = (answer: Answer): boolean =>
  !answer.ok && (answer.reason === 'offline' || answer.reason === 'timeout');

type Source = (query: string) => Promise<{ url: string | null; isSilent: boolean }>;

const ownServer: Source = async (query) => {
  if (!isProxyConfigured()) return { url: null, isSilent: false };
  const answer = await proxyPost('/places', { op: 'photo', query });
  return { url: readText(recordOr(answer.ok ? answer.data : null).url), isSilent: isSilent(answer) };
};

const ask = async (address: string, query: Record<string, string | number>) => {
  const asked = Object.entries(query).map(([key, value]) => `${key}=${encodeURIComponent(value)}`);
  const answer = await request(`${address}?${asked.join('&')}`, { headers: { Accept: 'application/json' } });
  return { data: recordOr(answer.ok ? answer.data : null), isSilent: isSilent(answer) };
};

/** Only pictures that may be shown without naming who took them. */
const openverse: Source = async (query) => {
  const { data, isSilent } = await ask('https://api.openverse.org/v1/images/', {
    q: query,
    license: 'cc0,pdm',
    page_size: 5,
    mature: 'false',
  });
  const urls = recordsOf(data.results).map(({ thumbnail, url }) => readText(thumbnail) ?? readText(url));
  return { url: urls.find(isPicture) ?? null, isSilent };
};

const FREE = /^(cc0|cc-zero|public domain|pd\b|pdm|no restrictions)/i;
const NO_PHOTO =
  /mapa|plano|flag|bandera|escudo|coat[ _]of[ _]arms|seal|logo|icon|svg|diagram|chart|locator|orthographic|\bmap\b/i;

const commons: Source = async (gsrsearch) => {
  const { data, isSilent } = await ask('https://commons.wikimedia.org/w/api.php', {
    action: 'query',
    format: 'json',
    origin: '*',
    generator: 'search',
    gsrsearch,
    gsrnamespace: 6,
    gsrlimit: 8,
    prop: 'imageinfo',
    iiprop: 'url|extmetadata',
    iiextmetadatafilter: 'LicenseShortName',
    iiurlwidth: 1000,
  });
  const pages = recordsOf(Object.values(recordOr(recordOr(data.query).pages)));
  const found = pages
    .sort((a, b) => Number(a.index) - Number(b.index))
    .find(({ title, imageinfo }) => {
      const [info = {}] = recordsOf(imageinfo);
      const license = readText(recordOr(recordOr(info.extmetadata).LicenseShortName).value) ?? '';
      const url = readText(info.thumburl) ?? readText(info.url);
      return (
        FREE.test(license) && isPicture(url) && /\.(jpe?g|png)/i.test(url) && !NO_PHOTO.test(String(title))
      );
    });
  const [info = {}] = recordsOf(found?.imageinfo);
  return { url: readText(info.thumburl) ?? readText(info.url), isSilent };
};

const STYLE =
  'Epic travel photography. Cinematic golden-hour light, wide scenic vista, vibrant and ultra-detailed, photorealistic, dramatic sky, no text, no watermark, no people in the foreground.';

/** Drawn once for everybody; without a place to keep it each phone would pay for it again. */
async function draw(key: string, { name, city }: NamedPlace): Promise<string | null | undefined> {
  if (!isCommunityConfigured() || !(await mayAskUnasked()) || !(await ensureSession())) return null;
  return makeSharedPicture(key, `${STYLE} Subject: ${[name, city].filter(Boolean).join(', ')}.`);
}

async function look(key: string, place: NamedPlace): Promise<string | null | undefined> {
  const shared = isCommunityConfigured() ? await getSharedMealImageUrl(key) : null;
  if (shared) return shared;
  const query = searched(place);
  let wasSilent = false;
  for (const source of [ownServer, openverse, commons]) {
    const { url, isSilent } = await source(query);
    wasSilent ||= isSilent;
    if (!isPicture(url)) continue;
    if (isCommunityConfigured()) void insertSharedMealImage({ slug: key, url, mime: 'image/jpeg' });
    return url;
  }
  return wasSilent ? undefined : draw(key, place);
}

const pictures = createPictures<NamedPlace>({
  keyOf,
  recall: findPicture,
  async find(key, place) {
    const url = await look(key, place);
    // Kept on the device, it is there in a street without a connection.
    return url ? keepPicture(key, url).catch(instead(url)) : url;
  },
});

/** The photo of a place, looked for once. See `usePlacePicture`. */
export const ensurePlacePicture = pictures.ensure;
export const usePlacePicture = (place: NamedPlace): string | null => usePicture(pictures, place);
