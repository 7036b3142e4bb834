import { getRandomValues } from 'expo-crypto';

/**
 * The phone's script engine has no `crypto.getRandomValues`. It gets the device's before any other code runs, because
 * libraries for ciphers and ids expect it there.
 */
const engine = globalThis as { crypto?: { getRandomValues?: unknown } };
engine.crypto ??= {};
engine.crypto.getRandomValues ??= getRandomValues;
