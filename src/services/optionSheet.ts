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

type Question<Value> = Omit<OptionSheetRequest, 'options' | 'onCancel'> & {
  options: (Omit<OptionSheetOption, 'onPress'> & { value: Value })[];
};

const chosenOf = <Value>({ options }: Question<Value>, answer: OptionSheetAnswer | null): Value | null =>
  options.find((option) => option === answer)?.value ?? null;

/** `showOptionSheet` as a question: the chosen option's value, or null when none was chosen. */
export const chooseOption = async <Value>(request: Question<Value>): Promise<Value | null> =>
  chosenOf(request, await optionSheetSlot.ask(request));

/** By then a form has closed, and what it asks by itself is open. */
const AFTER_FORM_MS = 700;

/**
 * The same for a question that can wait, as after a form was saved: it takes no other one's place, such as that of the first
 * question for notices, and comes again where another has taken its own.
 */
export async function chooseAfterwards<Value>(request: Question<Value>): Promise<Value | null> {
  await new Promise((resolve) => setTimeout(resolve, AFTER_FORM_MS));
  const answer = optionSheetSlot.isOpen() ? null : await optionSheetSlot.ask(request);
  return answer === null ? chooseAfterwards(request) : chosenOf(request, answer);
}
