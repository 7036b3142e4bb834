/** A browser lends its ciphers only to pages that came over a safe connection. */
export const nativeCrypto = async (): Promise<SubtleCrypto | null> => globalThis.crypto?.subtle ?? null;
