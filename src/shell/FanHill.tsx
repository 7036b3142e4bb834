import { useEffect, useRef } from 'react';
import {
  AccessibilityInfo,
  Animated,
  Platform,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';
import { type FanAction, type FanPlace, fanPositions } from '#/data/fan';
import { moduleOf } from '#/data/modules';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { mix } from '#/theme/colour';
import { fontFamilyForWeight } from '#/theme/fonts';
import { DRAWN_WIDTH } from '#/theme/ground';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useBackHandler } from '#/ui/screen/backHandler';
import { FILL, NO_RING } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import type { Fan } from './SpeedDialFab';

/** The height of the hill's top above the centre button. */
const CREST = 345;
const SIGN = 56;
/** The maximum width of an action's name. */
const NAME = 116;
const SHADE = '#080C11';

/** The colour of a quick action: that of the section it opens. */
export const useActionColours = ({ route }: FanAction) =>
  useAccentColours(SECTION_ACCENTS[moduleOf(route)?.section ?? 'inicio'].light);

/** The glow around the centre button. */
export function BoltLight({ radius, strength }: { radius: number; strength: number }) {
  const name = useSvgId();
  return (
    <Svg width={2 * radius} height={2 * radius} aria-hidden>
      <Defs>
        <RadialGradient id={name}>
          <Stop offset={0} stopColor="#99F6E4" stopOpacity={strength} />
          <Stop offset={0.48} stopColor="#99F6E4" stopOpacity={0.3 * strength} />
          <Stop offset={1} stopColor="#99F6E4" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={radius} cy={radius} r={radius} fill={`url(#${name})`} />
    </Svg>
  );
}

function HillDrawing({ height }: { height: number }) {
  const name = useSvgId();
  const { hill, hillFoot } = useAccentColours(SECTION_ACCENTS.inicio.light);
  return (
    <Svg
      width="100%"
      height={height}
      viewBox={`0 0 ${DRAWN_WIDTH} ${height}`}
      preserveAspectRatio="none"
      aria-hidden
    >
      <Defs>
        <LinearGradient id={name} x1={0} y1={18} x2={0} y2={height} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={hill} />
          <Stop offset={1} stopColor={hillFoot} />
        </LinearGradient>
      </Defs>
      <Path d={`M0 84C80 21 132 0 206 0S332 21 412 84V${height}H0Z`} fill={mix(hill, SHADE, 0.36)} />
      <Path d={`M0 110C80 42 132 18 206 18S332 42 412 110V${height}H0Z`} fill={`url(#${name})`} />
    </Svg>
  );
}

/** Moves the focus of screen readers and keyboards into the fan when it opens. */
function useFocused() {
  const place = useRef<View>(null);
  useEffect(() => {
    if (!place.current) return;
    if (Platform.OS !== 'web') {
      AccessibilityInfo.sendAccessibilityEvent(place.current, 'focus');
      return;
    }
    const opener = document.activeElement as HTMLElement | null;
    const fan = place.current as unknown as HTMLElement;
    fan.focus({ preventScroll: true });
    const covered = screensBelow(fan);
    for (const screen of covered) screen.inert = true;
    return () => {
      for (const screen of covered) screen.inert = false;
      opener?.focus({ preventScroll: true });
    };
  }, []);
  return place;
}

/**
 * The screens below the fan, which the keyboard must not reach while it is open. In the page they are siblings of the
 * tab bar.
 */
function screensBelow(fan: HTMLElement): HTMLElement[] {
  let bar = fan.parentElement;
  while (bar && !bar.previousElementSibling) bar = bar.parentElement;
  return [...(bar?.parentElement?.children ?? [])].filter((one) => one !== bar) as HTMLElement[];
}

/** In the browser Escape closes the fan, whatever has the focus. */
function useEscape(close: () => void) {
  const latest = useRef(close);
  latest.current = close;
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const onKey = ({ key }: KeyboardEvent) => void (key === 'Escape' && latest.current());
    document.addEventListener('keydown', onKey);
    return () => document.removeEventListener('keydown', onKey);
  }, []);
}

