import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderHandlers,
  type LayoutChangeEvent,
  Modal,
  Platform,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import { SheetBackContext, useSheetBack } from '#/ui/screen/backHandler';
import { FrameContext, frameOf } from '#/ui/screen/frame';
import { KeyboardRoom } from '#/ui/screen/KeyboardRoom';
import { KeyboardContext } from '#/ui/screen/keyboardContext';
import { FILL } from '#/ui/screen/layout';
import { useSettled } from '#/ui/secondTap';
import { HillContext } from '#/ui/surfaces/hillContext';
import { NOTICE_BOTTOM } from '#/ui/surfaces/NoticeCard';
import { useColors } from '#/ui/theme';
import { ToastHost } from './ToastHost';
import { useSheetMotion } from './useSheetMotion';

/** Room for a note of three lines under the status bar. */
const NOTE_HEIGHT = 100;

/**
 * In the browser the keyboard goes on where the sheet was opened. A field that takes the focus as the sheet opens
 * takes it before the window has noted where it was.
 */
function useOpener(shown: boolean) {
  const opener = useRef<HTMLElement | null>(null);
  if (Platform.OS === 'web' && shown) opener.current ??= document.activeElement as HTMLElement | null;
  useEffect(() => {
    if (shown || !opener.current) return;
    if (document.activeElement === document.body) opener.current.focus({ preventScroll: true });
    opener.current = null;
  }, [shown]);
}

type Props = {
  visible: boolean;
  /** The user asks to close; nothing happens where there is no such way out. */
  onClose?: () => void;
  /** The sheet is out of sight. */
  onGone?: () => void;
  /** How far the sheet comes up. */
  travel: number;
  /** Said when the sheet opens. */
  label?: string;
  /**
   * The sheet itself. `shift` moves it; what carries `pull` can be dragged down to close it. One that leaves room
   * above itself measures itself with `onLayout`.
   */
  children: (sheet: {
    shift: Animated.Value;
    pull: GestureResponderHandlers;
    /** Closes the sheet when what can be dragged is only tapped. */
    tap: () => void;
    onLayout: (event: LayoutChangeEvent) => void;
  }) => ReactNode;
};

/** The window above the screens in which every sheet rises, with the dimmed screen behind it. */
export function SheetLayer({ visible, onClose, onGone, travel, label, children }: Props) {
  const colors = useColors();
  const { width, height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const [sheetHeight, setSheetHeight] = useState<number>();
  const close = visible ? onClose : undefined;
  const { shown, shift, dim, pull, tap } = useSheetMotion(visible, travel, close, onGone);
  useOpener(shown);
  const takesTaps = useSettled(visible);
  const stepBack = useRef<(() => void) | null>(null);
  const goBack = () => (stepBack.current ?? close)?.();
  useSheetBack(visible ? goBack : undefined);
  const frame = useMemo(() => frameOf(width, false), [width]);
  if (!shown) return null;

  return (
    <Modal
      visible
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={goBack}
    >
      {/* A sheet is paper of its own, wherever the screen that opened it stands. */}
      <FrameContext.Provider value={frame}>
        <HillContext.Provider value={false}>
          <SheetBackContext.Provider value={stepBack}>
            <View style={styles.fill} accessibilityViewIsModal role="dialog" aria-label={label}>
              <Animated.View
                style={[
                  FILL,
                  { backgroundColor: colors.overlay, opacity: dim, pointerEvents: visible ? 'auto' : 'none' },
                ]}
              >
                <Pressable
                  style={styles.fill}
                  role="button"
                  aria-label={t('cmpBottomSheet.a11y.closeScrim')}
                  onPress={takesTaps ? close : undefined}
                />
              </Animated.View>
              <KeyboardContext.Provider value={false}>
                <KeyboardRoom style={styles.fill}>
                  {/* What was chosen is done: a second tap on a sheet that leaves would do it again. */}
                  <View style={[styles.room, takesTaps ? styles.here : styles.moving]}>
                    {children({
                      shift,
                      pull,
                      tap,
                      onLayout: ({ nativeEvent }) => setSheetHeight(nativeEvent.layout.height),
                    })}
                    {visible ? (
                      <ToastHost
                        above={
                          sheetHeight ? Math.min(sheetHeight + 8, height - top - NOTE_HEIGHT) : NOTICE_BOTTOM
                        }
                      />
                    ) : null}
                  </View>
                </KeyboardRoom>
              </KeyboardContext.Provider>
            </View>
          </SheetBackContext.Provider>
        </HillContext.Provider>
      </FrameContext.Provider>
    </Modal>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  room: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
  here: { pointerEvents: 'box-none' },
  moving: { pointerEvents: 'none' },
});
