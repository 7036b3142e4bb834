import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { t, tList } from '#/i18n/t';
import { createFlag } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useVoices } from '#/ui/accent';
import { BottomSheet } from '#/ui/BottomSheet';
import { Icon } from '#/ui/Icon';
import { PrimaryButton } from '#/ui/PrimaryButton';
import { Words } from '#/ui/Words';

const helpSeen = createFlag('@gavro:foodcam_help_v1');

const STEPS = [
  { key: 'photo', icon: 'camera-outline' },
  { key: 'barcode', icon: 'barcode-outline' },
  { key: 'gallery', icon: 'images-outline' },
] as const;

/** Opens by itself on the first visit, however soon that one ends. */
export function useHelp() {
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    let isHere = true;
    async function lookOnce() {
      if (await helpSeen.get()) return;
      await helpSeen.set(true);
      if (isHere) setIsOpen(true);
    }
    lookOnce().catch((error) => console.warn('Whether the help was seen could not be read', error));
    return () => {
      isHere = false;
    };
  }, []);
  return { isOpen, open: () => setIsOpen(true), close: () => setIsOpen(false) };
}

/** The three ways to add a food with the camera. */
export function CameraHelp({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { accent } = useVoices();
  const { height } = useWindowDimensions();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('foodCamera.help.title')}
      snapPoints={[height * 0.88]}
    >
      <View style={styles.steps}>
        {STEPS.map(({ key, icon }) => (
          <View key={key} style={styles.step}>
            <Icon name={icon} size={24} color={accent} />
            <View style={styles.words}>
              <Words as="h3">{t(`foodCamera.help.${key}.title`)}</Words>
              <Words>{t(`foodCamera.help.${key}.text`)}</Words>
              {tList(`foodCamera.help.${key}.points`).map((point) => (
                <Words key={point} as="bodySmall" tone="secondary">{`· ${point}`}</Words>
              ))}
            </View>
          </View>
        ))}
        <Words as="bodySmall" tone="secondary">
          {t('foodCamera.help.tip')}
        </Words>
        <PrimaryButton title={t('foodCamera.help.start')} size="lg" onPress={onClose} />
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  steps: { gap: spacing.lg },
  step: { flexDirection: 'row', gap: spacing.md },
  words: { flex: 1, gap: 2 },
});
