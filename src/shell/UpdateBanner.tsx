import { useEffect, useState } from 'react';
import { Animated, Linking, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { instead, noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { checkForUpdate, dismissUpdate, type UpdateInfo } from '#/services/update';
import { fontFamilyForWeight } from '#/theme/fonts';
import { radius, spacing, type Theme } from '#/theme/tokens';
import { NATIVE_DRIVER, useAnimatedValue } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors, useThemedStyles } from '#/ui/theme';

/** The app looks for a new version after this time, when the first screen can be used. */
const CHECK_AFTER_MS = 2500;
const ABOVE = -120;

/** Shows above every screen that there is a new version, until the user closes it. */
export function UpdateBanner() {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  const [news, setNews] = useState<UpdateInfo | null>(null);
  const height = useAnimatedValue(ABOVE);

  useEffect(() => {
    let isHere = true;
    const timer = setTimeout(async () => {
      const found = await checkForUpdate().catch(instead(null));
      if (isHere && found?.updateAvailable) setNews(found);
    }, CHECK_AFTER_MS);
    return () => {
      isHere = false;
      clearTimeout(timer);
    };
  }, []);

  useEffect(() => {
    if (!news) return;
    height.setValue(ABOVE);
    const slide = { toValue: 0, friction: 9, tension: 60, useNativeDriver: NATIVE_DRIVER };
    Animated.spring(height, slide).start();
  }, [news, height]);

  if (!news) return null;
  const { url } = news;
  const close = () => {
    void dismissUpdate(news.latestVersionCode);
    const slide = { toValue: -160, duration: 220, useNativeDriver: NATIVE_DRIVER };
    Animated.timing(height, slide).start(() => setNews(null));
  };

  return (
    <Animated.View
      style={[styles.card, { top: top + spacing.sm, transform: [{ translateY: height }] }]}
      accessibilityLiveRegion="polite"
    >
      <View style={styles.sign}>
        <Icon name="rocket-outline" size={20} color={colors.textInverse} />
      </View>
      <View style={styles.words}>
        <Words as="h4" style={styles.title}>
          {[t('update.title'), news.latestVersion].filter(Boolean).join('  ·  ')}
        </Words>
        <Words as="bodySmall" tone="secondary" lines={2}>
          {news.message || t('update.fallbackMessage')}
        </Words>
      </View>
      <Pressable
        role="button"
        onPress={() => url && void Linking.openURL(url).catch(noteFailure)}
        style={({ pressed }) => [styles.update, pressed && { opacity: 0.88 }]}
      >
        <Words color={colors.textInverse} style={styles.updateLabel}>
          {t('update.cta')}
        </Words>
      </Pressable>
      <Pressable
        role="button"
        aria-label={t('update.dismiss')}
        hitSlop={10}
        onPress={close}
        style={({ pressed }) => pressed && { opacity: 0.6 }}
      >
        <Icon name="close" size={18} color={colors.textSecondary} />
      </Pressable>
    </Animated.View>
  );
}

const makeStyles = ({ colors, shadows }: Theme) =>
  StyleSheet.create({
    card: {
      position: 'absolute',
      left: spacing.md,
      right: spacing.md,
      zIndex: 9999,
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.md,
      padding: spacing.md,
      borderRadius: radius.lg,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.surfaceElevated,
      ...shadows.lg,
      elevation: 9999,
    },
    sign: {
      width: 38,
      height: 38,
      borderRadius: 19,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primary,
    },
    words: { flex: 1 },
    title: { fontSize: 14 },
    update: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: spacing.md,
      borderRadius: radius.full,
      backgroundColor: colors.primary,
      ...shadows.crisp,
    },
    updateLabel: { fontSize: 13, fontFamily: fontFamilyForWeight(800) },
  });
