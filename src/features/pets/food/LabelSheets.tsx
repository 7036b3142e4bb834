/*
 * Two ways to enter a pet food: a sheet that scans its barcode and a sheet for typing the
 * ingredients. Both leave their visibility and results to the parent and report through callbacks.
 * The scanner only remembers whether it has already read a code since it was opened.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { radius, spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { CameraGate } from '#/ui/camera/CameraGate';
import { LiveCamera } from '#/ui/camera/LiveCamera';
import { ScanFrame } from '#/ui/camera/ScanFrame';
import { TextField } from '#/ui/fields/TextField';
import { FILL } from '#/ui/screen/layout';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Words } from '#/ui/text/Words';

/**
 * Only a guide for the eye. The camera isn't told this size, so it doesn't limit where a code is
 * read.
 */
const FRAME = 220;

/** A camera that closes after it has read one barcode. */
export function ScanSheet({
  visible,
  onCode,
  onType,
  onClose,
}: {
  visible: boolean;
  onCode: (code: string) => void;
  onType: () => void;
  onClose: () => void;
}) {
  // A ref rather than a state, because the camera can report the same code again before the next
  // render, and a ref changes at once.
  const isRead = useRef(false);
  // The component stays mounted while the sheet is closed. Without this reset, the camera would
  // ignore all codes the second time it is opened.
  if (!visible) isRead.current = false;
  const read = (code: string) => {
    // Requires six digits in a row anywhere in the code. "12345" is ignored and the camera goes on
    // reading, while "12345678" is accepted.
    if (isRead.current || !/\d{6}/.test(code)) return;
    isRead.current = true;
    vibrate(12);
    // Closing comes first, so `onCode` has the last word on what the parent shows next. The code
    // is passed on unchanged.
    onClose();
    onCode(code);
  };
  // Closes first for the same reason: the parent can open the other sheet in `onType`.
  const type = () => {
    onClose();
    onType();
  };
  // The button is outside the CameraGate, so typing doesn't depend on the camera.
  return (
    <PageSheet visible={visible} onClose={onClose} title={t('petFood.label.title')}>
      <CameraGate why={t('petFood.label.camera')}>
        <View style={styles.window}>
          <LiveCamera onCode={read} style={styles.camera}>
            <View style={styles.frame}>
              <ScanFrame size={FRAME} />
            </View>
          </LiveCamera>
        </View>
        <Words as="bodySmall" tone="secondary" center>
          {t('petFood.label.hint')}
        </Words>
      </CameraGate>
      <PrimaryButton
        variant="secondary"
        leadingIcon="create-outline"
        title={t('petFood.label.type')}
        onPress={type}
      />
    </PageSheet>
  );
}

/** A field for ingredients copied from the label. */
export function IngredientsSheet({
  why,
  text,
  onText,
  onCheck,
  onClose,
}: {
  /** The reason why they have to be copied. Null while the sheet is closed. */
  why: string | null;
  /**
   * Held by the parent. The sheet keeps no copy, so whether a draft survives closing is decided
   * there.
   */
  text: string;
  onText: (text: string) => void;
  /**
   * Gets no text, as the parent already has it. The button is disabled while there are only
   * spaces, and the sheet doesn't close itself afterwards.
   */
  onCheck: () => void;
  onClose: () => void;
}) {
  // Null closes the sheet, but an empty string opens it without a reason above the field.
  return (
    <BottomSheet
      visible={why !== null}
      onClose={onClose}
      title={t('petFood.label.type')}
      footer={
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="checkmark"
          title={t('petFood.label.check')}
          disabled={!text.trim()}
          onPress={onCheck}
          style={styles.button}
        />
      }
    >
      {why ? <Words style={styles.why}>{why}</Words> : null}
      <TextField
        accessibilityLabel={t('petFood.label.ingredients')}
        placeholder={t('petFood.label.typePlaceholder')}
        value={text}
        onChangeText={onText}
        multiline
        dictation
      />
    </BottomSheet>
  );
}

/**
 * The window is a square, and `overflow` cuts the camera image to its round corners.
 */
const styles = StyleSheet.create({
  window: { aspectRatio: 1, borderRadius: radius.xl, overflow: 'hidden' },
  camera: { flex: 1 },
  frame: { ...FILL, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  why: { marginBottom: spacing.md },
  button: { marginTop: spacing.md },
});
