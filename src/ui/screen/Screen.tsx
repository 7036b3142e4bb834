import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { memo, type ReactNode, type Ref, useContext, useMemo, useRef } from 'react';
import {
  Animated,
  type FlatList,
  type FlatListProps,
  Platform,
  type RefreshControlProps,
  type ScrollView,
  type ScrollViewProps,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AccentColours } from '#/theme/accents';
import { DRAWN_STATUS_BAR, GROUND_HEIGHT } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccent, useAccentColours } from '#/ui/accent';
import { NATIVE_DRIVER, useAnimatedValue } from '#/ui/motion';
import { useTabBarRoom } from '#/ui/sound/useTabBarRoom';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';
import { FrameContext, frameOf, useFrame } from './frame';
import { Land, Sky, type Sun } from './Ground';
import { KeyboardRoom } from './KeyboardRoom';
import { FILL } from './layout';
import { ScreenHeader, type ScreenHeaderProps, useHeaderReach } from './ScreenHeader';

type Place = {
  /** A screen wears the colour of its route's section by itself. These are for one that has a colour of its own. */
  accent?: string;
  section?: string;
  /** The sun crosses the whole sky here. */
  home?: boolean;
  /** The hour of the sky, where it is not now. */
  hour?: number;
  /** Where the screen draws the sun itself, counted from the top of a window with a status bar of 36. */
  sun?: Sun;
  /** How much deeper the horizon lies, where something stands in the sky. */
  lower?: number;
  /** Stays at the foot of the window, within reach of the thumb. */
  footer?: ReactNode;
  /** Drawn inside a widget or a sheet: the content alone. */
  embedded?: boolean;
};

type Header = Omit<ScreenHeaderProps, 'gradient' | 'accent'>;

/** A browser has no status bar; the title still wants some air above it. */
const LEAST_TOP = 16;
/** A hill at the foot lets the page show above its crest. */
const ABOVE_FOOTER = 64;
const useTop = () => Math.max(useSafeAreaInsets().top, LEAST_TOP);

type Scrolling = Pick<
  ScrollViewProps,
  'onScroll' | 'scrollEventThrottle' | 'style' | 'contentContainerStyle'
>;

/** The land leaves with the page. A page is drawn anew with every tap, its land only when it changes. */
const SlidingLand = memo(function SlidingLand({
  scrolled,
  top,
  colours,
  lower,
  width,
  height,
}: {
  scrolled: Animated.Value;
  top: number;
  colours: AccentColours;
  lower: number;
  width: number;
  height: number;
}) {
  const { background } = useColors();
  const translateY = scrolled.interpolate({
    inputRange: [0, GROUND_HEIGHT + lower],
    outputRange: [0, -GROUND_HEIGHT - lower],
    extrapolateRight: 'clamp',
  });
  return (
    <Animated.View style={[styles.ground, { top, transform: [{ translateY }] }]}>
      <Land colours={colours} width={width} lower={lower} />
      <View style={{ height, marginTop: -1, backgroundColor: background }} />
    </Animated.View>
  );
});

/** Sky behind, land that slides over it, and the strip of sky that stays behind the status bar. */
function Stage({
  home,
  hour: fixedHour,
  sun,
  lower = 0,
  footer,
  header,
  gap = spacing.md,
  belowStatusBar = false,
  children,
}: Place & {
  header: Header;
  gap?: number;
  belowStatusBar?: boolean;
  children: (scrolling: Scrolling) => ReactNode;
}) {
  const { width, height } = useWindowDimensions();
  const top = useTop();
  const insets = useSafeAreaInsets();
  const tabs = useContext(BottomTabBarHeightContext) !== undefined;
  const tabBarRoom = useTabBarRoom();
  const { background } = useColors();
  const { section, accent } = useAccent();
  const colours = useAccentColours(accent);
  const now = useHour();
  const frame = useMemo(() => frameOf(width, true), [width]);

  const scrolled = useAnimatedValue(0);
  const scrolling = useRef({
    onScroll: Animated.event([{ nativeEvent: { contentOffset: { y: scrolled } } }], {
      useNativeDriver: NATIVE_DRIVER,
    }),
    scrollEventThrottle: 16,
  }).current;
  const shift = top - DRAWN_STATUS_BAR;
  const reach = useHeaderReach(header, frame.gutter);
  // Written in place, the sun is another object each time, and the sky would be drawn anew.
  const sunPlace = typeof sun === 'object' ? `${sun.x} ${sun.y}` : sun;
  // biome-ignore lint/correctness/useExhaustiveDependencies: its place is what counts
  const sameSun = useMemo(() => sun, [sunPlace]);
  const sky = (
    <Sky
      hour={fixedHour ?? now}
      colours={colours}
      land={section}
      width={width}
      home={home}
      sun={sameSun}
      lower={lower}
      header={home ? undefined : reach}
    />
  );
  // What sticks to the top of a list has to stop below the status bar. The strip of sky hides the difference.
  const begin = belowStatusBar ? insets.top : 0;
  const room = {
    gap,
    paddingTop: top + 10 - begin,
    paddingHorizontal: frame.gutter,
    paddingBottom: footer ? ABOVE_FOOTER : tabs ? tabBarRoom : insets.bottom + spacing.xl,
  };

  return (
    <FrameContext.Provider value={frame}>
      <KeyboardRoom role="main" style={[styles.stage, { backgroundColor: background }]}>
        <View style={[styles.ground, { top: shift }]}>{sky}</View>
        <SlidingLand
          scrolled={scrolled}
          top={shift}
          colours={colours}
          lower={lower}
          width={width}
          height={height}
        />
        {children({ ...scrolling, style: { marginTop: begin }, contentContainerStyle: room })}
        {insets.top > 0 && (
          <View style={[styles.strip, { height: insets.top }]}>
            <View style={{ marginTop: shift }}>{sky}</View>
          </View>
        )}
        {footer}
      </KeyboardRoom>
    </FrameContext.Provider>
  );
}

