import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { listOr } from '#/core/read';
import { t } from '#/i18n/t';
import {
  type OptionSheetAnswer,
  type OptionSheetOption,
  type OptionSheetRequest,
  optionSheetSlot,
} from '#/services/optionSheet';
import { withAlpha } from '#/theme/colour';
import { fontFamilyForWeight } from '#/theme/fonts';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useIsLow } from '#/ui/screen/frame';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { BottomSheet } from './BottomSheet';

/**
 * The answer is delivered after this time, when the sheet has started to close, so that it may open another sheet or
 * screen.
 */
const LEAVING_MS = 260;
const onceLeaving = <T,>(value: T) => new Promise<T>((resolve) => setTimeout(resolve, LEAVING_MS, value));

function OptionButton({
  option,
  filled,
  accent,
  onPress,
}: {
  option: OptionSheetOption;
  filled: boolean;
  accent?: string;
  onPress: () => void;
}) {
  const { colors } = useTheme();
  const { fill, ink } = useAccentColours(accent);
  const look = filled
    ? { face: fill, border: fill, label: '#FFFFFF', icon: '#FFFFFF' }
    : option.tone === 'destructive'
      ? {
          face: colors.surface,
          border: withAlpha(colors.danger, 0.4),
          label: colors.dangerInk,
          icon: colors.dangerInk,
        }
      : { face: colors.surface, border: colors.border, label: colors.text, icon: ink };

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={option.label}
      accessibilityState={{ disabled: Boolean(option.disabled) }}
      disabled={option.disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.option,
        { backgroundColor: look.face, borderColor: look.border },
        { opacity: option.disabled ? 0.4 : pressed ? 0.8 : 1 },
      ]}
    >
      {option.icon ? <Icon name={option.icon} size={18} color={look.icon} /> : null}
      <Words lines={2} center color={look.label} style={styles.optionLabel}>
        {option.label}
      </Words>
    </Pressable>
  );
}

/** Shows the questions asked with `chooseOption` and `showOptionSheet`. Rendered once, at the root of the app. */
export function OptionSheetHost() {
  const [request, setRequest] = useState<OptionSheetRequest>({});
  const [visible, setVisible] = useState(false);
  const reply = useRef<(answer: Promise<OptionSheetAnswer>) => void>(() => {});
  const { height } = useWindowDimensions();
  const isLow = useIsLow();
  const { ink, soft } = useAccentColours(request.accent);

  useEffect(
    () =>
      optionSheetSlot.host((next, answer) => {
        reply.current = answer;
        setRequest(next);
        setVisible(true);
      }),
    [],
  );

  const close = (answer: OptionSheetAnswer) => {
    setVisible(false);
    reply.current(onceLeaving(answer));
  };
  const cancel = () => close('cancelled');
  const options = listOr<OptionSheetOption>(request.options).filter((option) => option?.label);

  return (
    <BottomSheet
      visible={visible}
      onClose={cancel}
      title={request.sheetTitle}
      accessibilityLabel={t('optionSheet.title')}
      snapPoints={[Math.round(height * 0.9)]}
    >
      <View style={[styles.disc, { backgroundColor: soft }]}>
        <Icon name={request.icon || 'help-circle-outline'} size={26} color={ink} />
      </View>
      {request.title ? (
        <Words as="h2" role="heading" center style={styles.title}>
          {request.title}
        </Words>
      ) : null}
      {request.message ? (
        <Words tone="secondary" center style={styles.message}>
          {request.message}
        </Words>
      ) : null}
      {request.toKeep ? (
        <Words as="h2" selectable center style={styles.toKeep}>
          {request.toKeep}
        </Words>
      ) : null}
      <ScrollView
        bounces={false}
        nestedScrollEnabled
        // In a low window the whole sheet scrolls.
        style={[styles.options, isLow ? null : { maxHeight: Math.round(height * 0.45) }]}
        contentContainerStyle={styles.optionList}
      >
        {options.map((option, at) => (
          <OptionButton
            key={`${at}-${option.label}`}
            option={option}
            filled={option.tone === 'primary' || (options.length === 1 && option.tone !== 'destructive')}
            accent={request.accent}
            onPress={() => close(option)}
          />
        ))}
      </ScrollView>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={request.cancelLabel || t('common.cancel')}
        onPress={cancel}
        style={({ pressed }) => [styles.cancel, { opacity: pressed ? 0.6 : 1 }]}
      >
        <Words tone="secondary" style={styles.cancelLabel}>
          {request.cancelLabel || t('common.cancel')}
        </Words>
      </Pressable>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  disc: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: 56,
    height: 56,
    borderRadius: 28,
    marginTop: spacing.xs,
  },
  title: {
    fontSize: 19,
    marginTop: spacing.md,
  },
  message: {
    fontSize: 14.5,
    marginTop: spacing.xs,
  },
  toKeep: { letterSpacing: 1.5, marginTop: spacing.lg, marginBottom: spacing.sm },
  options: { flexGrow: 0, marginTop: spacing.md },
  optionList: { gap: spacing.sm },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    minHeight: 50,
    paddingVertical: spacing.md,
    paddingHorizontal: spacing.lg,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  optionLabel: {
    flexShrink: 1,
    fontFamily: fontFamilyForWeight(700),
    fontSize: 15.5,
  },
  cancel: { alignItems: 'center', justifyContent: 'center', minHeight: 48, marginTop: spacing.xs },
  cancelLabel: { fontFamily: fontFamilyForWeight(700), fontSize: 14.5 },
});
