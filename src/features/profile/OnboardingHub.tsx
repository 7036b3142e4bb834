/*
 * Lists the guided tours with their length and whether they were seen, and plays them on top of
 * the list. Two pieces of state drive it: which tour is playing, and whether the others follow. A
 * tap on a card plays that tour alone, the button in the footer starts the first of the row, and
 * each demo reports back when it is done, which either starts the next or returns to the list. The
 * numbers come from the steps that are visible now.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { sum } from '#/core/stats';
import type { TourKey } from '#/data/tourFlags';
import { type DemoScript, SECTION_DEMOS } from '#/data/tours';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type SectionId, sectionForAccentHex } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { GroundWindow } from '#/ui/screen/Ground';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTourSeen } from '#/ui/tour/FirstTour';
import SectionDemo, { visibleSteps } from '#/ui/tour/SectionDemo';

/** The tours in their order, each with its icon and the hour shown in its picture. */
const TOURS: readonly (readonly [tour: TourKey, icon: string, hour: number])[] = [
  ['welcome', 'sparkles', 7.5],
  ['inicio', 'home', 10],
  ['miplan', 'reader', 13],
  ['economia', 'wallet', 16],
  ['bienestar', 'heart', 19],
  ['fan', 'flash', 20.5],
];

const SECONDS_A_STEP = 9;

/** The approximate duration of a tour with this many steps. */
export function tourDuration(steps: number): string {
  // 6 steps give "54 s". 7 steps are 63 seconds and give "~1 min", and 10 steps are 90 seconds,
  // which rounds up to "~2 min".
  const seconds = steps * SECONDS_A_STEP;
  return seconds < 55 ? `${seconds} s` : `~${Math.max(1, Math.round(seconds / 60))} min`;
}

/**
 * Counts the visible steps rather than the whole script, so that lengths, totals and the list of
 * tours agree with each other.
 */
const stepsOf = (tour: TourKey) => visibleSteps(SECTION_DEMOS[tour].steps).length;

/** Tours with at least one step. Steps about hidden modules don't count. */
export const toursToSee = () => TOURS.filter(([tour]) => stepsOf(tour) > 0);

/**
 * Lists all tours, so that they can be played again, one by one or all together. This doesn't change which ones count
 * as seen.
 */
export function OnboardingHub({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const [current, setCurrent] = useState<TourKey | null>(null);
  // True while all tours are played one after another.
  const [isRow, setRow] = useState(false);
  const tours = toursToSee();
  const total = sum(tours.map(([tour]) => stepsOf(tour)));

  // Called when a demo is over. In a row, a finished 'inicio' leads to 'miplan' if that is in the
  // list. After the last tour the index is past the end, so `next` is undefined, and both states
  // are reset. A tour that was broken off ends the whole row in the same way.
  const end = (isFinished: boolean) => {
    const next = isRow && isFinished ? tours[tours.findIndex(([tour]) => tour === current) + 1] : undefined;
    setCurrent(next?.[0] ?? null);
    if (!next) setRow(false);
  };
  // The demo is keyed by the tour, so the next one in a row mounts afresh and doesn't take over
  // the step where the last one ended.
  const demo: DemoScript | null = current && SECTION_DEMOS[current];

  return (
    <PageSheet
      visible={visible}
      onClose={onClose}
      title={t('tour.hub.title')}
      subtitle={t('tour.hub.subtitle', { count: tours.length, steps: total })}
      footer={
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="play"
          title={t('tour.hub.all', { duration: tourDuration(total) })}
          onPress={() => {
            setRow(true);
            // With no tour to show this stays null, and no demo opens.
            setCurrent(tours[0]?.[0] ?? null);
          }}
        />
      }
    >
      <Panel plain>
        {tours.map(([tour, icon, hour]) => (
          <TourCard
            key={tour}
            tour={tour}
            icon={icon}
            hour={hour}
            onPress={() => {
              // Without this, a tour picked by hand could go on to the next one if a row was still
              // marked as running.
              setRow(false);
              setCurrent(tour);
            }}
          />
        ))}
      </Panel>
      {demo ? <SectionDemo key={current} visible {...demo} onDone={end} /> : null}
    </PageSheet>
  );
}

/**
 * One tour in the list. As each card is a component of its own, it can call the hook for its seen
 * state however many cards there are.
 */
function TourCard({
  tour,
  icon,
  hour,
  onPress,
}: {
  tour: TourKey;
  icon: string;
  /**
   * In decimals: 7.5 is half past seven.
   */
  hour: number;
  onPress: () => void;
}) {
  const { accent, eyebrow } = SECTION_DEMOS[tour];
  const isSeen = useTourSeen(tour);
  const steps = stepsOf(tour);
  const length = t('tour.hub.length', { count: steps, duration: tourDuration(steps) });
  const name = t(`tour.hub.names.${tour}`);
  return (
    <AccentOverride accent={accent}>
      <Thing
        leading={<Place icon={icon} hour={hour} accent={accent} />}
        title={name}
        note={pickText(eyebrow)}
        onPress={onPress}
        trailing={<Play />}
      >
        <Words as="caption" tone="tertiary">
          {[length, isSeen && t('tour.hub.seen')].filter(Boolean).join(' · ')}
        </Words>
      </Thing>
    </AccentOverride>
  );
}

/** A landscape in the colour of the tour, with its icon. */
function Place({ icon, hour, accent }: { icon: string; hour: number; accent: string }) {
  // May be undefined if no section has this colour. The picture is then drawn without a given
  // `land`.
  const land: SectionId | undefined = sectionForAccentHex(accent);
  const { ink } = useAccentColours(accent);
  return (
    <View style={styles.place}>
      <GroundWindow hour={hour} accent={accent} land={land} width={84} height={64} across={250} left={150} />
      <Icon name={icon} size={22} color={ink} style={styles.sign} />
    </View>
  );
}

/**
 * Takes its colour from the AccentOverride around it, so it has to be rendered inside the card to
 * match the tour.
 */
function Play() {
  const { ink } = useAccentColours();
  return <Icon name="play" size={18} color={ink} />;
}

/**
 * The icon is laid over the picture and takes no room of its own, so the landscape alone sets the
 * size.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'flex-end', marginRight: spacing.xs },
  sign: { position: 'absolute', bottom: 8 },
});
