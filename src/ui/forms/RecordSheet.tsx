import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { isGiven, readText, textOr } from '#/core/read';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { showToast } from '#/services/toast';
import { running } from '#/state/running';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useOpenings } from '#/ui/sheets/useOpenings';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { askToLeave } from './askToLeave';
import { type FormField, FormRow } from './FormRow';
import { useDraft } from './useDraft';

export type RecordField<Draft> = FormField & {
  key: keyof Draft & string;
  /**
   * Optional: hidden behind a small button until the user opens it or it has a value. From then on it stays, also while
   * it is empty.
   */
  more?: boolean;
  /** Whether the field is shown, depending on the other values. */
  when?: (draft: Draft) => boolean;
  /** Other answers that follow from this one: whoever picks a bus also gets its price. */
  sets?: (value: unknown, draft: Draft) => Partial<Draft>;
  /** Returns an error message if the value is invalid. */
  problem?: (draft: Draft) => string | null | undefined;
};

type Props<Draft extends object> = {
  visible: boolean;
  onClose: () => void;
  /** The first field is the main one and is drawn large: a title or an amount. */
  fields: readonly RecordField<Draft>[];
  /** Another way to fill in the form, shown at the top: a sentence for the AI, a photo. */
  intro?: (draft: Draft, change: (part: Partial<Draft>) => void) => ReactNode;
  /** The record to edit, or the suggested values of a new one. */
  initial: Draft;
  /** The text of the button: "Añadir gasto", "Guardar". */
  action: string | ((draft: Draft) => string);
  /** A consequence of the input, shown above the button: "Después te quedan 323 €". */
  follows?: (draft: Draft) => string | null | undefined;
  /** May return an error message; then the sheet stays open with all input. */
  onSave: (draft: Draft) => unknown;
  /** For existing records. The caller asks for confirmation. */
  onDelete?: () => void;
  /**
   * A name under which the input is kept until it is saved ("vehicle"). Without one, closing the sheet asks first if
   * something was written.
   */
  draftName?: string;
  /**
   * The id of the record that is edited. Its input is also kept if the app is closed, and shown as not saved when the
   * record is opened again. Closing the sheet gives it up, so that asks first.
   *
   * A new record that comes filled in, from a proposal or a photo, has "new" and its name here. What is changed in it is kept
   * in the same way, apart from what was half typed in an empty form.
   */
  edited?: string | null;
  /** The field that holds a time: kept input loses it once it has passed. */
  passing?: keyof Draft & string;
};

/** What somebody has typed is never thrown away without a question. What was only tapped is soon tapped again. */
const TYPED: readonly FormField['kind'][] = ['title', 'text', 'amount', 'number'];

/** A form for one record, made from a list of its fields. */
export function RecordSheet<Draft extends object>(props: Props<Draft>) {
  return <Sheet key={useOpenings(props.visible)} {...props} />;
}

