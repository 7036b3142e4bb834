import { Modal, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import { readJoinCode } from '#/rules/community/codes';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { CameraGate } from '#/ui/camera/CameraGate';
import { LiveCamera } from '#/ui/camera/LiveCamera';
import { useSheetBack } from '#/ui/screen/backHandler';
import { FILL } from '#/ui/screen/layout';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Words } from '#/ui/text/Words';

/** Reads the code of a group from another phone. */
export function ScanCode({
  visible,
  onClose,
  onCode,
}: {
  visible: boolean;
  onClose: () => void;
  onCode: (code: string) => void;
}) {
  const { top, right } = useSafeAreaInsets();
  const onRequestClose = useSheetBack(visible ? onClose : undefined);
  if (!visible) return null;
  const read = (text: string) => {
    const code = readJoinCode(text);
    if (code) onCode(code);
  };
  return (
    <Modal visible animationType="fade" statusBarTranslucent onRequestClose={onRequestClose}>
      <HillContext.Provider value={true}>
        <View style={styles.page}>
          <CameraGate why={t('community.scan.why')} onLater={onClose}>
            <LiveCamera codes={['qr']} onCode={read} style={FILL}>
              <View style={styles.middle}>
                <Words as="h3" center>
                  {t('community.scan.title')}
                </Words>
                <View style={styles.frame} />
              </View>
            </LiveCamera>
          </CameraGate>
          <RoundButton
            icon="close"
            label={t('common.close')}
            onPress={onClose}
            style={{ ...styles.close, top: Math.max(top, spacing.lg), right: right + spacing.lg }}
          />
        </View>
      </HillContext.Provider>
    </Modal>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#000000', justifyContent: 'center' },
  middle: { ...FILL, alignItems: 'center', justifyContent: 'center', gap: spacing.xl },
  frame: { width: 240, height: 240, borderRadius: 24, borderWidth: 3, borderColor: '#FFFFFF' },
  close: { position: 'absolute' },
});
