import { noteFailure } from '#/core/failure';

/**
 * Ciphers and key derivation of the device itself, many times faster than any script. Null where the installed app
 * lacks them.
 */
export async function nativeCrypto(): Promise<SubtleCrypto | null> {
  try {
    return (await import('react-native-quick-crypto')).subtle as unknown as SubtleCrypto;
  } catch (error) {
    noteFailure(error);
    return null;
  }
}