function Placed({ section, accent, children }: Place & { children: ReactNode }) {
  const place = useAccent();
  return section || accent ? (
    <AccentOverride section={section ?? place.section} accent={accent}>
      {children}
    </AccentOverride>
  ) : (
    children
  );
}

/**
 * The frame every screen stands in. Its children follow each other in one column: cards reach the edges of the
 * column, words stand 16 further in, a `Hill` spans the window.
 */
export function Screen({
  children,
  refreshControl,
  embedded,
  section,
  accent,
  home,
  hour,
  sun,
  lower,
  footer,
  ref,
  ...header
}: Place &
  Header & {
    children?: ReactNode;
    refreshControl?: React.ReactElement<RefreshControlProps>;
    ref?: Ref<ScrollView>;
  }) {
  const place = { section, accent, home, hour, sun, lower, footer };
  if (embedded) {
    return (
      <Placed {...place}>
        <View style={styles.content}>{children}</View>
      </Placed>
    );
  }
  return (
    <Placed {...place}>
      <Stage {...place} header={header}>
        {(scrolling) => (
          <Animated.ScrollView
            ref={ref}
            {...scrolling}
            refreshControl={refreshControl}
            keyboardShouldPersistTaps="handled"
            showsVerticalScrollIndicator={false}
          >
            {header.title || header.right ? <ScreenHeader back {...header} /> : null}
            {children}
          </Animated.ScrollView>
        )}
      </Stage>
    </Placed>
  );
}

/** The same frame around a list that may be long: only the rows in sight are drawn. */
export function ListScreen<Item>({
  above,
  section,
  accent,
  home,
  hour,
  sun,
  lower,
  footer,
  title,
  subtitle,
  back = true,
  onBack,
  right,
  color,
  compact,
  gap,
  ...list
}: Place &
  Header & { above?: ReactNode; gap?: number; ref?: Ref<FlatList<Item>> } & Omit<
    FlatListProps<Item>,
    'ListHeaderComponent'
  >) {
  const place = { section, accent, home, hour, sun, lower, footer };
  const header = { title, subtitle, back, onBack, right, color, compact };
  return (
    <Placed {...place}>
      <Stage {...place} header={header} gap={gap} belowStatusBar={Boolean(list.stickyHeaderIndices)}>
        {(scrolling) => (
          <Animated.FlatList
            {...(list as unknown as FlatListProps<unknown>)}
            {...scrolling}
            keyboardShouldPersistTaps="handled"
            showsVerticalScrollIndicator={false}
            ListHeaderComponent={
              <View style={styles.content}>
                <ScreenHeader {...header} />
                {above}
              </View>
            }
          />
        )}
      </Stage>
    </Placed>
  );
}

/** The action of a page at the foot of the window, as its `footer`. */
export function Foot({ children }: { children?: ReactNode }) {
  const { gutter } = useFrame();
  const { bottom } = useSafeAreaInsets();
  const { background } = useColors();
  const room = { paddingHorizontal: gutter, paddingBottom: Math.max(bottom, spacing.md) + spacing.xs };
  return <View style={[styles.foot, room, { backgroundColor: background }]}>{children}</View>;
}

/** Words on the open ground, in line with those in the cards. */
export function InColumn({ children }: { children?: ReactNode }) {
  return <View style={styles.column}>{children}</View>;
}

const styles = StyleSheet.create({
  /** A browser scrolls what is merely hidden, when something in it takes the focus: the footer would leave its place. */
  stage: { flex: 1, overflow: Platform.OS === 'web' ? ('clip' as 'hidden') : 'hidden' },
  ground: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  strip: { ...FILL, bottom: undefined, overflow: 'hidden', pointerEvents: 'none' },
  content: { gap: spacing.md },
  foot: { gap: spacing.sm, paddingTop: spacing.sm },
  column: { paddingHorizontal: spacing.cardPad },
});
