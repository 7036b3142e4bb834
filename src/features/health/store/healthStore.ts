/*
 * Opens the phone's health store and offers the app its readings, the permission request and the
 * diagnostics. Each function first goes through the inner open, which checks the status,
 * initialises the client and keeps it for later calls; only available and the public open load the
 * client directly. The client is then wrapped in a reader and handed to the functions that do the
 * reading. Without a client the callers get null, an empty list or an empty object.
 */
import { instead } from '#/core/failure';
import { listOr } from '#/core/read';
import { HEALTH_READ_TYPES, type HealthReadType } from '#/data/health/store';
import { type HealthClient, loadHealthClient } from '#/platform/healthStore';
import type { HealthStore } from '#/state/slots';
import { diagnose } from './diagnose';
import { confirmHealthDisclosure } from './disclosure';
import { readerOf } from './reader';
import { readHistory, readSessions, readToday } from './readings';

const AVAILABLE = 3;
const PERMISSIONS = HEALTH_READ_TYPES.map((recordType) => ({ accessType: 'read' as const, recordType }));

/** Reads what watches and other apps write to the phone's health store. None of the functions throws. */
export function createHealthStore(load: () => Promise<HealthClient | null>): HealthStore {
  let opened: HealthClient | null = null;

  const available = async () => {
    // A failed load and a missing client both end as "not available", because neither null nor 0
    // equals AVAILABLE.
    const client = await load().catch(instead(null));
    return (await client?.getSdkStatus().catch(instead(0))) === AVAILABLE;
  };

  /** If the store can't be opened, the next call tries again. */
  async function open(): Promise<HealthClient | null> {
    if (opened) return opened;
    const client = (await available()) ? await load() : null;
    // The client is kept only after it was initialised, so a failed attempt leaves nothing behind.
    if (client && (await client.initialize().catch(instead(false)))) opened = client;
    return opened;
  }

  const granted = async (): Promise<HealthReadType[]> => {
    const all = await (await open())?.getGrantedPermissions().catch(instead([]));
    const read = new Set(listOr<(typeof PERMISSIONS)[number]>(all).filter(isRead).map(typeOf));
    // The result follows the order of HEALTH_READ_TYPES and leaves out write permissions and kinds
    // that aren't in that list.
    return HEALTH_READ_TYPES.filter((type) => read.has(type));
  };

  return {
    available,
    hasAnyPermission: async () => (await granted()).length > 0,
    async readToday() {
      const client = await open();
      return client && readToday(readerOf(client));
    },
    async readSessions() {
      const client = await open();
      return client ? readSessions(readerOf(client)) : [];
    },
    async readHistory(days) {
      const client = await open();
      return client ? readHistory(client, readerOf(client), days) : {};
    },
    async requestPermissions() {
      const client = await open();
      // With every kind granted, neither the explanation nor the system's dialog appears.
      if (!client || (await granted()).length === HEALTH_READ_TYPES.length) return;
      const agrees = await confirmHealthDisclosure().catch(instead(false));
      if (agrees) await client.requestPermission(PERMISSIONS).catch(instead([]));
    },
    async diagnostics() {
      const client = await open();
      return diagnose(client && readerOf(client), await granted());
    },
    // The methods above call the inner function open, not this method, which shows the system's
    // settings and needs no initialised client.
    async open() {
      (await load().catch(instead(null)))?.openHealthConnectSettings();
    },
  };
}

const isRead = ({ accessType }: { accessType: string }) => accessType === 'read';
const typeOf = ({ recordType }: { recordType: HealthReadType }) => recordType;

/**
 * Creating the store loads nothing yet; the client is loaded at the first call.
 */
export const healthStore = createHealthStore(loadHealthClient);
