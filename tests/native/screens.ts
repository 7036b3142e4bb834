/**
 * Opens every screen in the phone's bundle, with a year of data. It finds code that only works in the browser, and
 * modules that are only missing on the phone.
 */
import { readFileSync } from 'node:fs';
import { createContext, runInContext } from 'node:vm';
import { exportScript } from '../../scripts/export.mjs';
import { scriptOf } from '../fill';
import { type Drawn, pretendPhone } from './nativeSide';

const wait = (ms: number) => new Promise((done) => setTimeout(done, ms));

const bundle = readFileSync(await exportScript(), 'utf8');

/** The number of the bundle's module that contains this text. */
function moduleWith(text: string): number {
  const at = bundle.indexOf(text);
  const end = /\n\},(\d+),\[/.exec(bundle.slice(at));
  if (at < 0 || !end) throw new Error(`The bundle has no module with ${text}`);
  return Number(end[1]);
}

const complaints: string[] = [];
const complain = (...said: unknown[]) =>
  void complaints.push(said.map((part) => String((part as Error)?.stack ?? part)).join(' '));
process.on('unhandledRejection', complain);

/** Generates a year of data, in the format in which the phone stores it. */
const LIFE = `
  import { dayKey } from '#/core/days';
  import { COLLECTIONS } from '#/state/collections';
  import { keyOf } from '#/storage/storage';
  import { person } from './tests/person';
  globalThis.life = Object.entries(person(dayKey(), 1)).map(([name, value]) => [
    keyOf(COLLECTIONS[name].name),
    JSON.stringify(value),
  ]);`;
const author: { life: [string, string][] } = { life: [] };
runInContext(scriptOf(LIFE), createContext(author));

const { phone, drawn, open } = pretendPhone({
  stored: { ...Object.fromEntries(author.life), '@velmora:begun': '1' },
  config: { name: 'TOLVEX', version: '1.0.0', extra: {} },
  console: { ...console, log() {}, info() {}, warn() {}, error: complain },
});
runInContext(bundle, createContext(phone), { filename: 'bundle.js' });
if (complaints.length) throw new Error(`The bundle doesn't load: ${complaints[0]}`);
open();

const within = (nodes: Drawn[], view: string): Drawn[] =>
  nodes.flatMap((node) => (node.view === view ? [node] : within(node.children, view)));

/** All texts of the uppermost screen. */
function topWords(): unknown[] {
  const [stack] = within(drawn(), 'RNSScreenStack');
  const top = within(stack?.children ?? [], 'RNSScreen').at(-1);
  return within(top?.children ?? [], 'RCTRawText').map(({ props }) => props.text);
}

/** Only reached if a screen never finishes loading. */
const LIMIT_MS = 60_000;
const CALM_TURNS = 5;

/** Waits until the screen has text and no longer changes. Returns false if that takes too long. */
async function isDrawn(): Promise<boolean> {
  const end = Date.now() + LIMIT_MS;
  let last: Drawn[] = [];
  for (let calm = 0; calm < CALM_TURNS; calm++) {
    if (Date.now() > end) return false;
    await wait(10);
    const now = drawn();
    const isSame = now.length === last.length && now.every((node, at) => node === last[at]);
    if (!isSame || topWords().length === 0) calm = 0;
    last = now;
  }
  return true;
}

const navigation = phone.__r(moduleWith('exports.openWhenReady ='));
if (!(await isDrawn())) throw new Error(`The app doesn't start: ${complaints[0] ?? 'nothing was drawn'}`);

const names = Object.keys(phone.__r(moduleWith('exports.addActivatedModule =')).MODULES);
const failed: string[] = [];
for (const name of names) {
  complaints.length = 0;
  navigation.open(name);
  if (!(await isDrawn())) complain('nothing was drawn');
  // Errors while the screen is being closed count too.
  navigation.open('Tabs');
  await isDrawn();
  if (complaints.length) failed.push(`${name}: ${complaints[0]}`);
}
for (const complaint of failed) console.error(complaint.split('\n').slice(0, 8).join('\n'));
console.log(`${names.length - failed.length} screens drawn, ${failed.length} failed`);
process.exit(failed.length ? 1 : 0);
