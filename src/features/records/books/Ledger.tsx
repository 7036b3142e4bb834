import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { clamp } from '#/core/read';
import type { RegistroFlag } from '#/rules/records/books';
import { fontFamilyForWeight } from '#/theme/fonts';
import { dimensions } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { OnPaper } from '#/ui/surfaces/Paper';
import { Beside } from '#/ui/text/Beside';
import { Icon, type IconName } from '#/ui/text/Icon';
import { isTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';

const INK = '#14231F';
const SOFT = '#4A5A55';
const BACK = 46;

/** The thickness of a book depends on its number of entries: 58 for up to ten, 82 from forty-five on. */
const thickness = (entries: number) => Math.round(clamp(58 + ((entries - 10) * 24) / 35, 58, 82));
/** How far each book is moved sideways, so that the pile looks natural. */
const SHIFTS = [4, 0, 8, 2, 0, 6] as const;

/** A book lying on its side, with its spine at the left. */
export function Ledger({
  at,
  color,
  icon,
  name,
  note,
  sum,
  sumNote,
  isLow,
  entries,
  onPress,
  onExport,
  exportLabel,
}: {
  /** Its position in the pile. */
  at: number;
  color: string;
  icon: string;
  name: string;
  note: string;
  sum: string;
  sumNote?: string;
  isLow: boolean;
  entries: number;
  onPress: () => void;
  onExport: () => void;
  exportLabel: string;
}) {
  const height = thickness(entries);
  const shift = SHIFTS[at % SHIFTS.length]!;
  const board = [styles.board, { backgroundColor: color }];
  return (
    <OnPaper>
      <View style={[styles.book, { minHeight: height, marginLeft: shift, marginRight: 8 - shift }]}>
        <View style={[styles.back, { backgroundColor: color }]}>
          <LinearGradient
            colors={[
              'rgba(255,255,255,0)',
              'rgba(255,255,255,0.2)',
              'rgba(255,255,255,0)',
              'rgba(0,0,0,0.18)',
              'rgba(0,0,0,0)',
            ]}
            locations={[0.07, 0.2, 0.5, 0.8, 0.93]}
            style={StyleSheet.absoluteFill}
          />
        </View>
        <View style={[board, styles.top]} />
        <View style={[board, styles.bottom]} />
        <View style={styles.sign}>
          <Icon name={icon} size={20} color="#FFFFFF" />
        </View>
        <View style={styles.pages}>
          <Pages height={height} />
          <ScalePressable
            accessibilityLabel={[name, note, sum, sumNote].filter(Boolean).join(', ')}
            haptic={8}
            scaleTo={0.99}
            dim={0.7}
            onPress={onPress}
            onLongPress={onExport}
            style={styles.open}
          >
            <Beside
              end={
                <View style={isTextLarge() ? undefined : styles.right}>
                  <Words as="h3" color={isLow ? '#971B1B' : INK} lines={1}>
                    {sum}
                  </Words>
                  {sumNote ? (
                    <Words as="caption" color={SOFT}>
                      {sumNote}
                    </Words>
                  ) : null}
                </View>
              }
            >
              <Words as="h4" color={INK} lines={2}>
                {name}
              </Words>
              <Words as="bodySmall" color={SOFT} lines={1}>
                {note}
              </Words>
            </Beside>
          </ScalePressable>
          {entries ? (
            <ScalePressable
              accessibilityLabel={exportLabel}
              haptic={8}
              dim={0.6}
              onPress={onExport}
              style={styles.share}
            >
              <Icon name="share-outline" size={18} color={SOFT} />
            </ScalePressable>
          ) : (
            <View style={styles.none} />
          )}
        </View>
      </View>
    </OnPaper>
  );
}

function Pages({ height }: { height: number }) {
  return (
    <View style={StyleSheet.absoluteFill} aria-hidden>
      {Array.from({ length: Math.floor((height - 18) / 6) }, (_, at) => (
        <View key={at} style={[styles.page, { top: 5 + at * 6 }]} />
      ))}
      <LinearGradient
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        colors={['rgba(60,50,20,0.26)', 'rgba(60,50,20,0)']}
        style={styles.fold}
      />
      <LinearGradient colors={['rgba(60,50,20,0.16)', 'rgba(60,50,20,0)']} style={styles.shade} />
    </View>
  );
}

const TONES: Readonly<Record<RegistroFlag['severity'], readonly [string, string, IconName]>> = {
  danger: ['#FFDAD5', '#8A1414', 'alert-circle'],
  warning: ['#FFE8BE', '#6E3B00', 'warning'],
  info: ['#E3E8E2', '#33443F', 'information-circle'],
};
const PLACES = [40, 70, 58, 44] as const;

/** A loose sheet of paper that sticks out below its book, with a warning about it. */
export function Slip({ flag, at }: { flag: RegistroFlag; at: number }) {
  const [paper, ink, icon] = TONES[flag.severity];
  return (
    <OnPaper>
      <View style={[styles.slip, { marginLeft: PLACES[at % PLACES.length], backgroundColor: paper }]}>
        <Icon name={icon} size={14} color={ink} />
        <Words as="caption" color={ink} lines={2} style={styles.warning}>
          {flag.text}
        </Words>
        <View style={styles.under} />
      </View>
    </OnPaper>
  );
}

const styles = StyleSheet.create({
  book: { alignSelf: 'stretch' },
  back: {
    position: 'absolute',
    left: 0,
    top: 0,
    bottom: 0,
    width: 56,
    overflow: 'hidden',
    borderTopLeftRadius: 13,
    borderBottomLeftRadius: 13,
  },
  board: {
    position: 'absolute',
    left: 50,
    right: 0,
    height: 5,
    borderTopRightRadius: 2.5,
    borderBottomRightRadius: 2.5,
  },
  top: { top: 0 },
  bottom: { bottom: 0 },
  sign: {
    position: 'absolute',
    left: 0,
    top: 0,
    bottom: 0,
    width: BACK,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pages: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    marginLeft: BACK,
    marginRight: 7,
    marginVertical: 5,
    overflow: 'hidden',
    borderTopLeftRadius: 8,
    borderBottomLeftRadius: 8,
    backgroundColor: '#FFFEFA',
  },
  page: { position: 'absolute', left: 0, right: 0, height: 1, backgroundColor: '#F6F3EB' },
  fold: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 12 },
  shade: { position: 'absolute', left: 0, top: 0, right: 0, height: 6 },
  open: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    gap: 8,
    paddingLeft: 16,
    paddingVertical: 4,
  },
  grow: { flex: 1 },
  right: { alignItems: 'flex-end' },
  share: {
    width: dimensions.touchMin,
    minHeight: dimensions.touchMin,
    alignItems: 'center',
    justifyContent: 'center',
  },
  none: { width: 12 },
  slip: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 28,
    maxWidth: '82%',
    paddingHorizontal: 12,
    paddingVertical: 5,
  },
  warning: { flexShrink: 1, fontFamily: fontFamilyForWeight(700) },
  under: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    height: 4,
    backgroundColor: '#000000',
    opacity: 0.1,
  },
});
