import { noteFailure } from '#/core/failure';
import { isRecord, listOr } from '#/core/read';
import { t } from '#/i18n/t';
import { nativeAlert } from '#/platform/alert';
import { createOverlaySlot } from './overlaySlot';

export type OptionSheetOption = {
  label: string;
  icon?: string;
  tone?: 'primary' | 'destructive';
  disabled?: boolean;
  onPress?: () => unknown;
};

export type OptionSheetRequest = {
  title?: string;
  message?: string;
  /** A text to be copied down, like a code: large, in full, and selectable. */
  toKeep?: string;
  icon?: string;
  accent?: string;
  sheetTitle?: string;
  cancelLabel?: string;
  options?: OptionSheetOption[];
  onCancel?: () => unknown;
};

/** The option that was chosen, or "cancelled". */
export type OptionSheetAnswer = OptionSheetOption | 'cancelled';

export const optionSheetSlot = createOverlaySlot<OptionSheetRequest, OptionSheetAnswer>((request, answer) => {
  const choices = listOr<OptionSheetOption>(request.options).map((option) => ({
    text: option?.label ?? '',
    style: option?.tone === 'destructive' ? ('destructive' as const) : ('default' as const),
    onPress: () => answer(option),
  }));
  const message = [request.message, request.toKeep].filter(Boolean).join('\n\n');
  nativeAlert(request.title ?? '', message || undefined, [
    ...choices,
    { text: t('common.cancel'), style: 'cancel', onPress: () => answer('cancelled') },
  ]);
});

/** Asks the user to confirm or to choose; the chosen option's `onPress` runs, or `onCancel`. */
export function showOptionSheet(request?: OptionSheetRequest | null): void {
  const sheet = isRecord(request) ? request : {};
  void optionSheetSlot
    .ask(sheet)
    // A request whose place was taken by another is answered null, and none of its operations runs.
    .then((answer) => (answer === 'cancelled' ? sheet.onCancel?.() : answer?.onPress?.()))
    .catch(noteFailure);
}

/** `showOptionSheet` as a question: the chosen option's value, or null when none was chosen. */
export async function chooseOption<Value>(
  request: Omit<OptionSheetRequest, 'options' | 'onCancel'> & {
    options: (Omit<OptionSheetOption, 'onPress'> & { value: Value })[];
  },
): Promise<Value | null> {
  const answer = await optionSheetSlot.ask(request);
  return request.options.find((option) => option === answer)?.value ?? null;
}
