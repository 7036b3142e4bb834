import { useCallback, useMemo, useRef, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { numberOr } from '#/core/read';
import { t, tx } from '#/i18n/t';
import { fontFamilyForWeight } from '#/theme/fonts';
import { dimensions, radius } from '#/theme/tokens';
import { useVoices } from './accent';
import { NoticeCard } from './NoticeCard';
import { useTheme } from './theme';
import { useNotice } from './useNotice';
import { Words } from './Words';

/** What moved from one area of the app into another. */
export type TransferSummary = {
  added?: number;
  skipped?: number;
  messageKey?: string;
  /** Where the new entries are; without it there is nothing to open. */
  targetRoute?: string;
  highlight?: string[];
  toneColor?: string;
};

// Any navigator's handle: each types its routes in its own way.
// biome-ignore lint/suspicious/noExplicitAny: the routes are known to the caller's navigator, not to the kit
type Navigation = { navigate: (route: any, params?: any) => void };

export function useTransferToast() {
  const [summary, setSummary] = useState<TransferSummary | null>(null);
  const navRef = useRef<Navigation | null>(null);
  const { show: rise, ...notice } = useNotice({ drop: 12, enterMs: 240, leaveMs: 280 });

  const show = useCallback(
    (next?: TransferSummary | null, options?: { navigation?: Navigation }) => {
      if (!next) return;
      navRef.current = options?.navigation ?? null;
      setSummary(next);
      rise(2600);
    },
    [rise],
  );
  const { visible, opacity, translateY, hide } = notice;
  return useMemo(
    () => ({ visible, summary, navRef, opacity, translateY, show, hide }),
    [visible, summary, opacity, translateY, show, hide],
  );
}

type Props = { controller?: ReturnType<typeof useTransferToast> | null; style?: StyleProp<ViewStyle> };

/** Says what was added elsewhere and leads there. A screen draws it within itself. */
export function TransferToast({ controller, style }: Props) {
  const { colors } = useTheme();
  const color = controller?.summary?.toneColor || colors.primary;
  const { fill } = useVoices(color);
  if (!controller?.visible || !controller.summary) return null;

  const { added, messageKey, targetRoute, highlight } = controller.summary;
  const navigation = controller.navRef.current;
  const open = () => {
    try {
      navigation?.navigate(targetRoute, { highlight: highlight ?? [] });
    } catch {
      // The place may be switched off; the note has been read all the same.
    }
    controller.hide();
  };

  return (
    <NoticeCard icon="checkmark-circle" color={color} layer={120} motion={controller} style={style}>
      <Words as="bodySmall" lines={2} accessibilityLiveRegion="polite" style={styles.message}>
        {messageKey ? tx(messageKey, { count: numberOr(added, 0) }) : ''}
      </Words>
      {targetRoute && navigation?.navigate ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('transfer.open')}
          hitSlop={dimensions.hitSlop}
          onPress={open}
          style={({ pressed }) => [styles.open, { backgroundColor: fill, opacity: pressed ? 0.85 : 1 }]}
        >
          <Words color="#FFFFFF" style={styles.openText}>
            {t('transfer.open')}
          </Words>
        </Pressable>
      ) : null}
    </NoticeCard>
  );
}

const styles = StyleSheet.create({
  message: { flex: 1, fontFamily: fontFamilyForWeight(700) },
  open: { borderRadius: radius.pill, paddingVertical: 8, paddingHorizontal: 14 },
  openText: { fontFamily: fontFamilyForWeight(800), fontSize: 12, letterSpacing: 0.3 },
});
