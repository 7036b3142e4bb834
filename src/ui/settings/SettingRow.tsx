import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Toggle } from '#/ui/fields/Toggle';
import { useFrame } from '#/ui/screen/frame';
import { Icon, type IconName } from '#/ui/text/Icon';
import { useTextWidth } from '#/ui/text/textWidth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

type Props = {
  icon?: IconName | (string & {});
  /** The colour of the icon, by default that of the section. */
  color?: string;
  title: string;
  note?: string;
};

/** The width of an icon and its distance from the words. */
const SIGN = 36;

/** The icon, title and explanation, shared by all rows of settings. */
function Question({
  icon,
  color,
  title,
  note,
  danger,
  below,
}: Props & { danger?: boolean; below?: ReactNode }) {
  const { dangerInk } = useColors();
  const { ink } = useAccentColours(color);
  return (
    <>
      {icon ? <Icon name={icon} size={20} color={danger ? dangerInk : ink} style={styles.icon} /> : null}
      <View style={styles.words}>
        <Words tone={danger ? 'danger' : undefined} style={styles.title}>
          {title}
        </Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
        {below}
      </View>
    </>
  );
}

/**
 * A row that opens a setting. `value` is the current choice as text, null if there is none yet; it stands below the title
 * where both don't fit on a line. Without `value` the row opens a screen.
 */
export function SettingRow({
  value,
  onPress,
  danger = false,
  ...question
}: Props & { value?: string | null; onPress?: () => void; danger?: boolean }) {
  const colors = useColors();
  const { ink } = useAccentColours(question.color);
  const answer = value === undefined ? '' : value || t('kit.choose');
  const widthOf = useTextWidth();
  const { width, gutter } = useFrame();
  const taken =
    2 * (gutter + spacing.cardPad) + (question.icon ? SIGN : 0) + (onPress ? SIGN : 0) + spacing.md;
  const isBeside = widthOf(question.title) + widthOf(answer, 'h4') <= width - taken;
  const chosen = answer ? (
    <Words as="h4" color={ink} style={isBeside ? styles.answer : undefined}>
      {answer}
    </Words>
  ) : null;
  return (
    <Tappable
      accessibilityLabel={[question.title, answer, question.note].filter(Boolean).join(', ')}
      onPress={onPress}
      scaleTo={0.98}
      ripple={colors.divider}
      style={styles.row}
    >
      <Question {...question} danger={danger} below={isBeside ? null : chosen} />
      {isBeside ? chosen : null}
      {onPress ? <Icon name="chevron-forward" size={18} color={colors.textTertiary} /> : null}
    </Tappable>
  );
}

/** What can be chosen beside a switch, for example the time of a reminder. */
type Choice = { text: string; label: string; onPress: () => void };

function ChoiceText({ text, label, color, onPress }: Choice & { color?: string }) {
  const { ink } = useAccentColours(color);
  return (
    <Tappable accessibilityLabel={label} onPress={onPress} style={styles.choice}>
      <Words as="h4" color={ink}>
        {text}
      </Words>
    </Tappable>
  );
}

/** A setting with a switch. With `onPress` a tap on its words opens more about it. */
export function SwitchRow({
  value,
  onChange,
  disabled,
  choice,
  onPress,
  ...question
}: Props & {
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
  choice?: Choice | null;
  onPress?: () => void;
}) {
  return (
    <View style={styles.row}>
      {onPress ? (
        <Tappable
          accessibilityLabel={[question.title, question.note].filter(Boolean).join(', ')}
          onPress={onPress}
          style={styles.question}
        >
          <Question {...question} />
        </Tappable>
      ) : (
        <Question {...question} />
      )}
      {choice ? <ChoiceText {...choice} color={question.color} /> : null}
      <Toggle
        value={value}
        onChange={onChange}
        disabled={disabled}
        label={question.title}
        hint={question.note}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 52,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.sm,
  },
  question: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  choice: { minWidth: 44, minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
  icon: { width: 24, flexShrink: 0 },
  words: { flexGrow: 1, flexShrink: 1 },
  title: { fontSize: 15 },
  answer: { flexShrink: 0, textAlign: 'right' },
});
