import { useCallback, useEffect, useRef, useState } from 'react';
import { AccessibilityInfo, Platform, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { focusAgain, isByKeyboard, isField, lastUsed } from '#/platform/pageFocus';
import { DECIDING_MS, type ToastRequest, type ToastTone, toastSlot } from '#/services/toast';
import { fontFamilyForWeight } from '#/theme/fonts';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { KeyboardRoom } from '#/ui/screen/KeyboardRoom';
import { FILL } from '#/ui/screen/layout';
import { NoticeCard } from '#/ui/surfaces/NoticeCard';
import { Words } from '#/ui/text/Words';
import { useNotice } from '#/ui/useNotice';

// The same in both modes, so that the kind of message is always recognisable.
const TONES: Record<ToastTone, { icon: string; color: string }> = {
  info: { icon: 'information-circle', color: '#3B82F6' },
  success: { icon: 'checkmark-circle', color: '#1D9E75' },
  error: { icon: 'alert-circle', color: '#DC2626' },
  warn: { icon: 'warning', color: '#B45309' },
};

function stayOf({ action, durationMs, tone }: ToastRequest): number {
  if (action) return DECIDING_MS;
  return Number(durationMs) > 0 ? Number(durationMs) : tone === 'error' ? 3600 : 2800;
}

/** From a form to "Undo" the tab key may have to pass thirty other controls. */
const BY_KEYBOARD_MS = 20_000;

/** Android knows how long its user needs to reach a button: with a screen reader that may be a minute. */
function timeToReach(stayMs: number, hasButton: boolean, use: (ms: number) => void): void {
  if (Platform.OS !== 'android') use(hasButton && isByKeyboard() ? Math.max(stayMs, BY_KEYBOARD_MS) : stayMs);
  else AccessibilityInfo.getRecommendedTimeoutMillis(stayMs).then(use, () => use(stayMs));
}

/**
 * Shows the messages of `showToast`. There is one at the root of the app, and one in every sheet, since sheets cover
 * the root. `above` is the position above the content of a sheet.
 */
export function ToastHost({ above }: { above?: number }) {
  const [toast, setToast] = useState<ToastRequest>({});
  const notice = useNotice({ drop: 14, enterMs: 220, leaveMs: 260 });
  const { show, hide } = notice;
  const seen = useRef(() => {});
  const acted = useRef<ToastRequest>(null);
  const { visible } = notice;
  /** What was used before the message came, in the browser, and whether the focus is in the message since. */
  const before = useRef<HTMLElement>(null);
  const isIn = useRef(false);
  useEffect(() => {
    if (visible || !isIn.current) return;
    isIn.current = false;
    // To focus a field after a tap would open the keyboard.
    if (before.current && (isByKeyboard() || !isField(before.current))) focusAgain(before.current);
  }, [visible]);

  const leave = useCallback(() => {
    seen.current();
    hide();
  }, [hide]);

  useEffect(
    () =>
      toastSlot.host((request, answer) => {
        seen.current = () => answer(true);
        if (Platform.OS === 'web' && !isIn.current) before.current = lastUsed();
        setToast(request);
        timeToReach(stayOf(request), Boolean(request.action), (stayMs) => show(stayMs, leave));
      }),
    [show, leave],
  );

  const { title, message, action } = toast;
  const tone = TONES[toast.tone ?? 'info'] ?? TONES.info;
  const color = toast.color || tone.color;
  const act = () => {
    // The message stays visible for a moment after a tap, and a second tap must not repeat the action.
    if (acted.current === toast) return;
    acted.current = toast;
    action?.onPress();
    leave();
  };
  const card = visible ? (
    <NoticeCard
      icon={toast.icon || tone.icon}
      color={color}
      motion={notice}
      style={above === undefined ? undefined : { bottom: above }}
      onPress={action ? undefined : leave}
      label={message || title || t('toast.notice')}
    >
      <View style={styles.body}>
        <View style={styles.words}>
          {title ? (
            <Words as="bodySmall" lines={2} style={styles.title}>
              {title}
            </Words>
          ) : null}
          {message ? (
            <Words as="bodySmall" lines={6} style={styles.message}>
              {message}
            </Words>
          ) : null}
        </View>
        {action ? <PillButton filled color={color} title={action.label} onPress={act} /> : null}
      </View>
    </NoticeCard>
  ) : null;
  // Screen readers only read out what comes into a place that was there before.
  return (
    <View
      aria-live="polite"
      onFocus={() => (isIn.current = true)}
      onBlur={() => (isIn.current = false)}
      style={[FILL, styles.overAll]}
    >
      {card && above === undefined ? (
        <KeyboardRoom style={styles.room}>
          <View style={styles.room}>{card}</View>
        </KeyboardRoom>
      ) : (
        card
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  overAll: { zIndex: 200, pointerEvents: 'box-none' },
  room: { flex: 1, pointerEvents: 'box-none' },
  /** A long button goes below the text, which would otherwise be squeezed. */
  body: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: spacing.md,
    rowGap: spacing.sm,
  },
  words: { flexGrow: 1, flexShrink: 1, flexBasis: 130 },
  title: { fontFamily: fontFamilyForWeight(800) },
  message: { fontFamily: fontFamilyForWeight(600) },
});
