/*
 * Runs the real backup code, from identity and export through encryption to upload and restore,
 * against a server that is only a map in memory. Two hoisted objects steer the surroundings: one
 * makes the server fail or hang, the other takes the device's ciphers away. Storage and the
 * server's copies are emptied before each test, but the remembered PIN is not, so tests that set
 * one forget it at their end. Many tests play two phones in turn by wiping or replacing what is
 * stored between an upload and a restore.
 */
import 'fake-indexeddb/auto';
import { beforeEach, expect, test, vi } from 'vitest';
import { keyValue } from '#/platform/keyValue';
import { secureStore } from '#/platform/secureStore';
import { readValue } from '#/storage/device';
import { createStored } from '#/storage/stored';
import { vault } from '#/storage/vault';
import { decryptBackup, encryptBackup, lookupIdFor } from './cipher';
import {
  AUTO_KEY,
  autoBackup,
  deleteCloudBackup,
  downloadAndRestore,
  hasCloudBackup,
  maybeAutoBackup,
  NEEDS_PIN,
  uploadBackup,
} from './cloud';
import {
  claimIdentity,
  getRecoveryCode,
  getUserId,
  makeRecoveryCode,
  normalizeRecoveryCode,
  peekRecoveryCode,
} from './identity';
import { MAX_VALUE_LEN } from './keep';
import { rememberedPin } from './remembered';
import { exportAllData, restoreAllData } from './snapshot';

/**
 * Vitest moves vi.mock calls above the imports, so the state that their factories use has to be
 * hoisted as well. Tests change its fields in place, as the mocks hold on to this very object.
 */
const server = vi.hoisted(() => ({
  copies: new Map<string, string>(),
  isDown: false,
  isSilent: false,
  waiting: 0,
}));
vi.mock('../backend', async (original) => {
  const procedures: Record<string, (id: string, text: string) => unknown> = {
    backup_upsert: (id, text) => void server.copies.set(id, text),
    backup_get: (id) => server.copies.get(id) ?? null,
    backup_exists: (id) => server.copies.has(id),
    // The first 48 characters take in the whole iv and the first few of ct. As encryptBackup draws
    // a new iv each time, two uploads of the same data still have different marks.
    backup_mark: (id) => server.copies.get(id)?.slice(0, 48) ?? null,
    backup_delete: (id) => server.copies.delete(id),
  };
  const rpc = (name: string, { p_lookup_id, p_ciphertext }: Record<string, string>) => ({
    async abortSignal(signal: AbortSignal) {
      server.waiting++;
      // A silent server answers only once the caller gives up. The signal is aborted by then, so
      // the call ends as an error even if isSilent has been reset meanwhile.
      if (server.isSilent) await new Promise((resolve) => signal.addEventListener('abort', resolve));
      server.waiting--;
      return server.isDown || signal.aborted
        ? { data: null, error: { message: 'Down' } }
        : { data: procedures[name]?.(p_lookup_id!, p_ciphertext!), error: null };
    },
  });
  // Everything else in the backend module stays real; only the client is replaced.
  return { ...(await original<object>()), getClient: () => ({ rpc }) };
});
const native = vi.hoisted(() => ({ isThere: true }));
vi.mock('#/platform/nativeCrypto', () => ({
  nativeCrypto: async () => (native.isThere ? crypto.subtle : null),
}));

const PIN = '246810';

beforeEach(async () => {
  // isSilent is not reset here: the one test that sets it also clears it.
  Object.assign(server, { isDown: false });
  server.copies.clear();
  await vault.rewrite(() => keyValue.write({ clear: [''] }));
});

test('a code is found again however it is typed', async () => {
  // The alphabet has no I, L, O, 0 or 1, which are easily confused when a code is copied by hand.
  expect(makeRecoveryCode()).toMatch(/^GAVRO(-[A-HJKMNP-Z2-9]{4}){3}$/);
  expect(await getRecoveryCode()).toBe(await keyValue.get('@gavro:recoveryCode'));
  const typed = [
    ' gavro abcd efgh 2345',
    'ABCDEFGH2345',
    'abcd-efgh-2345-6789',
    ' -– ',
    null,
    'gavro',
    'ab cde',
  ];
  const code = 'GAVRO-ABCD-EFGH-2345';
  // Characters after the twelfth are dropped, so the extra 6789 does no harm. An unfinished code
  // is grouped as far as it goes, and input without a letter or digit gives an empty text.
  expect(typed.map(normalizeRecoveryCode)).toEqual([code, code, code, '', '', 'GAVRO-', 'GAVRO-ABCD-E']);
});

