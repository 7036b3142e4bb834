import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { serviceByKey } from '#/data/household/services';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { ServicePro } from '#/rules/household/record';
import { mix } from '#/theme/colour';
import { fontFamilyForWeight } from '#/theme/fonts';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useScene } from '#/ui/screen/scene';
import { OnPaper } from '#/ui/surfaces/Paper';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useLampId } from '../house/House';
import { Scene } from '../Scene';

const [TOP, SEAM, GROUND] = [116, 176, 364];

/** The colours of the notes, the same in both modes. */
export const PAPER = { sheet: '#FFFBF3', ink: '#10231F', quiet: '#41544E', red: '#8A2E0A', pin: '#6E2407' };
const PINS = ['#F08A45', '#FFD489', '#FFD489', '#F08A45'];
const PLACES = [
  { x: 139, y: 192, turn: -1.6 },
  { x: 295, y: 196, turn: 1.4 },
  { x: 137, y: 288, turn: 1.2 },
  { x: 297, y: 290, turn: -1.2 },
] as const;
export const ON_DOOR = PLACES.length;
const [NOTE, NOTE_HIGH] = [146, 80];
/** The vertical position of the large note. */
const FRONT = 200;

/** Notes are small, so only the first part is shown: "Caldera" for "Caldera y calefacción". */
const inShort = (job: string): string => job.split(/ (?:y|and) /)[0]!;

/** The horizontal space that a note needs beside its text, and the average width of a letter relative to its size. */
const [BESIDE, LETTER] = [40, 0.6];

/** The font size at which the longest word fits on one line. */
const sizeFor = (job: string, scale: number): number =>
  Math.min(15, (NOTE * scale - BESIDE) / (LETTER * Math.max(...job.split(' ').map(({ length }) => length))));

function Door() {
  const { hill } = useAccentColours();
  const shade = useLampId();
  const edge = mix(hill, '#1A0A08', 0.3);
  const door = mix(hill, '#FF9A55', 0.13);
  return (
    <>
      <Defs>
        <LinearGradient id={shade} x1={0} y1={300} x2={0} y2={396} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={door} />
          <Stop offset={1} stopColor={hill} />
        </LinearGradient>
      </Defs>
      <Path d={`M28 700V${TOP + 44}Q28 ${TOP} 72 ${TOP}H340Q384 ${TOP} 384 ${TOP + 44}V700Z`} fill={hill} />
      <Path
        d={`M35 ${SEAM - 3}V${TOP + 44}Q35 ${TOP + 7} 72 ${TOP + 7}H340Q377 ${TOP + 7} 377 ${TOP + 44}V${SEAM - 3}Z`}
        fill={door}
      />
      <Path d={`M35 ${SEAM + 3}H377V700H35Z`} fill={`url(#${shade})`} />
      {[
        [SEAM - 38, 28],
        [SEAM + 12, 60],
      ].map(([y = 0, height]) => (
        <G key={y}>
          <Rect x={43} y={y + 1.5} width={8} height={height} rx={4} fill={edge} />
          <Rect x={42} y={y} width={7} height={height} rx={3.5} fill="#F3E3D6" />
        </G>
      ))}
      <G transform={`translate(318 ${TOP + 12}) rotate(5)`}>
        <Rect x={-19} y={2} width={44} height={40} rx={3} fill="#1A0A08" opacity={0.22} />
        <Rect x={-20} y={0} width={44} height={40} rx={3} fill={PAPER.sheet} />
        <Path
          d="M-10 20C-11 14 -7 11 -3 13M-9 21C-12 22 -14 20 -14 17M-3 13C1 12 3 15 2 19C7 18 13 18 15 20V31M2 19L1 31M6 25V31M11 25V31M15 20C18 19 19 16 18 13M-9 21C-8 24 -3 24 1 22"
          stroke="#C2410C"
          strokeWidth={2}
          fill="none"
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        <Circle cx={-5} cy={17.5} r={1.2} fill="#C2410C" />
        <Path
          d="M-14 35C-4 33 8 37 19 34"
          stroke="#2F8F5B"
          strokeWidth={2}
          fill="none"
          strokeLinecap="round"
        />
        <Circle cx={2} cy={1} r={5.5} fill="#FFD489" />
      </G>
    </>
  );
}

const TILTS = [-7, 4, -3, 6, -5];

/** The magnetic letters on the fridge. Screen readers read them as one word. */
function Letters() {
  return (
    <View accessible role="img" aria-label={t('services.door')} style={styles.letters}>
      {[...t('services.door')].map((letter, at) => (
        <Words
          key={at}
          as="h1"
          aria-hidden
          maxFontSizeMultiplier={1}
          color={['#FFFFFF', '#FFD489', '#FFBE8F'][at % 3]}
          style={[
            styles.letter,
            { transform: [{ rotate: `${TILTS[at % 5]}deg` }, { translateY: [0, 2, -1][at % 3]! }] },
          ]}
        >
          {letter}
        </Words>
      ))}
    </View>
  );
}

function Magnet({ icon, color, size }: { icon: string; color: string; size: number }) {
  const round = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={[styles.magnet, { marginTop: -size * 0.4 }]}>
      <View style={[round, styles.under, { backgroundColor: mix(color, '#5A2008', 0.35) }]} />
      <View style={[round, styles.centred, { backgroundColor: color }]}>
        <Icon name={icon} size={size * 0.56} color={PAPER.pin} />
      </View>
    </View>
  );
}

