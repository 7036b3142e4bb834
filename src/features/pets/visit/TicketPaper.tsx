import { StyleSheet, View } from 'react-native';
import Svg, { G } from 'react-native-svg';
import { dayKey, daysBetween } from '#/core/days';
import { capitalise } from '#/core/text';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime, longDate } from '#/i18n/time';
import type { Pet } from '#/rules/pets/record';
import { mix } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { CREST } from '#/ui/surfaces/Hill';
import { OnPaper } from '#/ui/surfaces/Paper';
import { useDrawing } from '#/ui/surfaces/useDrawing';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { Paw } from '../animals/Animals';
import type { Ticket } from './useVisit';

const PAPER = '#FFFEF9';
const INK = '#12262B';
const SOFT = '#44565C';
/** The colour of missing details. */
const AMBER = '#7A4300';
const NOTCH = 11;
const PAWS_APART = 52;
const PAW = 0.86;

/** A missing detail: its name on a dashed line. */
const Missing = ({ children, onPress }: { children: string; onPress: () => void }) => (
  <ScalePressable accessibilityLabel={children} hitSlop={8} onPress={onPress} style={styles.missing}>
    <Words as="h3" color={AMBER}>
      {children}
    </Words>
  </ScalePressable>
);

function inDays(when: Date, today: string): string {
  const days = daysBetween(today, dayKey(when));
  if (days < 0) return t('pets.visit.past');
  if (days < 2) return t(days ? 'pets.visit.tomorrow' : 'pets.visit.today');
  return t('pets.visit.inDays', { count: days });
}

/** The appointment as a piece of paper, which the pet holds with its paws. */
export function TicketPaper({
  ticket,
  pet,
  isReading,
  onWhen,
  onPet,
  onCopy,
}: {
  /** Null while the text is being read. */
  ticket: Ticket | null;
  pet?: Pet;
  isReading: boolean;
  onWhen: () => void;
  onPet: () => void;
  onCopy: () => void;
}) {
  const { hill, hillFoot } = useAccentColours();
  const { scale } = useDrawing();
  const today = useToday();
  const when = ticket?.when ?? null;
  const notch = { backgroundColor: mix(hill, hillFoot, 0.3) };
  const isEmpty = !ticket || isReading;
  return (
    <View style={[styles.paper, { marginTop: -CREST + 14 }]}>
      <OnPaper>
        <View style={styles.top}>
          {isEmpty ? (
            <View aria-label={t('pets.visit.thinking')} accessible role="img" style={styles.lines}>
              {[0.5, 0.35, 0.75].map((width) => (
                <View key={width} style={[styles.line, { width: `${100 * width}%` }]} />
              ))}
              <Words as="bodySmall" color={SOFT}>
                {t('pets.visit.thinking')}
              </Words>
            </View>
          ) : (
            <>
              {when ? (
                <ScalePressable accessibilityLabel={t('pets.visit.pickDate')} dim={0.7} onPress={onWhen}>
                  <Words as="h3" color={INK}>
                    {capitalise(pick(longDate(when).replace(',', ''), longDate(when)))}
                  </Words>
                  <View style={styles.time}>
                    <Words as="numericGiga" color={INK} lines={1} adjustsFontSizeToFit style={styles.hour}>
                      {fmtTime(when)}
                    </Words>
                    <Words as="h4" color={SOFT}>
                      {inDays(when, today)}
                    </Words>
                  </View>
                </ScalePressable>
              ) : (
                <Missing onPress={onWhen}>{t('pets.visit.noDate')}</Missing>
              )}
              <Words color={INK}>{ticket.reason || t('pets.visit.noReason')}</Words>
            </>
          )}
        </View>
        <View style={styles.tear}>
          <View style={[styles.notch, styles.left, notch]} />
          <View style={styles.dashes} />
          <View style={[styles.notch, styles.right, notch]} />
        </View>
        <View style={styles.bottom}>
          <View style={styles.grow}>
            {pet || isEmpty ? (
              <Words as="h4" color={INK}>
                {pet?.name ?? ' '}
              </Words>
            ) : (
              <Missing onPress={onPet}>{t('pets.visit.noPet')}</Missing>
            )}
            {!isEmpty && (
              <Words as="bodySmall" color={SOFT}>
                {[ticket.clinic, ticket.doctor && t('pets.visit.with', { name: ticket.doctor })]
                  .filter(Boolean)
                  .join('. ') || t('pets.visit.noClinic')}
              </Words>
            )}
          </View>
          {!isEmpty && ticket.code ? (
            <ScalePressable
              accessibilityLabel={`${t('pets.visit.copy')}: ${ticket.code}`}
              hitSlop={10}
              dim={0.7}
              onPress={onCopy}
              style={styles.code}
            >
              <Words as="h4" color={INK}>
                {ticket.code}
              </Words>
              <Words as="bodySmall" color="#0F5078">
                {t('pets.visit.copy')}
              </Words>
            </ScalePressable>
          ) : null}
        </View>
      </OnPaper>
      {pet && pet.species !== 'other' && (
        <Svg
          width={200 * scale}
          height={60 * scale}
          viewBox="-100 -30 200 60"
          style={[styles.paws, { top: -24 * scale, marginLeft: -100 * scale }]}
          aria-hidden
        >
          <G>
            {[-PAWS_APART, PAWS_APART].map((x) => (
              <Paw key={x} species={pet.species as 'dog' | 'cat'} x={x} y={0} size={PAW} />
            ))}
          </G>
        </Svg>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  paper: { backgroundColor: PAPER, borderRadius: 24, marginHorizontal: -spacing.cardPad },
  top: { paddingHorizontal: spacing.cardPad, paddingTop: 34, gap: 2 },
  lines: { gap: 12, paddingBottom: 8 },
  line: { height: 16, borderRadius: 8, backgroundColor: '#E6E4DA' },
  time: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 8 },
  hour: { flexShrink: 1 },
  missing: {
    alignSelf: 'flex-start',
    borderBottomWidth: 2,
    borderStyle: 'dashed',
    borderColor: AMBER,
    paddingVertical: 4,
    marginBottom: 6,
  },
  tear: { height: 2 * NOTCH, justifyContent: 'center', marginVertical: 2 },
  dashes: { marginHorizontal: 20, borderTopWidth: 2, borderStyle: 'dashed', borderColor: '#B9C6CB' },
  notch: { position: 'absolute', width: 2 * NOTCH, height: 2 * NOTCH, borderRadius: NOTCH },
  left: { left: -NOTCH },
  right: { right: -NOTCH },
  bottom: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: spacing.cardPad,
    paddingBottom: 16,
  },
  grow: { flex: 1 },
  code: { alignItems: 'flex-end' },
  paws: { position: 'absolute', left: '50%', pointerEvents: 'none' },
});