test('two callers at once get the same id, and a restored one replaces it', async () => {
  // Both calls start before either has stored an id. If each made its own, one caller would go on
  // with an id that the storage doesn't hold.
  const [one, two] = await Promise.all([getUserId(), getUserId()]);
  expect([two, await keyValue.get('@gavro:userId')]).toEqual([one, one]);
  expect(await claimIdentity({ recoveryCode: 'GAVRO-NEW' })).toBe(true);
  expect([peekRecoveryCode(), await getUserId()]).toEqual(['GAVRO-NEW', one]);
});

test('a backup is the same with the device’s own ciphers and with those in JavaScript', async () => {
  // Longer than one piece, and with letters of two halves at every place where it may be cut.
  const payload = { version: 1, data: { log: '🍎"\\\n'.repeat(40_000), none: {} } };
  // The log has 5 × 40,000 = 200,000 code units, so jsonPieces cuts it into four. Escaped and in
  // UTF-8 it is about 400,000 bytes, which the script cipher handles in seven pieces of 65,536.
  // The empty record takes the branch that yields both braces at once.
  for (const isThere of [true, false]) {
    native.isThere = isThere;
    const blob = await encryptBackup(payload, 'GAVRO-A', PIN);
    // Each round encrypts with one implementation and decrypts with the other, so a difference in
    // key, chaining or padding shows up in either direction.
    native.isThere = !isThere;
    expect(await decryptBackup(blob, 'GAVRO-A', PIN)).toEqual(payload);
  }
  native.isThere = true;
});

test('a copy that another phone has made can be opened', async () => {
  // A fixed text pins the format: a change to the salt, the rounds or the magic word would still
  // pass a round trip, but fail here. decryptBackup doesn't read v, so its value has no effect.
  const stored =
    '{"v":7,"iv":"AAECAwQFBgcICQoLDA0ODw==","ct":"+fJTdEA0sfePPvS25WvuTx9LZjj62RNYj2utUMWErNrIoINzJ0gAZziMCRj1nw8YVnydB+2QcszmcU0V8eDkZgWTe8pw1JAqXA1hcBu0dIM="}';
  const payload = { version: 1, data: { a: 'ñ🍎' } };
  expect(await decryptBackup(stored, 'GAVRO-ABCD-EFGH-2345', PIN)).toEqual(payload);
});

test('what was backed up comes back, whatever its size', async () => {
  const log = JSON.stringify(
    Object.fromEntries(Array.from({ length: 6000 }, (_, at) => [at, 'x'.repeat(900)])),
  );
  await keyValue.write({
    set: [
      ['@velmora:food_log', log],
      ['@gavro:long', 'x'.repeat(MAX_VALUE_LEN + 1)],
      ['@gavro:just', 'x'.repeat(MAX_VALUE_LEN)],
      ['@gavro:expert_plan:a', 'cache'],
      [AUTO_KEY, '1'],
    ],
  });
  const { data, skippedLargeKeys } = await exportAllData();
  // The limit is inclusive: a value of exactly MAX_VALUE_LEN is copied, one character more is
  // skipped and reported. The plan cache and AUTO_KEY are left out without a report.
  expect(skippedLargeKeys).toEqual(['@gavro:long']);
  expect(Object.keys(data).sort()).toEqual([
    '@gavro:just',
    '@gavro:recoveryCode',
    '@gavro:userId',
    '@velmora:food_log',
  ]);

  const code = await getRecoveryCode();
  expect(await uploadBackup({ pin: PIN })).toMatchObject({ ok: true, skippedLarge: 1 });
  await vault.rewrite(() => keyValue.write({ clear: [''] }));
  const [stays, gone] = [
    ['@gavro:long', '@gavro:foodCache', 'gavro.langPref'],
    ['@velmora:meds', '@velmora:health_daily', '@velmora:health_daily#days#0', 'gavro.tour.welcome'],
  ];
  await keyValue.write({ set: [...stays, ...gone].map((key) => [key, 'en']) });
  // The wiped phone makes itself a new code, so the restore below has a different identity and a
  // different PIN to replace.
  const other = await getRecoveryCode();
  expect(other).not.toBe(code);
  await rememberedPin.set('of the other copy');
  expect(await downloadAndRestore({ code, pin: PIN })).toEqual({ ok: true });
  expect(await rememberedPin.get()).toBe(PIN);
  await rememberedPin.forget();
  expect(await readValue('@velmora:food_log')).toEqual(JSON.parse(log));
  // In pages at once: the next start reads today first.
  expect((await keyValue.keys('@velmora:food_log#')).length).toBeGreaterThan(100);
  expect(peekRecoveryCode()).toBe(code);
  // Two lives never mix. What no copy holds, and what this one left out, is still the phone's.
  const keys = await keyValue.keys();
  expect([...stays, ...gone].filter((key) => keys.includes(key))).toEqual(stays);
});

