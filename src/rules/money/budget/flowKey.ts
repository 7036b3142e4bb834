import { readText } from '#/core/read';

/** What a movement came from: the feature, its record, and which event of that record. */
export type FlowSource = { source: string; sourceId?: string | null; cycleId?: string | null };

/** "auto:debt:<its id>:<the payment's id>". */
export const flowKeyFor = ({ source, sourceId, cycleId }: FlowSource): string =>
  ['auto', source, sourceId, cycleId]
    .map((part) => readText(part))
    .filter((part) => part !== null)
    .join(':');
