/*
 * Leads from taking a photo to having it identified. Without a photo there is a hint and a camera
 * button; with one, the picture stays on top, and below it stands a loading panel, a message that
 * nothing was found, or the buttons to identify or retake. The photo, the mode and the progress
 * all live in the scanner, so this component only picks the view and wires up the buttons.
 */
import { Image, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { AIButton } from '#/ui/buttons/AIButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Pulse } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { LoadingPanel } from './LoadingPanel';
import { NotFound, type Way } from './NotFound';
import type { Scanner } from './useScanner';

/** Identifies a product, or reads its nutrition label, from a photo. */
export function PhotoBody({ scanner, onAddCustom }: { scanner: Scanner; onAddCustom: () => void }) {
  // The mode changes just the icon and the hint before the photo; after it, a label and a product
  // go through the same steps.
  const { mode, photo, busy, isMissing, isUnasked, takePhoto, identifyPhoto, choose } = scanner;
  const { accent, soft } = useAccentColours();
  // Without a photo there is no loading panel, so the camera button itself shows that the scanner
  // is busy.
  if (!photo) {
    return (
      <View style={styles.intro}>
        <Pulse>
          <View style={[styles.badge, { backgroundColor: soft }]}>
            <Icon
              name={mode === 'label' ? 'document-text-outline' : 'image-outline'}
              size={44}
              color={accent}
            />
          </View>
        </Pulse>
        <Words center tone="secondary" style={styles.hint}>
          {t(mode === 'label' ? 'food.scanner.photo.hintLabel' : 'food.scanner.photo.hintProduct')}
        </Words>
        <PrimaryButton
          title={t('food.scanner.action.takePhoto')}
          leadingIcon="camera"
          size="lg"
          loading={busy}
          onPress={takePhoto}
        />
      </View>
    );
  }
  // Retrying sends the photo that is already there through identifyPhoto again, whereas retaking
  // calls takePhoto for a new one.
  const again: Way[] = [
    { title: t('common.retry'), icon: 'refresh', onPress: identifyPhoto },
    { title: t('food.scanner.action.retakePhoto'), icon: 'camera-outline', onPress: takePhoto },
    { title: t('food.scanner.action.searchName'), icon: 'search', onPress: () => choose('manual') },
  ];
  // Taking a photo doesn't start the identification from here: the user presses the button for it.
  // Busy is tested before isMissing, so a retry shows progress and not the earlier message.
  // NotFound gets no "what", as the photo above already shows what was looked for.
  return (
    <>
      <Image source={{ uri: photo }} style={styles.photo} accessibilityLabel={t('food.scanner.photo.a11y')} />
      {busy ? (
        <LoadingPanel label={t('food.scanner.photo.analyzing')} />
      ) : isMissing ? (
        <NotFound
          title={t(isUnasked ? 'food.scanner.notFound.unasked' : 'food.scanner.photo.notFound')}
          onAddCustom={onAddCustom}
          ways={again}
        />
      ) : (
        <View style={styles.actions}>
          <AIButton title={t('food.scanner.action.identify')} onPress={identifyPhoto} style={styles.wide} />
          <PrimaryButton
            title={t('food.scanner.action.retakePhoto')}
            variant="outline"
            onPress={takePhoto}
            style={styles.wide}
          />
        </View>
      )}
    </>
  );
}

/**
 * The radius of 56 is half of the 112 of the badge's sides, which makes it a circle; the two must
 * change together.
 */
const styles = StyleSheet.create({
  intro: { alignItems: 'center', gap: spacing.lg, paddingVertical: spacing.xxl },
  badge: { width: 112, height: 112, borderRadius: 56, alignItems: 'center', justifyContent: 'center' },
  hint: { maxWidth: 300 },
  photo: { width: '100%', aspectRatio: 1, borderRadius: radius.xl },
  actions: { flexDirection: 'row', gap: spacing.sm },
  wide: { flex: 1 },
});