test('a copy also holds changes that a full disk has refused', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const notes = createStored<string[]>({
    key: '@velmora:notes',
    initial: [],
    read: (stored) => stored as never,
  });
  await notes.set(['old']);
  const full = vi.spyOn(keyValue, 'write').mockRejectedValue(new Error('The disk is full'));
  expect(await notes.set(['old', 'new'])).toBe(false);
  // The write was refused, so the new text can only come from what is still held in memory, not
  // from the disk.
  expect((await exportAllData()).data['@velmora:notes']).toBe('["old","new"]');
  // The mock has to go before the flush, since every write is refused while it stands.
  full.mockRestore();
  await vault.flush();
});

test('no automatic copy is made with the PIN of another copy', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  await uploadBackup({ pin: PIN });
  const restore = async () => downloadAndRestore({ code: await getRecoveryCode(), pin: PIN });
  await Promise.all([rememberedPin.set('another'), autoBackup.set('1')]);
  // Cut off before anything was written, all is as it was.
  vi.spyOn(keyValue, 'write').mockRejectedValueOnce(new Error('The disk is full'));
  expect(await restore()).toMatchObject({ reason: 'error' });
  expect([await rememberedPin.get(), await keyValue.get(AUTO_KEY)]).toEqual(['another', '1']);
  // Cut off after that, the phone knows that its PIN is not that of the copy.
  vi.spyOn(secureStore, 'set').mockRejectedValueOnce(new Error('locked'));
  // The entries of an array are awaited from left to right, so the PIN is read after the restore
  // has ended. The same order matters in the two checks below.
  expect([await restore(), await rememberedPin.get()]).toEqual([{ ok: true }, null]);
  expect([await maybeAutoBackup(), await autoBackup.get()]).toMatchObject([{ reason: 'no-pin' }, NEEDS_PIN]);
  expect([await restore(), await rememberedPin.get(), await autoBackup.get()]).toEqual([
    { ok: true },
    PIN,
    '1',
  ]);
  await rememberedPin.forget();
});

test('every failure has its own reason, and changes nothing', async () => {
  // The long value makes the ciphertext reach past all the positions that are damaged or cut
  // below.
  await keyValue.set('@velmora:habits', `["${'x'.repeat(500)}"]`);
  await uploadBackup({ pin: PIN });
  const code = await getRecoveryCode();
  const id = lookupIdFor(code);
  const { iv, ct } = JSON.parse(server.copies.get(id)!);
  const before = await keyValue.entries('');
  // Swaps one base64 character for a different one and keeps the length, so the damage gets past
  // the check for whole blocks.
  const changed = (at: number) => ct.slice(0, at) + (ct[at] === 'A' ? 'B' : 'A') + ct.slice(at + 1);
  // The cipher's own format is unchanged here; it is the payload's version that is too new.
  const newer = await encryptBackup({ version: 2, data: {} }, code, PIN);
  const cases: [copy: string | null, pin: string, reason: string][] = [
    [JSON.stringify({ iv, ct }), 'wrong1', 'wrong-pin'],
    [JSON.stringify({ iv, ct }), '', 'missing'],
    ...[0, 30, 400, ct.length - 30].map((at): [string, string, string] => [
      JSON.stringify({ iv, ct: changed(at) }),
      PIN,
      'bad-blob',
    ]),
    [JSON.stringify({ iv, ct: ct.slice(0, 640) }), PIN, 'bad-blob'],
    [JSON.stringify({ iv }), PIN, 'bad-blob'],
    ['<html>', PIN, 'bad-blob'],
    [newer, PIN, 'newer-version'],
    [await encryptBackup({ version: 1 }, code, PIN), PIN, 'error'],
    [null, PIN, 'not-found'],
  ];
  for (const [copy, pin, reason] of cases) {
    if (copy) server.copies.set(id, copy);
    else server.copies.clear();
    expect(await downloadAndRestore({ code, pin })).toMatchObject({ ok: false, reason });
  }
  server.isDown = true;
  expect(await downloadAndRestore({ code, pin: PIN })).toMatchObject({
    reason: 'fetch-failed',
    error: 'Down',
  });
  expect(await keyValue.entries('')).toEqual(before);
});

test('a restore ignores values that are no texts', async () => {
  await restoreAllData({ data: { a: 'text', b: 7 } });
  expect(await keyValue.getMany(['a', 'b'])).toEqual(['text', null]);
});

