import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { fanActions } from '#/data/fan';
import { moduleOf } from '#/data/modules';
import { isUsable } from '#/services/ai/hasAI';
import { SECTION_ACCENTS, type SectionId } from '#/theme/accents';
import { crest } from '#/theme/ground';
import { type Mode, onHill } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { along, Float, type Moving, Pulse, Twinkle, useSweep } from '#/ui/motion';
import { GroundWindow } from '#/ui/screen/Ground';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';
import {
  Appear,
  At,
  Check,
  Disc,
  Flow,
  Halo,
  Line,
  Lit,
  Paper,
  Row,
  reach,
  Sign,
  Sparkles,
  STAGE,
  seg,
  TINTS,
  turn,
  useSwing,
} from './pieces';

// Scenes about the app itself: its tab bar, its menu, its home.

/** For steps without a scene. */
export function Fallback({ icon = 'sparkles' }: { icon?: string }) {
  return (
    <>
      <Halo size={150} />
      <Float distance={6} duration={2400}>
        <Pulse scale={1.09} duration={1200}>
          <Disc icon={icon} size={88} />
        </Pulse>
      </Float>
      <Sparkles />
    </>
  );
}

export const Logo = () => <Fallback icon="flash" />;

// ---------- the bar ----------

const PHONE = { width: 248, height: 176 };

const TABS: readonly { section: SectionId; icon: string }[] = [
  { section: 'inicio', icon: 'home' },
  { section: 'miplan', icon: 'reader' },
  { section: 'economia', icon: 'wallet' },
  { section: 'bienestar', icon: 'heart' },
];

/** A small phone that switches through the tabs. */
export function Sections() {
  const { surface, border } = useTheme().colors;
  const sweep = useSweep(3200, 0.12);
  const tabs = TABS.map((tab, at) => <Tab key={tab.section} {...tab} lit={turn(sweep, at, TABS.length)} />);
  return (
    <View style={[styles.phone, { borderColor: border }]}>
      {TABS.map(({ section }, at) => (
        <Place key={section} section={section} opacity={at === 0 ? 1 : covering(sweep, at / TABS.length)} />
      ))}
      <View style={styles.said}>
        <Line width={104} height={11} color={onHill.text} />
        <Line width={142} color={onHill.track} />
      </View>
      <View style={[styles.bar, { backgroundColor: surface, borderColor: border }]}>
        {tabs.slice(0, 2)}
        <View style={styles.middle}>
          <View style={[styles.button, { backgroundColor: surface }]}>
            <AccentOverride section="inicio">
              <Halo size={70} />
              <Pulse scale={1.1} duration={900}>
                <Disc icon="flash" size={42} />
              </Pulse>
            </AccentOverride>
          </View>
        </View>
        {tabs.slice(2)}
      </View>
    </View>
  );
}

/** The opacity of a page that appears at `start` and disappears once the next one covers it. */
const covering = (sweep: Moving, start: number) => {
  const end = Math.min(start + 0.29, 0.98);
  return along(sweep, [
    [start - 0.03, 0],
    [start + 0.03, 1],
    [end, 1],
    [end + 0.02, 0],
  ]);
};

const accentOf = (section: SectionId, mode: Mode) => SECTION_ACCENTS[section][mode];

function Tab({ section, icon, lit }: { section: SectionId; icon: string; lit: Moving }) {
  const { mode, colors } = useTheme();
  const accent = accentOf(section, mode);
  return (
    <View style={styles.tab}>
      <Animated.View style={{ opacity: reach(lit, 1, 0) }}>
        <Icon name={`${icon}-outline`} size={20} color={colors.textTertiary} />
      </Animated.View>
      <Animated.View
        style={[FILL, styles.tab, { opacity: lit, transform: [{ scale: reach(lit, 1, 1.12) }] }]}
      >
        <Icon name={icon} size={20} color={accent} />
        <View style={[styles.underline, { backgroundColor: accent }]} />
      </Animated.View>
    </View>
  );
}

/** The sky and the hill of a section. */
function Place({
  section,
  opacity,
}: {
  section: SectionId;
  opacity: number | Animated.AnimatedInterpolation<number>;
}) {
  const { mode } = useTheme();
  const accent = accentOf(section, mode);
  const { hill } = useAccentColours(accent);
  return (
    <Animated.View style={[FILL, { opacity }]}>
      <GroundWindow hour={8} accent={accent} land={section} {...PHONE} round={0} />
      <View style={styles.hill}>
        <Svg width={PHONE.width} height={36} viewBox="0 0 412 57" preserveAspectRatio="none">
          <Path d={crest(section)} fill={hill} />
        </Svg>
        <View style={[styles.earth, { backgroundColor: hill }]} />
      </View>
    </Animated.View>
  );
}

