import { type ReactNode, useState } from 'react';
import { ActivityIndicator, Linking, Platform, StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { useCameraPermissions } from '#/platform/camera';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Screen } from '#/ui/screen/Screen';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/** Browsers don't tell whether they will ask again, and have no settings that an app could open. */
const IN_BROWSER = Platform.OS === 'web';

/** Shows its children if the camera is allowed, otherwise a button that asks for permission. */
export function CameraGate({
  children,
  why,
  title,
  instead,
  onLater,
}: {
  children: ReactNode;
  /** Another way, which needs no camera. */
  instead?: ReactNode;
  /** The reason why the camera is needed. */
  why: string;
  /** Of the page that asks, where the camera will fill the window. */
  title?: string;
  onLater?: () => void;
}) {
  const [permission, request] = useCameraPermissions();
  const [isRefused, setIsRefused] = useState(false);
  const { accent } = useAccentColours();
  const isOnHill = useOnHill();
  const tone = isOnHill ? 'white' : undefined;
  if (!permission) return <ActivityIndicator color={accent} style={styles.gate} />;
  if (permission.granted) return children;

  const isDenied = isRefused || !permission.canAskAgain;
  const allow = () =>
    request().then(
      ({ granted }) => setIsRefused(IN_BROWSER && !granted),
      () => setIsRefused(IN_BROWSER),
    );
  const openSettings = () => void Linking.openSettings().catch(noteFailure);
  const says = isDenied ? 'permissionDenied' : 'permission';

  const gate = (
    <View style={styles.gate}>
      <Icon
        name={isDenied ? 'lock-closed-outline' : 'camera-outline'}
        size={40}
        color={isOnHill ? '#FFFFFF' : accent}
      />
      <Words as="h2" center>
        {t(`vision.${says}.title`)}
      </Words>
      <Words tone="secondary" center>
        {isDenied ? t(`vision.permissionDenied.${IN_BROWSER ? 'inBrowser' : 'body'}`) : why}
      </Words>
      {isDenied && !IN_BROWSER ? (
        <PrimaryButton
          tone={tone}
          title={t('vision.permissionDenied.openSettings')}
          onPress={openSettings}
          style={styles.action}
        />
      ) : (
        <PrimaryButton
          tone={tone}
          title={t(isDenied ? 'common.retry' : 'vision.permission.allow')}
          onPress={allow}
          style={styles.action}
        />
      )}
      {instead}
      {onLater ? (
        <PrimaryButton title={t('vision.permission.later')} variant="ghost" onPress={onLater} />
      ) : null}
    </View>
  );
  return title ? <Screen title={title}>{gate}</Screen> : gate;
}

const styles = StyleSheet.create({
  gate: {
    flex: 1,
    minHeight: 300,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    padding: spacing.xl,
  },
  action: { marginTop: spacing.md },
});