test('the automatic backup runs once a day, and ends when the PIN is forgotten or the copy deleted', async () => {
  // Only Date is faked; real timers go on, so pauses and timeouts in the code still end.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-12T22:00:00Z') });
  const later = (hours: number) => vi.setSystemTime(Date.now() + hours * 3_600_000);
  const reason = async () => {
    const result = await maybeAutoBackup();
    return result.ok || result.reason;
  };
  expect(await reason()).toBe('off');
  await rememberedPin.set(PIN);
  await autoBackup.set('1');
  server.isDown = true;
  expect(await reason()).toBe('upload-failed');
  server.isDown = false;
  // Runs at once after the failure: an upload that failed doesn't start the waiting time.
  expect(await reason()).toBe(true);
  later(19);
  // It is already the next day in UTC, yet 19 hours are too few; at 20 the backup runs again.
  expect(await reason()).toBe('throttled');
  later(1);
  expect(await reason()).toBe(true);

  const code = await getRecoveryCode();
  server.isDown = true;
  expect([await deleteCloudBackup(code), await deleteCloudBackup('')]).toEqual([false, false]);
  server.isDown = false;
  expect([await hasCloudBackup(code), await deleteCloudBackup(code)]).toEqual([true, true]);
  expect([await hasCloudBackup(code), await reason()]).toEqual([false, 'off']);

  await autoBackup.set('1');
  await rememberedPin.forget();
  // The first run without a PIN reports it and also switches the automatic backup off, which the
  // second one finds.
  expect([await reason(), await reason()]).toEqual(['no-pin', 'off']);
});

test('a copy made by hand does not wait for an automatic one that is stuck', async () => {
  await Promise.all([rememberedPin.set(PIN), autoBackup.set('1')]);
  server.isSilent = true;
  const stuck = maybeAutoBackup();
  // The silence may end only when the automatic call has reached the server, or that call would
  // simply be answered.
  await vi.waitFor(() => expect(server.waiting).toBe(1));
  server.isSilent = false;
  expect(await uploadBackup({ pin: PIN })).toMatchObject({ ok: true });
  expect(await stuck).toMatchObject({ reason: 'upload-failed' });
  await rememberedPin.forget();
});

test('a phone that was left behind does not overwrite the copies of the new one', async () => {
  await Promise.all([rememberedPin.set(PIN), autoBackup.set('1')]);
  const code = await getRecoveryCode();
  expect(await maybeAutoBackup()).toMatchObject({ ok: true });
  const ofNewPhone = await encryptBackup({ version: 1, data: {} }, code, PIN);
  server.copies.set(lookupIdFor(code), ofNewPhone);
  // Moves past the daily limit, which would otherwise answer before the copies are compared.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 24 * 3_600_000 });
  expect(await maybeAutoBackup()).toMatchObject({ reason: 'elsewhere' });
  expect([server.copies.get(lookupIdFor(code)), await keyValue.get(AUTO_KEY)]).toEqual([ofNewPhone, '0']);
  expect(await uploadBackup({ pin: PIN })).toMatchObject({ reason: 'elsewhere' });
  expect(server.copies.get(lookupIdFor(code))).toBe(ofNewPhone);
  // Only an explicit replaces lets the upload overwrite a copy that this phone didn't make.
  expect(await uploadBackup({ pin: PIN, replaces: true })).toMatchObject({ ok: true });
  await rememberedPin.forget();
});

test('after restoring somebody else’s copy a phone keeps its own ids, and its own copy stays', async () => {
  const copy = { version: 1, userId: 'eva', recoveryCode: 'GAVRO-EVA', data: {} as Record<string, string> };
  // The foreign ids stand both beside the data and within it, and with isOwn false neither may be
  // taken over.
  copy.data = { '@gavro:userId': 'eva', '@gavro:recoveryCode': 'GAVRO-EVA', '@velmora:notes': '["Eva"]' };
  server.copies.set(lookupIdFor('GAVRO-EVA'), await encryptBackup(copy, 'GAVRO-EVA', 'hers'));
  await Promise.all([rememberedPin.set(PIN), autoBackup.set('1')]);
  await uploadBackup({ pin: PIN });
  const [code, id] = await Promise.all([getRecoveryCode(), getUserId()]);
  const own = server.copies.get(lookupIdFor(code));

  expect(await downloadAndRestore({ code: 'GAVRO-EVA', pin: 'hers', isOwn: false })).toEqual({ ok: true });
  expect(await readValue('@velmora:notes')).toEqual(['Eva']);
  expect([await getRecoveryCode(), await getUserId(), await rememberedPin.get()]).toEqual([code, id, PIN]);
  // The phone now holds somebody else's data, so an automatic upload would put that in place of
  // its own copy.
  expect(await maybeAutoBackup()).toMatchObject({ reason: 'elsewhere' });
  expect(server.copies.get(lookupIdFor(code))).toBe(own);
  await rememberedPin.forget();
});

test('the remembered PIN is in no backup', async () => {
  await secureStore.set('pin', PIN);
  expect(await secureStore.get('pin')).toBe(PIN);
  expect(JSON.stringify(await keyValue.entries(''))).not.toContain(PIN);
  await secureStore.remove('pin');
  expect(await secureStore.get('pin')).toBeNull();
});
