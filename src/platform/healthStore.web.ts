import type { HealthClient } from './healthStore';

export type { HealthClient };

/** A browser has no health store. A journey brings one of its own. */
const brought = () => (globalThis as { healthStore?: HealthClient }).healthStore ?? null;

export const hasHealthStore = (): boolean => brought() !== null;

export const loadHealthClient = async (): Promise<HealthClient | null> => brought();
