/*
 * Turns the scan's codes for framing, reasons and checks into translated texts and a colour,
 * without keeping state.
 */
import { t } from '#/i18n/t';
import type { ScanReason } from '#/rules/body/fat';
import type { FramingIssue } from '#/rules/body/framing';
import type { PreflightCheck, PreflightVerdict } from '#/rules/body/preflight';

/**
 * `satisfies` makes the compiler demand a key for each issue, while `as const` keeps the exact
 * names for building text keys.
 */
const ISSUE = {
  'no-person': 'noPerson',
  cropped: 'cropped',
  'too-far': 'tooFar',
  'too-close': 'tooClose',
  'off-center': 'offCenter',
  moving: 'moving',
  ready: 'ready',
} as const satisfies Record<FramingIssue, string>;

export const orderOf = (issue: FramingIssue): string => t(`bodyScan.order.${ISSUE[issue]}`);
export const rescueTip = (issue: FramingIssue): string => t(`bodyScan.rescueTip.${ISSUE[issue]}`);

/** Why a photo can't be used, and what to do about it. */
export function reasonText(reason: ScanReason): string {
  // The view can come first in a reason, as in `side-`, so the endings are compared and both
  // photos share a text.
  if (reason === 'height') return t('bodyScan.needHeight');
  if (reason.endsWith('no-person')) return t('bodyScan.reason.noPerson');
  if (reason.endsWith('cropped')) return t('bodyScan.reason.cropped');
  if (reason.endsWith('too-far')) return t('bodyScan.reason.tooFar');
  // What is left without `level` gets the range text, also a reason added later.
  return t(reason.includes('level') ? 'bodyScan.reason.level' : 'bodyScan.reason.range');
}

export function verdictText(check: PreflightCheck, verdict: PreflightVerdict): string {
  if (verdict === 'pass') return t(`bodyScan.preflight.${check}Pass`);
  return t(`bodyScan.preflight.${verdict}`);
}

const COLOURS = { ready: '#6FE8B8', close: '#FFC24B', wrong: '#FF8A9A', nobody: '#8FD8F0' };

/** The colour of the outline, the instruction and the shutter button, depending on how well the user stands. */
export function colourOf(issue: FramingIssue, isLocked: boolean): string {
  // A lock wins over the issue: a locked scan keeps the ready colour even with `moving`.
  if (isLocked || issue === 'ready') return COLOURS.ready;
  if (issue === 'no-person') return COLOURS.nobody;
  return issue === 'off-center' || issue === 'moving' ? COLOURS.close : COLOURS.wrong;
}
