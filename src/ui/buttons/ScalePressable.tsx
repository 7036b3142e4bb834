import { type ReactNode, useMemo, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { vibrate } from '#/platform/haptics';
import { focusBeside, keepPlace } from '#/platform/pageFocus';
import { touchRoom } from '#/platform/touchRoom';
import { a11y, motion } from '#/theme/tokens';
import { useCalmPress } from '#/ui/motion';
import { NO_RING } from '#/ui/screen/layout';
import { isSecondTap } from '#/ui/secondTap';
import { useColors } from '#/ui/theme';

const IN_BROWSER = Platform.OS === 'web';

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

export type ScalePressableProps = Omit<PressableProps, 'style' | 'children'> & {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** The scale while pressed. */
  scaleTo?: number;
  /** The opacity while pressed. */
  dim?: number;
  /** The length of the vibration in milliseconds. */
  haptic?: number;
  /** The colour of Android's ripple effect. */
  ripple?: string;
};

/** An outline for the keyboard focus. It doesn't appear after a tap or click. */
export function useFocusRing() {
  const [focused, setFocused] = useState(false);
  const { focusRing } = useColors();
  const look = (event: { target?: unknown }) => {
    const target = event.target as { matches?: (selector: string) => boolean } | null;
    setFocused(target?.matches?.(':focus-visible') ?? true);
  };
  const ring = focused ? [styles.ring, { outlineColor: focusRing }] : styles.noRing;
  return { ring, look, leave: () => setFocused(false) };
}

const ARROWS: Record<string, 1 | -1 | undefined> = {
  ArrowRight: 1,
  ArrowDown: 1,
  ArrowLeft: -1,
  ArrowUp: -1,
};

/**
 * In the browser the space key only presses buttons. This makes it work for radio buttons, checkboxes and switches too,
 * and the enter key for links. Arrows go from one option or tab to the next. A key that is held presses once: browsers
 * would press a button again and again, and whatever gets the focus after it.
 */
const byKeys = (role: string, press: (event: GestureResponderEvent) => void) =>
  IN_BROWSER
    ? {
        onKeyDownCapture: (event: GestureResponderEvent & { key?: string; repeat?: boolean }) => {
          if (event.target !== event.currentTarget) return;
          const { key = '' } = event;
          if (role === 'button') {
            if (event.repeat && key === 'Enter') event.preventDefault();
            return;
          }
          const step = role === 'radio' || role === 'tab' ? ARROWS[key] : undefined;
          if (!step && key !== ' ' && !(key === 'Enter' && role === 'link')) return;
          event.preventDefault();
          if (step) focusBeside(event.target as unknown as HTMLElement, step);
          else if (!event.repeat) press(event);
        },
      }
    : undefined;

/** In the browser the menu key, Shift+F10 and a right click do what a long press does. */
const byMenu = (press: ScalePressableProps['onLongPress']) =>
  IN_BROWSER && press
    ? {
        onContextMenu: (event: GestureResponderEvent) => {
          // A finger that presses long also asks for the menu. That was answered already.
          if (event.defaultPrevented) return;
          event.preventDefault();
          event.stopPropagation();
          press(event);
        },
      }
    : undefined;

/** The state of a selected button. Browsers don't allow `aria-selected` on buttons, so they get `aria-pressed`. */
export const chosenButton = (isChosen: boolean) =>
  IN_BROWSER ? { 'aria-pressed': isChosen } : { 'aria-selected': isChosen };

/** For a row whose own controls do all that a tap on it does: the keyboard and screen readers skip the row itself. */
const SKIPPED = { accessible: false, tabIndex: -1 } as const;

type Spoken = Pick<
  ScalePressableProps,
  'role' | 'accessibilityLabel' | 'accessibilityHint' | 'aria-expanded'
>;

/**
 * What is spoken of a row that opens something. Browsers allow no button within another: with a control of its own, such
 * as a checkbox, the row only takes taps there, and its words are the button.
 */
export const spokenParts = (spoken: Spoken, hasControl = true): { row: Spoken; words?: object } =>
  hasControl && IN_BROWSER
    ? { row: { role: 'none' }, words: { ...spoken, role: 'button', tabIndex: 0, dataSet: { words: '' } } }
    : { row: spoken };

/** The base of everything that can be tapped: it shrinks while pressed, vibrates, and is announced as a button. */
export function ScalePressable({
  style,
  scaleTo = motion.scale.pressed,
  dim = 0.96,
  haptic = 0,
  ripple,
  onPress,
  onPressIn,
  onPressOut,
  onFocus,
  onBlur,
  disabled,
  role = 'button',
  'aria-selected': isChosen,
  ...rest
}: ScalePressableProps) {
  const press = useCalmPress(scaleTo);
  const pressed = useMemo(() => [press.animatedStyle, { opacity: press.fade(dim) }], [press, dim]);
  const { ring, look, leave } = useFocusRing();
  const report = (event: GestureResponderEvent) => {
    if (isSecondTap(event, rest.accessibilityLabel ?? rest['aria-label'])) return;
    if (IN_BROWSER) keepPlace();
    if (haptic > 0) vibrate(haptic);
    onPress?.(event);
  };
  return (
    <AnimatedPressable
      role={role}
      disabled={disabled}
      aria-disabled={disabled ?? undefined}
      android_ripple={ripple ? { color: ripple } : undefined}
      {...touchRoom(rest.hitSlop)}
      {...(role === 'none' && SKIPPED)}
      {...rest}
      {...(role === 'button' && isChosen != null ? chosenButton(isChosen) : { 'aria-selected': isChosen })}
      {...(disabled ? null : { ...byKeys(role, report), ...byMenu(rest.onLongPress) })}
      onPress={report}
      onPressIn={(event) => {
        press.onPressIn();
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        press.onPressOut();
        onPressOut?.(event);
      }}
      onFocus={(event) => {
        look(event);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        leave();
        onBlur?.(event);
      }}
      style={disabled ? style : [pressed, style, ring]}
    />
  );
}

/** A `ScalePressable` if there is an `onPress`, otherwise a plain view. */
export function Tappable(props: ScalePressableProps) {
  if (props.onPress || props.onLongPress) return <ScalePressable {...props} />;
  const { scaleTo, dim, haptic, ripple, hitSlop, accessibilityLabel, accessibilityHint, ...plain } = props;
  return <View {...(plain as ViewProps)} />;
}

const styles = StyleSheet.create({
  ring: { outlineWidth: a11y.focusRingWidth, outlineStyle: 'solid', outlineOffset: 2 },
  noRing: NO_RING,
});