// ---------- the fan ----------

const SPREAD = 112;
const FOOT = STAGE.height / 2 - 38;

/** The button in the middle of the tab bar with its menu. `highlight` is the action that the step explains. */
export function Fan({ highlight }: { highlight?: string }) {
  const opening = useSwing(1300, 900);
  const actions = fanActions(null, isUsable);
  return (
    <>
      {actions.map(({ key, icon, route }, at) => {
        const angle = ((-165 + (150 * at) / (actions.length - 1)) * Math.PI) / 180;
        const isMeant = key === highlight;
        const color = SECTION_ACCENTS[moduleOf(route)?.section ?? 'inicio'].light;
        const moving = {
          opacity: reach(opening, 0, isMeant || !highlight ? 1 : 0.32),
          transform: [
            { translateX: reach(opening, 0, SPREAD * Math.cos(angle)) },
            { translateY: reach(opening, 0, SPREAD * Math.sin(angle)) },
            {
              scale: along(opening, [
                [0, 0.2],
                [0.6, 0.9],
                [1, isMeant ? 1.28 : 1],
              ]),
            },
          ],
        };
        return (
          <At key={key} y={FOOT}>
            <Animated.View style={[styles.bubble, { backgroundColor: color }, moving]}>
              <Icon name={icon} size={isMeant ? 22 : 18} color="#FFFFFF" />
            </Animated.View>
          </At>
        );
      })}
      <At y={FOOT}>
        <Halo size={64} />
        <Disc icon="flash" size={58} />
      </At>
    </>
  );
}

// ---------- the home ----------

const SIGNALS = [
  { icon: 'moon', color: TINTS.night, x: -112, y: -62 },
  { icon: 'wallet', color: TINTS.money, x: 112, y: -54 },
  { icon: 'happy', color: TINTS.energy, x: -106, y: 60 },
  { icon: 'flame', color: TINTS.heart, x: 108, y: 62 },
];

/** Data of the day that comes together in one card. */
export function NowCard() {
  const sweep = useSweep(2600, 0);
  const way = seg(sweep, 0, 0.55);
  const opacity = along(sweep, [
    [0.55, 1],
    [0.7, 0],
  ]);
  const card = {
    opacity: along(sweep, [
      [0.5, 0.85],
      [0.65, 1],
      [1, 0.85],
    ]),
    scale: along(sweep, [
      [0.5, 0.96],
      [0.72, 1.06],
      [1, 1],
    ]),
  };
  return (
    <>
      <Halo size={120} />
      {SIGNALS.map(({ icon, color, x, y }) => (
        <At key={icon}>
          <Animated.View
            style={{
              opacity,
              transform: [{ translateX: reach(way, x, 0) }, { translateY: reach(way, y, 0) }],
            }}
          >
            <Sign icon={icon} color={color} size={38} iconSize={18} />
          </Animated.View>
        </At>
      ))}
      <Animated.View style={{ opacity: card.opacity, transform: [{ scale: card.scale }] }}>
        <Paper style={styles.now}>
          <Row>
            <Sign icon="flash" size={30} />
            <Line width={62} height={9} />
          </Row>
          <Line width={104} />
          <Pill />
        </Paper>
      </Animated.View>
    </>
  );
}

/** A filled button without text. */
function Pill() {
  const { fill } = useAccentColours();
  return (
    <View style={[styles.pill, { backgroundColor: fill }]}>
      <Line width={30} height={5} color="rgba(255,255,255,0.85)" />
    </View>
  );
}

/** A card with a summary of the day, three values and a hint. */
export function HeroCard() {
  const { accent, ink, soft, fill } = useAccentColours();
  const { textTertiary } = useTheme().colors;
  const sweep = useSweep(3000);
  return (
    <Paper style={styles.hero}>
      <Row style={styles.apart}>
        <Line width={92} height={9} color={ink} />
        <Icon name="today" size={16} color={accent} />
      </Row>
      <Appear sweep={sweep} start={0} end={0.3} from={0.94}>
        <View style={[styles.wide, { backgroundColor: fill }]}>
          <Line width="62%" color="#FFFFFF" />
        </View>
      </Appear>
      <Row>
        {[26, 34, 22].map((width, at) => (
          <Appear key={width} sweep={sweep} start={0.2 + 0.14 * at} end={0.4 + 0.14 * at} style={styles.grow}>
            <View style={[styles.stat, { backgroundColor: soft }]}>
              <Line width={width} height={10} color={ink} />
              <Line width={38} height={5} />
            </View>
          </Appear>
        ))}
      </Row>
      <Twinkle min={0.55} duration={1200}>
        <View style={[styles.hint, { backgroundColor: soft }]}>
          <Line width={118} color={accent} />
          <Icon name="close" size={14} color={textTertiary} />
        </View>
      </Twinkle>
    </Paper>
  );
}

