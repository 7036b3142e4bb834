import { own } from './read';

const TYPES: Record<string, string> = {
  m4a: 'audio/mp4',
  mp4: 'audio/mp4',
  aac: 'audio/aac',
  mp3: 'audio/mpeg',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  oga: 'audio/ogg',
  opus: 'audio/ogg',
  webm: 'audio/webm',
  flac: 'audio/flac',
  amr: 'audio/amr',
  '3gp': 'audio/3gpp',
};

/** "m4a" for "rec_1.m4a?x=1", and for a name that doesn't tell. */
export const soundEnding = (name: string): string =>
  /\.([a-z0-9]{2,4})$/i.exec(name.split('?')[0] ?? '')?.[1]?.toLowerCase() ?? 'm4a';

/** What kind of sound a file holds, by its name. */
export const soundType = (name: string): string => own(TYPES, soundEnding(name)) ?? 'audio/mp4';

/** The ending that belongs to a kind of sound: "aac" for "audio/aac". */
export const soundEndingOf = (type: string): string =>
  Object.keys(TYPES).find((ending) => TYPES[ending] === type) ?? 'm4a';
