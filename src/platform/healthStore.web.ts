import type { HealthClient } from './healthStore';

export type { HealthClient };

/** A browser has no health store. Journeys provide one. */
const provided = () => (globalThis as { healthStore?: HealthClient }).healthStore ?? null;

export const hasHealthStore = (): boolean => provided() !== null;

export const loadHealthClient = async (): Promise<HealthClient | null> => provided();
