import type { StatusKind } from '#/rules/community/pulse';

export const STATUS_SIGNS: Record<StatusKind, string> = {
  sleeping: '😴',
  busy: '🔕',
  free: '💬',
  missing_you: '💞',
};

/** How many minutes each status is shown. */
export const STATUS_MINUTES: Record<StatusKind, number> = {
  sleeping: 600,
  busy: 240,
  free: 180,
  missing_you: 120,
};
