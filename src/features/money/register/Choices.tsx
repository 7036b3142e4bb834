import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { TextField } from '#/ui/fields/TextField';

type Choice = { key: string; label: string; icon: string | undefined };

/** The usual choices and a button that shows the others, together with what is seldom needed. */
export function Choices<T extends Choice>({
  label,
  options,
  most,
  value,
  onChange,
  hasMore,
  onMore,
  more,
}: {
  label: string;
  /** The usual ones first. */
  options: readonly T[];
  /** As many as the form has room for, together with the button. */
  most: number;
  value: string | null;
  onChange: (key: T['key']) => void;
  hasMore: boolean;
  onMore: () => void;
  /** What the button shows, for screen readers. */
  more: string;
}) {
  const first = options.slice(0, most);
  const own = first.some(({ key }) => key === value) ? undefined : options.find(({ key }) => key === value);
  const shown = hasMore ? options : own ? [...first.slice(0, -1), own] : first;
  return (
    <View role="radiogroup" aria-label={label} style={styles.pills}>
      {shown.map((option) => (
        <ChoicePill
          key={option.key}
          role="radio"
          label={option.label}
          icon={option.icon}
          chosen={option.key === value}
          onPress={() => onChange(option.key)}
        />
      ))}
      <ChoicePill
        role="button"
        label=""
        spoken={hasMore ? t('budget.register.less') : more}
        icon={hasMore ? 'chevron-up' : 'ellipsis-horizontal'}
        onPress={onMore}
      />
    </View>
  );
}

/** What the money was for, in the user's own words. */
export const NoteField = ({ note, onChange }: { note: string; onChange: (note: string) => void }) => (
  <TextField
    accessibilityLabel={t('budget.log.note')}
    placeholder={t('budget.register.note')}
    value={note}
    onChangeText={onChange}
  />
);

/** What is kept from an unfinished entry and folded away, so that nobody books it without noticing. */
export function Kept({
  told,
  onPress,
}: {
  told: readonly (string | false | null | undefined)[];
  onPress: () => void;
}) {
  const words = facts(...told);
  return words ? (
    <View style={styles.kept}>
      <ChoicePill chosen role="button" icon="create-outline" label={words} onPress={onPress} />
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  kept: { flexDirection: 'row' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
