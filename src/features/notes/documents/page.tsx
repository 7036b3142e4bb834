import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

// The page of a document as a drawing. Unimportant text is a grey line; important text is readable and marked. The
// paper is light in both modes.

export const INK = '#1B2233';
const BAR = '#D8DBE4';
export const MARKS = { date: '#DADCFB', money: '#CDEEDB', next: '#FFE1A6', found: '#FFDD97' };

export const Bar = ({ width }: { width?: number }) => (
  <View style={[styles.bar, width === undefined ? styles.rest : { width }]} />
);

/** Text marked as with a highlighter. */
export const Mark = ({ children, color, size = 14 }: { children: string; color: string; size?: number }) => (
  <View style={[styles.mark, { backgroundColor: color }]}>
    <Words
      as="h4"
      color={INK}
      lines={1}
      maxFontSizeMultiplier={1}
      style={[styles.marked, { fontSize: size, lineHeight: size + 6 }]}
    >
      {children}
    </Words>
  </View>
);

export const Line = ({ children }: { children: ReactNode }) => <View style={styles.line}>{children}</View>;

type FlagProps = { day: string; month: string; isNext: boolean };

/** A small index tab at the side of the page. */
function Flag({ day, month, isNext }: FlagProps) {
  return (
    <View style={[styles.flag, { backgroundColor: isNext ? '#FFD489' : '#C6C9F8' }]}>
      <View style={styles.onPage} />
      <Words as="h4" color={INK} maxFontSizeMultiplier={1}>
        {day}
        <Words as="caption" color={INK} maxFontSizeMultiplier={1}>
          {` ${month}`}
        </Words>
      </Words>
    </View>
  );
}

export type PageMark = { words: string; color: string; flag?: FlagProps };

/** The horizontal positions of the marked texts, so that they look like parts of longer lines. */
const LEADS = [46, 104, 20, 30, 62];
const FILLERS = [110, 170, 120, 84, 130];

/** The first page of a document with its important texts. */
export const Page = memo(function Page({
  icon,
  type,
  marks,
  width,
}: {
  icon: string;
  type: string;
  marks: readonly PageMark[];
  width: number;
}) {
  const wide = Math.min(300, width - 112);
  return (
    <View style={[styles.stage, { width }]} aria-hidden>
      <View style={[styles.behind, { width: wide, transform: [{ rotate: '2.6deg' }] }]} />
      <View style={[styles.behind, { width: wide, opacity: 0.3, transform: [{ rotate: '0.8deg' }] }]} />
      <View style={[styles.page, { width: wide }]}>
        <LinearGradient
          colors={['#FFFFFF', '#FBFAF6', '#ECEBEA', '#FAF9F5', '#EFEEF0', '#D9DAE6']}
          locations={[0, 0.405, 0.41, 0.46, 0.66, 0.9]}
          style={StyleSheet.absoluteFill}
        />
        <View style={styles.text}>
          <View style={styles.head}>
            <Icon name={icon} size={15} color="#4C5468" />
            <Words as="eyebrow" color="#4C5468" maxFontSizeMultiplier={1}>
              {type}
            </Words>
          </View>
          {marks.map(({ words, color, flag }, at) => (
            <View key={at} style={styles.pair}>
              <Line>
                <Bar
                  width={Math.min(LEADS[at % LEADS.length]!, Math.max(16, wide - 60 - words.length * 9))}
                />
                <Mark color={color}>{words}</Mark>
                <Bar />
                {flag ? <Flag {...flag} /> : null}
              </Line>
              <Line>
                <Bar width={FILLERS[at % FILLERS.length]} />
                <Bar />
              </Line>
            </View>
          ))}
          {Array.from({ length: Math.max(1, 10 - 2 * marks.length) }, (_, at) => (
            <Line key={at}>
              <Bar width={FILLERS[(at + marks.length) % FILLERS.length]} />
              <Bar />
            </Line>
          ))}
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: { height: 6, borderRadius: 3, backgroundColor: BAR },
  rest: { flex: 1 },
  mark: { paddingHorizontal: 5, paddingVertical: 1, marginHorizontal: -2, transform: [{ skewX: '-5deg' }] },
  marked: { transform: [{ skewX: '5deg' }] },
  line: { flexDirection: 'row', alignItems: 'center', gap: 7, height: 18 },
  pair: { gap: 6 },
  stage: { height: 290, overflow: 'hidden', alignSelf: 'center' },
  behind: { position: 'absolute', left: 36, top: 14, height: 320, backgroundColor: '#FFFFFF', opacity: 0.16 },
  page: { position: 'absolute', left: 28, top: 10, height: 340, transform: [{ rotate: '-1.4deg' }] },
  text: { paddingHorizontal: 20, paddingTop: 15, gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 1 },
  flag: {
    position: 'absolute',
    right: -76,
    top: -7,
    height: 32,
    width: 86,
    borderTopRightRadius: 6,
    borderBottomRightRadius: 6,
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
  },
  onPage: { width: 26, height: 32, marginRight: 9, backgroundColor: 'rgba(16,22,47,0.12)' },
});