const GLANCES = [
  { icon: 'footsteps', color: undefined, share: 0.72 },
  { icon: 'water', color: TINTS.water, share: 0.5 },
  { icon: 'flame', color: TINTS.energy, share: 0.64 },
  { icon: 'happy', color: TINTS.joy, share: 0.85 },
];

/** Four values that fill up one after the other. */
export function GlanceTiles() {
  const sweep = useSweep(3000);
  return (
    <View style={styles.four}>
      {GLANCES.map(({ icon, color, share }, at) => {
        const opacity = along(sweep, [
          [at / 4, 0.62],
          [(at + 0.5) / 4, 1],
          [(at + 1) / 4, 0.72],
        ]);
        return (
          <Animated.View key={icon} style={{ opacity }}>
            <Paper quiet style={styles.glance}>
              <Row style={styles.apart}>
                <Sign icon={icon} color={color} size={30} />
                <Line width={34} height={9} />
              </Row>
              <Flow
                driver={seg(sweep, at / 4, (at + 1) / 4)}
                from={0.08}
                to={share}
                width={92}
                color={color}
              />
            </Paper>
          </Animated.View>
        );
      })}
    </View>
  );
}

const CARDS = [
  { icon: 'wallet', color: TINTS.money, to: 1 },
  { icon: 'water', color: TINTS.water, to: 2 },
  { icon: 'barbell', color: undefined, to: 0 },
];
const SLOT = 54;

/** The most important card moves to the top. */
export function ReorderCards() {
  const { accent, rim } = useAccentColours();
  const { surface, border } = useTheme().colors;
  const move = useSwing(1500);
  const lift = along(move, [
    [0, 1],
    [0.5, 1.06],
    [1, 1],
  ]);
  return CARDS.map(({ icon, color, to }, from) => {
    const isMoved = !color;
    const translateY = reach(move, SLOT * (from - 1), SLOT * (to - 1));
    return (
      <At key={icon}>
        <Animated.View
          style={[
            styles.card,
            { backgroundColor: surface, borderColor: isMoved ? rim : border },
            { transform: [{ translateY }, { scale: isMoved ? lift : 1 }] },
          ]}
        >
          <Sign icon={icon} color={color} size={30} />
          <Line width={isMoved ? 104 : 84} />
          <View style={styles.grow} />
          {isMoved && <Icon name="arrow-up" size={16} color={accent} />}
        </Animated.View>
      </At>
    );
  });
}

/** Large and small widgets side by side. */
export function Bento() {
  const { accent, ink, rim, soft } = useAccentColours();
  return (
    <Float distance={4} duration={2400}>
      <Row gap={10}>
        <Pulse scale={1.06} duration={1200}>
          <View style={[styles.big, { backgroundColor: soft, borderColor: rim }]}>
            <Icon name="sparkles" size={28} color={accent} />
            <Row gap={7} style={styles.days}>
              {[10, 18, 13, 26, 21].map((height) => (
                <View key={height} style={[styles.day, { height, backgroundColor: accent }]} />
              ))}
            </Row>
            <View style={styles.lines}>
              <Line width={76} height={9} color={ink} />
              <Line width={52} />
            </View>
          </View>
        </Pulse>
        <View style={styles.lines}>
          {[
            { icon: 'water', color: TINTS.water },
            { icon: 'checkbox', color: TINTS.money },
          ].map(({ icon, color }) => (
            <Paper key={icon} quiet style={styles.small}>
              <Sign icon={icon} color={color} size={32} />
              <Line width={34} />
            </Paper>
          ))}
        </View>
      </Row>
    </Float>
  );
}

// ---------- quick add and copilot ----------

const PLACES = [
  { icon: 'card', color: TINTS.money },
  { icon: 'restaurant', color: TINTS.food },
  { icon: 'checkbox', color: TINTS.night },
];

