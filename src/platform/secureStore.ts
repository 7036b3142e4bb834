import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

/**
 * Small secrets, encrypted by the device and bound to it: no backup and no export ever holds them. Every operation
 * fails when the device does.
 */
export type SecureStore = {
  get(name: string): Promise<string | null>;
  set(name: string, secret: string): Promise<void>;
  remove(name: string): Promise<void>;
};

export const secureStore: SecureStore = {
  get: (name) => getItemAsync(name),
  set: (name, secret) => setItemAsync(name, secret),
  remove: (name) => deleteItemAsync(name),
};