function Sheet<Draft extends object>({
  visible,
  onClose,
  fields,
  intro,
  initial,
  action,
  follows,
  onSave,
  onDelete,
  draftName,
  edited,
  passing,
}: Props<Draft>) {
  const { height } = useWindowDimensions();
  const isNew = !edited;
  const { draft, change, clear, isRestored, overtaken } = useDraft(
    initial,
    isNew ? draftName : draftName && `${draftName} ${edited}`,
    isNew ? { passing } : { edits: true },
  );
  const { once, busy } = useOnce();
  const [asked, setAsked] = useState<string | null>(null);
  const [isChecked, setChecked] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  const isSaved = useRef(false);
  const putBack = useRef<() => void>(undefined);
  // An appointment is named with its day: "id 2026-05-12".
  if (visible && edited) putBack.current ??= running.store.holdRecord(edited.split(' ')[0]!);
  const isSheetOpen = useRef(visible);
  isSheetOpen.current = visible;

  const answerOf = (field: RecordField<Draft>): unknown => draft[field.key];
  const isEmpty = (value: unknown) =>
    !isGiven(value) || value === false || (Array.isArray(value) && !value.length);
  const problemOf = (field: RecordField<Draft>) =>
    field.missing && isEmpty(answerOf(field)) ? field.missing : field.problem?.(draft);

  const here = fields.filter((field) => !field.when || field.when(draft));
  const opened = useRef(new Set<string>());
  const isOpen = ({ more, key }: RecordField<Draft>) => {
    if (!more || key === asked || !isEmpty(draft[key])) opened.current.add(key);
    return opened.current.has(key);
  };
  const [first, ...rest] = here.filter(isOpen);
  const folded = here.filter((field) => !isOpen(field));
  /**
   * If the first field is a drawing and the only field, it may be higher than the window, so it scrolls with the page.
   */
  const scrolls = first?.kind === 'own' && fields.length === 1;

  const isComplete = () => {
    setChecked(true);
    setFailure(null);
    return !here.some(problemOf);
  };
  const written = (value: unknown) => JSON.stringify(typeof value === 'string' ? readText(value) : value);
  const isWritten = fields.some(
    (field) =>
      (TYPED.includes(field.kind) || (field.kind === 'own' && field.isTyped)) &&
      written(draft[field.key]) !== written(initial[field.key]),
  );
  const close = async () => {
    const isKept = isNew && draftName;
    if (isWritten && !isKept && !busy && !(await askToLeave())) return;
    if (!isKept && !busy) clear();
    onClose();
  };
  const save = async () => {
    putBack.current?.();
    const answer = await onSave(draft);
    if (typeof answer === 'string') {
      setFailure(answer);
      // On a slow line the sheet may have been closed meanwhile, and nobody would read it there.
      if (!isSheetOpen.current) showToast({ message: answer, tone: 'error' });
      return;
    }
    // While it slides away, the emptied form must neither complain nor save once more.
    isSaved.current = true;
    setChecked(false);
    clear();
    onClose();
  };
  const row = (field: RecordField<Draft>) => (
    <FormRow
      key={`${field.key} ${field.kind}`}
      field={field}
      value={answerOf(field)}
      onChange={(value) => change({ ...field.sets?.(value, draft), [field.key]: value } as Partial<Draft>)}
      autoFocus={field.key === asked}
      problem={isChecked ? problemOf(field) : null}
      form={draft}
    />
  );
  const note = failure ?? follows?.(draft);
  const before = intro?.(draft, change);
  const nameOf = (values: Draft) => (typeof action === 'string' ? action : action(values));
  // "Add event" also names the sheet. "Save" doesn't.
  const sheetName = nameOf(initial) === t('common.save') ? first?.label : nameOf(initial);

  return (
    <BottomSheet
      visible={visible}
      onClose={() => void close()}
      accessibilityLabel={sheetName}
      snapPoints={[Math.round(height * 0.92)]}
      head={
        first && !scrolls ? (
          <>
            {before ? <View style={styles.intro}>{before}</View> : null}
            <View style={styles.head}>
              <View style={styles.grow}>{row(first)}</View>
              {onDelete ? (
                <RoundButton icon="trash-outline" label={t('common.delete')} onPress={onDelete} />
              ) : null}
            </View>
          </>
        ) : null
      }
      footer={
        <View style={styles.foot}>
          {note ? (
            <Words
              as="bodySmall"
              tone={failure ? 'danger' : 'secondary'}
              role={failure ? 'alert' : undefined}
              aria-live="polite"
            >
              {note}
            </Words>
          ) : null}
          <PrimaryButton
            size="lg"
            fullWidth
            leadingIcon="checkmark"
            title={nameOf(draft)}
            loading={busy}
            // Checked first: while it saves, the button is disabled and loses the keyboard's focus.
            onPress={() => !isSaved.current && isComplete() && once(save)}
          />
        </View>
      }
    >
      <View style={styles.rows}>
        {edited && isRestored ? (
          <View style={styles.left}>
            <Words as="bodySmall" tone="secondary" style={styles.grow}>
              {t('kit.unsaved.left')}
            </Words>
            <PrimaryButton variant="ghost" title={t('kit.discard')} onPress={clear} />
          </View>
        ) : null}
        {here.map(({ key, kind, label }) => {
          const mine = overtaken[key];
          if (!TYPED.includes(kind) || isEmpty(mine)) return null;
          const text = typeof mine === 'number' ? figure(mine) : textOr(mine);
          return (
            <View key={key} style={styles.left}>
              <Words as="bodySmall" tone="secondary" style={styles.grow}>
                {t('kit.unsaved.overtaken', { field: label, text })}
              </Words>
              <PrimaryButton
                variant="ghost"
                title={t('kit.unsaved.useMine')}
                accessibilityHint={text}
                onPress={() => change({ [key]: mine } as Partial<Draft>)}
              />
            </View>
          );
        })}
        {scrolls ? row(first) : null}
        {rest.map(row)}
        {folded.length > 0 ? (
          <View style={styles.folded}>
            {folded.map((field) => (
              <Folded key={field.key} field={field} onPress={() => setAsked(field.key)} />
            ))}
          </View>
        ) : null}
      </View>
    </BottomSheet>
  );
}

function Folded({ field, onPress }: { field: FormField; onPress: () => void }) {
  const { ink } = useAccentColours();
  return (
    <ScalePressable
      accessibilityLabel={field.label}
      haptic={8}
      dim={0.6}
      onPress={onPress}
      style={styles.word}
    >
      <Icon name={field.icon ?? 'add'} size={18} color={ink} />
      <Words as="h4" color={ink}>
        {field.label}
      </Words>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  intro: { marginBottom: spacing.md },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm, marginBottom: spacing.sm },
  grow: { flex: 1 },
  rows: { gap: spacing.xs, paddingBottom: spacing.sm },
  folded: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.md },
  left: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  word: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: dimensions.touchMin },
  foot: { gap: spacing.sm, paddingTop: spacing.sm },
});
