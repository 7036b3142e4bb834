/*
 * Builds the page that replaces exercises when the screening blocks them or a region must be
 * spared. The told answers and the screening result come in together; from them the page picks the
 * title, the side of the body, the lit muscles and up to three reasons. Each reason is placed
 * below the text and, where its spot on the body is known, joined to it by a dotted line. That
 * layout depends on the measured height of the text, so it is worked out again after the first
 * layout. Below it come the helpers, or in an emergency the call button.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { own } from '#/core/read';
import { bodyOutline, type Side } from '#/data/body/figure';
import { REASONS } from '#/data/therapy/questions';
import { SLUG_TO_REGION } from '#/data/therapy/regions';
import { pickText } from '#/i18n/pick';
import { type TextKey, t } from '#/i18n/t';
import { regionWord } from '#/rules/therapy/names';
import type { TherapyAssessment } from '#/rules/therapy/record';
import {
  regionsOf,
  restsWhole,
  SEVERE,
  type TherapyScreeningResult,
  warningSigns,
} from '#/rules/therapy/screening';
import { callNumber } from '#/services/open';
import { mix } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useFrame } from '#/ui/screen/frame';
import { InColumn } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useCrisisLines } from '#/ui/useCrisisLines';
import { BodyLight, bodySize, placeIn } from './BodyLight';
import { useTherapy } from './useTherapy';

/**
 * The screening must belong to the same answers, since the page reads both side by side.
 */
export type Blocked = {
  told: TherapyAssessment;
  screening: TherapyScreeningResult;
  /** There is no warning sign, but the region must not be exercised. */
  isRestricted?: boolean;
};

/**
 * The emergency colour goes with the screening level 'emergency'; all other stops, spared regions
 * included, take the block colour.
 */
export const STOP_ACCENTS = { block: '#C2500A', emergency: '#B3141F' };

/**
 * The drawing, its size and the places on it must all use this one scale, or the lines would miss
 * the body.
 */
const SCALE = 0.26;
/**
 * Space above the figure. Places are measured from the figure's own top, so this is added to each
 * of them.
 */
const DOWN = 28;
const MOST_REASONS = 3;
/**
 * The least distance between two reasons, so that their texts do not overlap.
 */
const ROW = 40;
/** The distance between the text and the list of reasons. */
const BELOW_WORDS = 24;

/**
 * Turns the body part named by a reason into the muscle whose position its line points to.
 */
const PLACES = { chest: 'chest', belly: 'abs', leg: 'hamstring', foot: 'calves' };

/**
 * Without a slug the text is shown with no line to the body.
 */
type Sign = { text: string; slug?: string };

/** The warning signs, the most serious one first, each with its place on the body. */
function signsOf({ told }: Blocked, muscle?: string): Sign[] {
  return warningSigns(told)
    .slice(0, MOST_REASONS)
    .flatMap((flag): Sign[] => {
      // Handled apart from the other flags because its text contains the told severity and its
      // place is the user's own muscle.
      if (flag === 'severe_pain') {
        return [{ text: t('therapy.blocked.strong', { severity: told.severity }), slug: muscle }];
      }
      const reason = own(REASONS, flag);
      // An empty list makes flatMap drop a flag that has no text.
      if (!reason) return [];
      const slug = reason.on && PLACES[reason.on];
      return [{ text: pickText(reason), slug }];
    });
}

/** The emergency number and when to call it. Shows nothing if the number is unknown. */
export function EmergencyRow({ isPregnant = false }: { isPregnant?: boolean }) {
  const { emergency: number } = useCrisisLines();
  return number ? (
    <Thing
      icon="call-outline"
      title={t('therapy.blocked.number', { number })}
      note={t(isPregnant ? 'therapy.blocked.numberWhyPregnant' : 'therapy.blocked.numberWhy')}
      trailing={
        <RoundButton
          icon="call"
          label={t('therapy.blocked.call', { number })}
          onPress={() => void callNumber(number)}
        />
      }
    />
  ) : null;
}

const isExpecting = ({ history }: TherapyAssessment) => history.includes('pregnant');

