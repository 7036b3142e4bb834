import { encode } from 'uqr';

const escaped = (value: string): string => value.replace(/[\\;,:"]/g, '\\$&');
const unescaped = (value: string): string => value.replace(/\\([\\;,:"])/g, '$1');

/** What phones read as a network to join; empty without a name. One without a password has to say so. */
export function buildWifiPayload({ ssid = '', password = '' }: { ssid?: string; password?: string }): string {
  const name = ssid.trim();
  if (!name) return '';
  return password
    ? `WIFI:T:WPA;S:${escaped(name)};P:${escaped(password)};;`
    : `WIFI:T:nopass;S:${escaped(name)};;`;
}

/** What phones read as a contact to add; empty where all fields are. */
export function buildContactPayload(contact: { name?: string; phone?: string; email?: string }): string {
  const fields = [
    ['N', contact.name],
    ['TEL', contact.phone],
    ['EMAIL', contact.email],
  ]
    .map(([tag, value]) => [tag, value?.trim()])
    .filter(([, value]) => value)
    .map(([tag, value]) => `${tag}:${escaped(value!)};`);
  return fields.length ? `MECARD:${fields.join('')};` : '';
}

export type ScanPayload =
  | { kind: 'url'; url: string }
  | { kind: 'wifi'; ssid: string; password: string }
  | { kind: 'contact'; name: string; phone: string; email: string }
  | { kind: 'text'; text: string };

/** The value of a field, which ends at the first semicolon that isn't escaped. */
const fieldOf = (raw: string, tag: string): string =>
  unescaped(new RegExp(`[:;]${tag}:((?:[^\\\\;]|\\\\.)*);`, 'i').exec(raw)?.[1] ?? '');

/** A line of a business card: "TEL;TYPE=CELL:+34 600 100 200". */
const lineOf = (card: string, tag: string): string =>
  unescaped(new RegExp(`^(?:item\\d+\\.)?${tag}(?:;[^:\\n]*)?:(.*)$`, 'im').exec(card)?.[1]?.trim() ?? '');

/** What the text of a code is. */
export function parseScanPayload(scanned: string): ScanPayload {
  const raw = scanned.trim();
  if (/^https?:\/\//i.test(raw)) return { kind: 'url', url: raw };
  if (/^WIFI:/i.test(raw)) return { kind: 'wifi', ssid: fieldOf(raw, 'S'), password: fieldOf(raw, 'P') };
  if (/^BEGIN:VCARD/i.test(raw)) {
    // "López;Ana;;;" where the whole name isn't given.
    const name = lineOf(raw, 'FN') || lineOf(raw, 'N').split(';').slice(0, 2).reverse().join(' ').trim();
    return { kind: 'contact', name, phone: lineOf(raw, 'TEL'), email: lineOf(raw, 'EMAIL') };
  }
  if (!/^MECARD:/i.test(raw)) return { kind: 'text', text: raw };
  return {
    kind: 'contact',
    name: fieldOf(raw, 'N'),
    phone: fieldOf(raw, 'TEL'),
    email: fieldOf(raw, 'EMAIL'),
  };
}

/** A code as the path of its dark squares; null for a text too long for one. */
export function qrPath(text: string): { size: number; path: string } | null {
  try {
    const { data, size } = encode(text, { border: 0 });
    let path = '';
    for (const [y, row] of data.entries()) {
      for (let x = 0; x < size; x++) {
        if (!row[x]) continue;
        const from = x;
        while (row[x + 1]) x++;
        path += `M${from} ${y}h${x - from + 1}v1H${from}z`;
      }
    }
    return { size, path };
  } catch {
    return null;
  }
}

/** The same as a picture that a printed page can hold. Readers need the white margin. */
export function qrSvg({ size, path }: { size: number; path: string }): string {
  const side = size + 8;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="960" height="960" viewBox="-4 -4 ${side} ${side}" shape-rendering="crispEdges"><path fill="#fff" d="M-4-4h${side}v${side}h-${side}z"/><path d="${path}"/></svg>`;
}
