import { getRandomValues } from 'expo-crypto';

/**
 * The script engine of the phone has no random source of its own. It is lent the device's before any other code
 * runs, because ciphers and ids look for it where a browser has it.
 */
const engine = globalThis as { crypto?: { getRandomValues?: unknown } };
engine.crypto ??= {};
engine.crypto.getRandomValues ??= getRandomValues;