/** Who has to see the user, and how soon. */
function titleOf({ told, screening }: Blocked): TextKey {
  // The level is checked before the urgency, so an emergency keeps its title whether or not the
  // user is pregnant. Pregnancy changes the title just for 'today'.
  if (screening.level === 'emergency') return 'therapy.blocked.emergency';
  if (screening.urgency !== 'today') return 'therapy.blocked.title';
  return isExpecting(told) ? 'therapy.blocked.todayPregnant' : 'therapy.blocked.today';
}

/** Why a region gets no exercises here, though nothing alarming was told. */
function whySpared(told: TherapyAssessment, region: string | undefined): TextKey {
  // Pregnancy counts for the lumbar region alone: a pregnant user whose thoracic region is spared
  // gets the text about thin bones. Regions outside these two, or none, get the one about a
  // prosthesis.
  if (region === 'lumbar' && isExpecting(told)) return 'therapy.blocked.pregnant';
  return region === 'lumbar' || region === 'thoracic'
    ? 'therapy.blocked.thinBones'
    : 'therapy.blocked.prosthesis';
}

/** Shown instead of exercises if there are warning signs. It marks them on the body and says who can help. */
export function Stop({ blocked, onClose }: { blocked: Blocked; onClose: () => void }) {
  const { told, screening, isRestricted = false } = blocked;
  const { hill } = useAccentColours();
  const { width, gutter } = useFrame();
  const { gender, program } = useTherapy();
  const { emergency: number } = useCrisisLines();
  const isEmergency = screening.level === 'emergency';
  const isToday = screening.urgency === 'today';
  const isPregnant = isExpecting(told);
  // The first muscle alone decides the side and the highlight; it is undefined if none was told.
  const muscle = told.muscles[0];
  const isOn = (side: Side) => bodyOutline(gender, side).parts.some(({ slug }) => slug === muscle);
  // Chest pain forces the front view. Otherwise the back wins if the muscle is drawn there, even
  // if it is also on the front.
  const side: Side = screening.blockedBy.includes('chest_pain') || !isOn('back') ? 'front' : 'back';
  // The muscle is marked as severe even if it only hurts a little, because of the warning sign.
  const lit: Record<string, number> = muscle ? { [muscle]: Math.max(SEVERE, told.severity ?? 0) } : {};
  // Comes after the muscle was set, so it is added to it, or replaces its value if the chest was
  // the muscle told.
  if (screening.blockedBy.includes('chest_pain')) lit.chest = 8;

  // The width inside the card. A screen of 390 with a gutter of 16 and a padding of 20 would leave
  // 390 - 72 = 318.
  const room = width - 2 * (gutter + spacing.cardPad);
  const size = bodySize(gender, SCALE);
  // Puts the middle of the body 54 from the right edge. With a room of 318 and a body 100 wide,
  // left is 214 and the middle 264.
  const left = room - 54 - size.width / 2;
  const isLumbar = muscle !== undefined && SLUG_TO_REGION[muscle] === 'lumbar';
  // The height of title and line together. 150 stands in until onLayout reports the real one,
  // which then moves the reasons.
  const [words, setWords] = useState(150);
  let free = words + BELOW_WORDS;
  const signs = signsOf(blocked, muscle).map((sign) => {
    const place = sign.slug ? placeIn(gender, side, SCALE, sign.slug) : null;
    // A reason sits level with its place unless that space is taken; then it moves down, never up.
    // With words at 150, free starts at 174. A place at 100 lies at 128, so the reason goes to 174
    // and free becomes 214. A next place at 230 lies at 258 and is used as it is.
    const y = Math.max(free, place ? DOWN + place.y : 0);
    free = y + ROW;
    // The end of the line keeps the true place, so the line slants when the text had to move down.
    return { ...sign, y, to: place && { x: left + place.x, y: DOWN + place.y } };
  });
  const isPaused = program?.status === 'paused';
  // Nothing alarming was told, so the title must not sound like it.
  const spared = isRestricted
    ? regionsOf(told).find((region) => screening.restrictedRegions.includes(region))
    : undefined;
  // The line starts after an estimated text width: 10 letters give 14 + 84 = 98, and long texts
  // stop at 170. In an emergency with a known number the call button takes the white style and the
  // closing button steps back to secondary; without a number the closing button stays white. The
  // helpers are left out in an emergency, and the physiotherapist also when help is needed today
  // or the whole body must rest.
  return (
    <>
      <Hill>
        <View style={{ height: DOWN + size.height - 10 }}>
          <View style={[styles.body, { left, top: DOWN }]}>
            <BodyLight
              side={side}
              gender={gender}
              scale={SCALE}
              lit={lit}
              label={signs.map(({ text }) => text).join(', ')}
              runsDown={side === 'back' && isLumbar && screening.blockedBy.includes('radiating_pain')}
              fading={isEmergency}
              tones={{
                top: mix(hill, '#FFFFFF', 0.48),
                foot: mix(hill, '#FFFFFF', 0.28),
                gap: mix(hill, '#1E0804', 0.35),
              }}
            />
          </View>
          <View onLayout={({ nativeEvent }) => setWords(nativeEvent.layout.height)}>
            <Words as="displayMedium" role="heading" maxFontSizeMultiplier={1.1} style={styles.title}>
              {spared ? t('therapy.blocked.withDoctor', { region: regionWord(spared) }) : t(titleOf(blocked))}
            </Words>
            <Words maxFontSizeMultiplier={1.15} style={styles.line}>
              {t(isRestricted ? whySpared(told, spared) : 'therapy.blocked.line')}
            </Words>
          </View>
          {signs.map(({ text, y, to }) => (
            <View key={text} style={styles.untouched}>
              {to ? (
                <Svg width={room} height={DOWN + size.height} style={styles.lines} aria-hidden>
                  <Line
                    x1={Math.min(170, 14 + text.length * 8.4)}
                    y1={y}
                    x2={to.x - 6}
                    y2={to.y}
                    stroke="#FFFFFF"
                    strokeWidth={1.5}
                    strokeDasharray="0.1 5"
                    strokeLinecap="round"
                  />
                </Svg>
              ) : null}
              <Words as="h4" maxFontSizeMultiplier={1.1} style={[styles.sign, { top: y - 12 }]}>
                {text}
              </Words>
            </View>
          ))}
        </View>
        {isEmergency && number ? (
          <PrimaryButton
            tone="white"
            size="lg"
            fullWidth
            leadingIcon="call"
            title={t('therapy.blocked.call', { number })}
            onPress={() => void callNumber(number)}
          />
        ) : null}
        <PrimaryButton
          {...(isEmergency && number ? { variant: 'secondary' } : { tone: 'white' })}
          fullWidth
          title={t('therapy.blocked.understood')}
          onPress={onClose}
        />
      </Hill>
      {isEmergency ? null : (
        <>
          <Heading>{t('therapy.blocked.helpers')}</Heading>
          <Panel>
            <Thing
              icon="medkit-outline"
              title={t(isPregnant ? 'therapy.blocked.midwife' : 'therapy.blocked.doctor')}
              note={t(
                `therapy.blocked.${isToday ? 'doctorToday' : isRestricted ? 'nextVisit' : 'doctorWhy'}`,
              )}
            />
            {isToday || restsWhole(told) ? null : (
              <Thing
                icon="body-outline"
                title={t('therapy.blocked.physio')}
                note={t('therapy.blocked.physioWhy')}
              />
            )}
            <EmergencyRow isPregnant={isPregnant} />
          </Panel>
        </>
      )}
      {screening.referral && !isRestricted ? (
        <InColumn>
          <Words as="bodySmall" tone="secondary">
            {pickText(screening.referral)}
          </Words>
        </InColumn>
      ) : null}
      <Remark icon="pause-circle">
        {t(isPaused ? 'therapy.blocked.paused' : 'therapy.blocked.noExercises')}
      </Remark>
    </>
  );
}

/**
 * A sign is 24 high and placed 12 above its y, so at normal text size its middle meets the start
 * of the line. The layer holding text and line covers the top of the card and therefore lets
 * touches through.
 */
const styles = StyleSheet.create({
  body: { position: 'absolute' },
  lines: { position: 'absolute', left: 0, top: 0 },
  title: { maxWidth: 250 },
  line: { width: 200, marginTop: spacing.sm },
  sign: { position: 'absolute', left: 0, lineHeight: 24 },
  untouched: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
});