/** A sentence whose parts are sorted into different areas. */
export function QuickAdd() {
  const { accent, rim, track } = useAccentColours();
  const { surface, textTertiary } = useTheme().colors;
  const sweep = useSweep(2600);
  return (
    <View style={styles.written}>
      <View style={[styles.field, { backgroundColor: surface, borderColor: rim }]}>
        <Icon name="mic" size={18} color={accent} />
        <Line width={128} height={9} color={track} />
        <Twinkle min={0} duration={500}>
          <View style={[styles.caret, { backgroundColor: accent }]} />
        </Twinkle>
      </View>
      <Icon name="arrow-down" size={18} color={textTertiary} />
      <Row gap={16}>
        {PLACES.map(({ icon, color }, at) => (
          <Lit key={icon} sweep={sweep} at={at} of={PLACES.length} rest={0.3} grow={1.18}>
            <Sign icon={icon} color={color} size={48} radius={15} iconSize={22} />
          </Lit>
        ))}
      </Row>
    </View>
  );
}

/** A list of tasks that are done one by one. */
export function Copilot() {
  const sweep = useSweep(2800);
  return (
    <Row gap={20}>
      <Float distance={5} duration={2200}>
        <Disc icon="rocket" size={76} />
      </Float>
      <Paper style={styles.done}>
        {[92, 70, 82].map((width, at) => (
          <Row key={width} gap={10}>
            <Appear sweep={sweep} start={0.25 * at} end={0.25 * at + 0.18}>
              <Check />
            </Appear>
            <Line width={width} />
          </Row>
        ))}
      </Paper>
    </Row>
  );
}

const TOOLS = [
  { icon: 'moon', color: TINTS.night },
  { icon: 'book', color: '#22D3EE' },
  { icon: 'leaf', color: '#10B981' },
  { icon: 'medkit', color: TINTS.heart },
];

export function Tools() {
  const sweep = useSweep(2800);
  return (
    <View style={[styles.four, styles.tools]}>
      {TOOLS.map(({ icon, color }, at) => (
        <Lit key={icon} sweep={sweep} at={at} of={TOOLS.length} rest={0.55} grow={1.1}>
          <Paper quiet style={styles.tool}>
            <Sign icon={icon} color={color} size={38} />
            <Line width={36} height={6} />
          </Paper>
        </Lit>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  apart: { justifyContent: 'space-between' },
  grow: { flex: 1 },
  lines: { gap: 10 },

  phone: { ...PHONE, borderWidth: 1, borderRadius: 26, overflow: 'hidden' },
  hill: { position: 'absolute', top: 34 },
  earth: { height: 120, marginTop: -1 },
  said: { position: 'absolute', left: 24, top: 76, gap: 10 },
  bar: {
    position: 'absolute',
    left: -1,
    right: -1,
    bottom: -1,
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderTopLeftRadius: 18,
    borderTopRightRadius: 18,
  },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  underline: { position: 'absolute', bottom: -8, width: 14, height: 3, borderRadius: 2 },
  middle: { width: 56, alignItems: 'center' },
  button: { marginTop: -26, padding: 4, borderRadius: 18 },

  bubble: { width: 42, height: 42, borderRadius: 21, alignItems: 'center', justifyContent: 'center' },

  now: { width: 144, gap: 11 },
  pill: { width: 56, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },

  hero: { width: 252, gap: 11 },
  wide: { height: 30, borderRadius: 12, justifyContent: 'center', paddingHorizontal: 12 },
  stat: { height: 42, borderRadius: 12, alignItems: 'center', justifyContent: 'center', gap: 6 },
  hint: {
    height: 28,
    borderRadius: 14,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
  },

  four: { width: 256, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  glance: { width: 120, gap: 12, padding: 13 },
  tools: { width: 200, gap: 12 },
  tool: { width: 86, height: 78, padding: 0, gap: 8, alignItems: 'center', justifyContent: 'center' },

  card: {
    width: 224,
    height: 46,
    borderWidth: 1,
    borderRadius: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 10,
  },

  big: {
    width: 124,
    height: 142,
    borderRadius: 20,
    borderWidth: 1,
    padding: 16,
    justifyContent: 'space-between',
  },
  days: { alignItems: 'flex-end' },
  day: { width: 11, borderRadius: 4 },
  small: { width: 96, height: 66, padding: 0, gap: 8, alignItems: 'center', justifyContent: 'center' },

  written: { alignItems: 'center', gap: 12 },
  field: {
    width: 236,
    height: 50,
    borderRadius: 18,
    borderWidth: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
  },
  caret: { width: 2, height: 20, borderRadius: 1, marginLeft: -6 },
  done: { gap: 14, paddingVertical: 18 },
});