/** A large note. */
export function Paper({ icon, high, children }: { icon: string; high?: number; children: ReactNode }) {
  return (
    <View style={[styles.sheet, { minHeight: high }]}>
      <Magnet icon={icon} color={PINS[0]!} size={36} />
      <OnPaper>{children}</OnPaper>
    </View>
  );
}

/** A note with a professional. A tap calls them, a long press or a right click opens their form. */
function Note({
  pro,
  at,
  scale,
  onCall,
  onEdit,
}: {
  pro: ServicePro;
  at: number;
  scale: number;
  onCall: () => void;
  onEdit: () => void;
}) {
  const service = serviceByKey(pro.serviceKey);
  const job = service ? pickText(service.label) : t('services.pro');
  return (
    <ScalePressable
      accessibilityLabel={t('services.callWho', { name: pro.name, job })}
      accessibilityActions={[{ name: 'edit', label: t('common.edit') }]}
      onAccessibilityAction={onEdit}
      haptic={10}
      onPress={onCall}
      onLongPress={onEdit}
      style={[
        styles.note,
        { minHeight: NOTE_HIGH * scale, transform: [{ rotate: `${PLACES[at]!.turn}deg` }] },
      ]}
    >
      <Magnet icon={service?.icon ?? 'person'} color={PINS[at]!} size={26} />
      <View style={styles.grow}>
        <Words
          as="h4"
          lines={2}
          color={PAPER.ink}
          maxFontSizeMultiplier={1}
          style={{ fontSize: sizeFor(inShort(job), scale) }}
        >
          {inShort(job)}
        </Words>
        <Words as="bodySmall" lines={pro.phone ? 1 : 2} color={PAPER.quiet} maxFontSizeMultiplier={1}>
          {pro.phone ? pro.name : `${pro.name}, ${t('services.noPhone')}`}
        </Words>
      </View>
      {pro.phone ? <Icon name="call" size={18} color={PAPER.red} /> : null}
    </ScalePressable>
  );
}

/**
 * The user's important phone numbers as notes on a fridge: one for each professional, or a large one for the selected
 * trade.
 */
export function Fridge({
  pros,
  onCall,
  onEdit,
  onAdd,
  front,
}: {
  pros: readonly ServicePro[];
  onCall: (pro: ServicePro) => void;
  onEdit: (pro: ServicePro) => void;
  onAdd: () => void;
  front: { icon: string; content: ReactNode; isTall: boolean } | null;
}) {
  const free = PLACES[pros.length];
  const { scale } = useScene();
  const [high, setHigh] = useState(0);
  /** On a narrow phone the text of the large note needs more lines, so the drawing gets higher. */
  const lower = Math.max(front?.isTall ? 48 : 0, FRONT + high / scale + 2 - GROUND);
  return (
    <Scene
      to={GROUND + (front ? lower : 0)}
      over={(place, scale) => (
        <>
          <View style={place(206, TOP + 11, 280)}>
            <Letters />
          </View>
          {front ? (
            <View
              onLayout={({ nativeEvent }) => setHigh(nativeEvent.layout.height)}
              style={[place(214, FRONT, 296), styles.front]}
            >
              <Paper icon={front.icon} high={150 * scale}>
                {front.content}
              </Paper>
            </View>
          ) : (
            <>
              {pros.slice(0, ON_DOOR).map((pro, at) => (
                <View key={pro.id} style={place(PLACES[at]!.x, PLACES[at]!.y, NOTE)}>
                  <Note
                    pro={pro}
                    at={at}
                    scale={scale}
                    onCall={() => onCall(pro)}
                    onEdit={() => onEdit(pro)}
                  />
                </View>
              ))}
              {free && (
                <View style={place(free.x, free.y, NOTE)}>
                  <ScalePressable
                    onPress={onAdd}
                    haptic={10}
                    style={[styles.free, { minHeight: NOTE_HIGH * scale }]}
                  >
                    <Icon name="add" size={20} color="#FFFFFF" />
                    <Words as="h4" center color="#FFFFFF" maxFontSizeMultiplier={1.1}>
                      {t('services.saveSomebody')}
                    </Words>
                  </ScalePressable>
                </View>
              )}
            </>
          )}
        </>
      )}
    >
      <Door />
    </Scene>
  );
}

const styles = StyleSheet.create({
  letters: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start' },
  letter: { fontSize: 34, lineHeight: 42, marginRight: 3, fontFamily: fontFamilyForWeight(900) },
  magnet: { position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center' },
  under: { position: 'absolute', top: 2 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  note: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: 14,
    paddingLeft: 12,
    paddingRight: 10,
    borderRadius: 5,
    backgroundColor: PAPER.sheet,
    boxShadow: '1px 3px 0 rgba(26, 10, 8, 0.22)',
  },
  grow: { flex: 1 },
  free: {
    alignItems: 'center',
    justifyContent: 'center',
    padding: 6,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 255, 255, 0.7)',
    borderRadius: 5,
  },
  front: { transform: [{ rotate: '-1.4deg' }] },
  sheet: {
    justifyContent: 'space-between',
    gap: 8,
    paddingHorizontal: 16,
    paddingTop: 24,
    paddingBottom: 14,
    borderRadius: 7,
    backgroundColor: PAPER.sheet,
    boxShadow: '1px 4px 0 rgba(26, 10, 8, 0.22)',
  },
});
