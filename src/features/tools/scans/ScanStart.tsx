import type { ReactNode } from 'react';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import type { PhotoSource } from '#/ui/camera/photograph';
import type { PhotoReading } from '#/ui/camera/usePhotoReading';
import { Hill } from '#/ui/surfaces/Hill';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

type Reading = {
  state: PhotoReading<unknown>;
  take: (from: PhotoSource) => unknown;
  retry: () => unknown;
  clear: () => void;
};

/** The hill of a scan until something is found: what to photograph, the photo while it is read, or what went wrong. */
export function ScanStart({
  reading: { state, take, retry, clear },
  icon,
  title,
  intro,
  looking = t('tools.scan.reading'),
  accent,
  embedded,
  children,
}: {
  reading: Reading;
  icon: string;
  title: string;
  intro: string;
  looking?: string;
  accent?: string;
  embedded?: boolean;
  /** Asked before the photo is taken. */
  children?: ReactNode;
}) {
  if (state.phase === 'found') return null;
  if (state.phase === 'ready') {
    return (
      <Hill accent={accent} embedded={embedded}>
        <Icon name={icon} size={40} color="#FFFFFF" />
        <Words as={embedded ? 'h3' : 'displayMedium'}>{title}</Words>
        <Words>{intro}</Words>
        {children}
        <View style={styles.buttons}>
          <PrimaryButton
            tone="white"
            leadingIcon="camera"
            title={t('tools.scan.take')}
            onPress={() => take('camera')}
          />
          <PrimaryButton
            variant="secondary"
            leadingIcon="images-outline"
            title={t('tools.scan.gallery')}
            onPress={() => take('gallery')}
          />
        </View>
      </Hill>
    );
  }
  return (
    <Hill accent={accent} embedded={embedded}>
      <Image source={{ uri: state.photo.uri }} alt={t('tools.scan.photo')} style={styles.photo} />
      {state.phase === 'reading' ? (
        <View style={styles.line} aria-live="polite">
          <ActivityIndicator color="#FFFFFF" />
          <Words as="h3">{looking}</Words>
        </View>
      ) : (
        <>
          <Words as="h2" role="alert">
            {state.problem}
          </Words>
          <View style={styles.buttons}>
            <PrimaryButton
              tone="white"
              leadingIcon="refresh"
              title={t('tools.scan.retry')}
              onPress={() => retry()}
            />
            <PrimaryButton
              variant="secondary"
              leadingIcon="camera"
              title={t('tools.scan.again')}
              onPress={clear}
            />
          </View>
        </>
      )}
    </Hill>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.xs },
  photo: {
    width: '100%',
    aspectRatio: 1.4,
    borderRadius: radius.lg,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
});