/**
 * The quick actions on a hill that appears behind the tab bar. `bolt` is the distance of the button's centre from the
 * bottom.
 */
export function FanHill({ fan, actions, bolt }: { fan: Fan; actions: readonly FanAction[]; bolt: number }) {
  const { width } = useWindowDimensions();
  const { hill } = fan.progress;
  const height = CREST + bolt;
  const place = useFocused();
  useBackHandler(() => fan.close());
  useEscape(() => fan.close());
  const rising = hill.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  const places = fanPositions(actions.length, width);

  return (
    <View ref={place} tabIndex={-1} role="dialog" aria-label={t('quickActions.title')} style={styles.fan}>
      <Animated.View style={[FILL, { opacity: hill }]}>
        <Pressable
          aria-hidden
          importantForAccessibility="no"
          tabIndex={-1}
          style={styles.home}
          onPress={() => fan.close()}
        />
      </Animated.View>
      <Animated.View style={[styles.land, { height, transform: [{ translateY: rising }] }]}>
        <HillDrawing height={height} />
        <View style={[styles.light, { bottom: bolt - LIGHT }]}>
          <BoltLight radius={LIGHT} strength={0.46} />
        </View>
      </Animated.View>
      <View style={[styles.bolt, { bottom: bolt }]}>
        <Animated.Text maxFontSizeMultiplier={1.1} style={[styles.name, styles.hint, { opacity: hill }]}>
          {t('quickActions.holdLines')}
        </Animated.Text>
        {actions.map((action, at) => (
          <Sign
            key={action.key}
            action={action}
            place={places[at]!}
            progress={fan.progress.actions[at]!}
            onPress={() => fan.choose(action)}
          />
        ))}
      </View>
    </View>
  );
}

function Sign({
  action,
  place,
  progress,
  onPress,
}: {
  action: FanAction;
  place: FanPlace;
  progress: Animated.Value;
  onPress: () => void;
}) {
  const { isDark } = useTheme();
  const { fill } = useActionColours(action);
  const moved = (distance: number) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [0, distance] });
  const label = pickText(action);
  return (
    <Animated.View
      style={[
        styles.action,
        {
          opacity: progress,
          transform: [{ translateX: moved(place.dx) }, { translateY: moved(place.dy) }, { scale: progress }],
        },
      ]}
    >
      <Pressable
        role="button"
        aria-label={label}
        onPress={onPress}
        style={({ pressed }) => [
          styles.sign,
          { backgroundColor: isDark ? '#F4F7F4' : '#FFFFFF' },
          pressed && styles.pressed,
        ]}
      >
        <Icon name={action.icon} size={25} color={fill} />
      </Pressable>
      <Text
        aria-hidden
        numberOfLines={2}
        maxFontSizeMultiplier={1.1}
        style={[styles.name, { maxWidth: place.room }]}
      >
        {label}
      </Text>
    </Animated.View>
  );
}

const LIGHT = 208;

const styles = StyleSheet.create({
  fan: { ...FILL, ...NO_RING },
  home: { flex: 1, backgroundColor: SHADE, opacity: 0.58 },
  land: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none', overflow: 'hidden' },
  light: { position: 'absolute', left: '50%', marginLeft: -LIGHT },
  /** A point in the middle of the centre button. The icons are placed relative to it. */
  bolt: { position: 'absolute', left: '50%', width: 0, height: 0 },
  hint: { position: 'absolute', width: 160, left: -80, top: -94, lineHeight: 16 },
  action: {
    position: 'absolute',
    width: NAME,
    left: -NAME / 2,
    top: -SIGN / 2,
    alignItems: 'center',
    gap: 6,
  },
  sign: {
    width: SIGN,
    height: SIGN,
    borderRadius: SIGN / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.8 },
  name: {
    textAlign: 'center',
    fontSize: 12,
    lineHeight: 15,
    fontFamily: fontFamilyForWeight(600),
    color: onHill.text,
  },
});
