import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HOUR } from '#/core/days';
import { own } from '#/core/read';
import { partsOf, type Side } from '#/data/body/figure';
import {
  ACKNOWLEDGEMENTS,
  BEHIND_MUSCLE,
  DURATION_OPTIONS,
  HINT_LABELS,
  HISTORY,
  NEURO,
  NIGHT_PAIN,
  NO_CONTROL,
  type Option,
  SWELLING,
  SYMPTOMS,
  SYSTEMIC,
} from '#/data/therapy/questions';
import { BODY_REGIONS, REGION_NAMES, SLUG_TO_REGION } from '#/data/therapy/regions';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { Onset, TherapyAssessment } from '#/rules/therapy/record';
import { knownHistory } from '#/rules/therapy/screening';
import type { Duration, Hints, ParsedTherapyUtterance } from '#/rules/therapy/utterance';
import { useApp } from '#/state/app';
import { mix, withAlpha } from '#/theme/colour';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { ChoiceOption, MultiOption } from '#/ui/choices/choices';
import { PillChoice } from '#/ui/choices/PillChoice';
import { dropDraft, useDraft } from '#/ui/forms/useDraft';
import { QuestionPage } from '#/ui/questions/QuestionPage';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { BodyLight } from './BodyLight';
import { heatColor } from './heat';
import { SideChoice } from './SideChoice';
import { useTherapy } from './useTherapy';

const STEPS = ['zone', 'feel', 'time', 'pain', 'neuro', 'systemic', 'history', 'confirm'] as const;
type Step = (typeof STEPS)[number];

const MOST_MUSCLES = 2;

/** Answers that are already known: a tapped muscle, or what the user has described. */
export type Prefill = Partial<
  Pick<ParsedTherapyUtterance, 'muscles' | 'symptom' | 'duration' | 'severity'>
> & {
  hints?: Hints;
};

type Told = {
  muscles: string[];
  symptom: string | null;
  duration: Duration | null;
  severity: number | null;
  /** Null until it is answered: nobody gets exercises without having read the warning signs. */
  neuro: string[] | null;
  systemic: string[] | null;
  history: string[] | null;
  agreed: string[];
};

const begin = ({ muscles = [], symptom = null, duration = null, severity = null }: Prefill): Told => ({
  muscles: [...new Set(muscles)].filter((slug) => own(SLUG_TO_REGION, slug)).slice(0, MOST_MUSCLES),
  symptom,
  duration,
  severity,
  neuro: null,
  systemic: null,
  history: null,
  agreed: [],
});

const ONSETS: Record<Duration, Onset> = {
  acute: 'acute',
  acute2: 'acute',
  subacute: 'subacute',
  chronic: 'chronic',
};

/** Removes special options such as "none" from a list of answers. */
const without = (list: readonly string[], row: Option) => list.filter((key) => key !== row.key);

function assessmentOf(told: Told): TherapyAssessment {
  const { neuro, systemic, history } = {
    neuro: told.neuro ?? [],
    systemic: told.systemic ?? [],
    history: told.history ?? [],
  };
  const regions = [...new Set(told.muscles.map((slug) => SLUG_TO_REGION[slug]!))];
  const hasNoControl = neuro.includes(NO_CONTROL.key);
  const isSwollen = history.includes(SWELLING.key);
  return {
    region: regions[0] ?? null,
    regions,
    muscles: told.muscles,
    symptom: told.symptom,
    onset: told.duration && ONSETS[told.duration],
    severity: told.severity,
    neuro: without(neuro, NO_CONTROL),
    systemic: without(systemic, NIGHT_PAIN),
    history: without(history, SWELLING),
    nightPain: systemic.includes(NIGHT_PAIN.key),
    swelling: isSwollen,
    swellingWeeks: isSwollen ? 2 : 0,
    incontinence: hasNoControl,
    bilateralPain: hasNoControl,
  };
}

const toggled = (list: readonly string[], key: string) =>
  list.includes(key) ? list.filter((one) => one !== key) : [...list, key];

/** At most two muscles can be selected. A third one starts a new selection. */
const withMuscle = (muscles: readonly string[], slug: string) =>
  muscles.includes(slug) || muscles.length < MOST_MUSCLES ? toggled(muscles, slug) : [slug];

const isAnswered = (step: Step, told: Told): boolean => {
  if (step === 'zone') return told.muscles.length > 0;
  if (step === 'feel') return told.symptom !== null;
  if (step === 'time') return told.duration !== null;
  if (step === 'pain') return told.severity !== null;
  if (step === 'confirm') return told.agreed.length === ACKNOWLEDGEMENTS.length;
  return told[step] !== null;
};

function Zone({ told, onMuscle }: { told: Told; onMuscle: (slug: string) => void }) {
  const colors = useColors();
  const { hill } = useAccentColours();
  const { gender } = useTherapy();
  const [side, setSide] = useState<Side>('front');
  const lit = Object.fromEntries(told.muscles.map((slug) => [slug, told.severity ?? 5]));
  const chosen = BODY_REGIONS.filter((region) =>
    told.muscles.some((slug) => SLUG_TO_REGION[slug] === region),
  );
  const toggleRegion = (region: string) => {
    const own = told.muscles.find((slug) => SLUG_TO_REGION[slug] === region);
    const first = Object.keys(SLUG_TO_REGION).find((slug) => SLUG_TO_REGION[slug] === region)!;
    if (!own && !partsOf(side).includes(first)) setSide(side === 'front' ? 'back' : 'front');
    onMuscle(own ?? first);
  };
  return (
    <View style={styles.zone}>
      <View style={styles.sides}>
        <SideChoice value={side} onChange={setSide} />
      </View>
      <BodyLight
        side={side}
        gender={gender}
        scale={0.27}
        lit={lit}
        onMuscle={onMuscle}
        label={t('therapy.tapMuscle')}
        tones={{
          top: mix(colors.surface, hill, 0.3),
          foot: mix(colors.surface, hill, 0.42),
          gap: mix(colors.surface, hill, colors.isDark ? 0.1 : 0.62),
        }}
      />
      <Words as="bodySmall" tone="secondary" center>
        {t('therapy.tapMuscle')}
      </Words>
      <PillChoice
        label={t('therapy.assess.zone')}
        options={BODY_REGIONS.map((region) => ({
          key: region as string,
          label: pickText(REGION_NAMES[region]),
        }))}
        value={chosen as string[]}
        onChange={toggleRegion}
      />
    </View>
  );
}

function Scale({ value, onChange }: { value: number | null; onChange: (value: number) => void }) {
  const colors = useColors();
  return (
    <View role="radiogroup" aria-label={t('therapy.assess.pain')} style={styles.scale}>
      {Array.from({ length: 11 }, (_, severity) => {
        const isChosen = severity === value;
        const heat = heatColor(severity);
        return (
          <ScalePressable
            key={severity}
            role="radio"
            aria-checked={isChosen}
            accessibilityLabel={`${severity}/10`}
            haptic={8}
            onPress={() => onChange(severity)}
            style={[
              styles.cell,
              { backgroundColor: isChosen ? withAlpha(heat, 0.22) : colors.surface },
              { borderColor: isChosen ? heat : colors.border },
            ]}
          >
            <Words as={isChosen ? 'numeric' : 'h3'}>{String(severity)}</Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

/** Warning signs to tick. "None" removes all ticks. */
function Signs({
  options,
  chosen,
  heard,
  onChange,
}: {
  options: readonly Option[];
  chosen: readonly string[] | null;
  /** Signs that the user has mentioned before. They are named above the list, but not ticked. */
  heard: readonly string[];
  onChange: (chosen: string[] | null) => void;
}) {
  const { warningInk } = useColors();
  const labels = heard.flatMap((key) => own(HINT_LABELS, key) ?? []).map(pickText);
  /** Without its last tick the question is open again. Only "none" means none. */
  const toggle = (key: string) => {
    const signs = toggled(chosen ?? [], key);
    onChange(signs.length ? signs : null);
  };
  return (
    <>
      {labels.length ? (
        <Panel plain>
          <Inset style={styles.hint}>
            <Icon name="alert-circle" size={20} color={warningInk} />
            <Words style={styles.grow}>{t('therapy.assess.hint', { list: labels.join(', ') })}</Words>
          </Inset>
        </Panel>
      ) : null}
      <MultiOption
        label={t('therapy.assess.none')}
        icon="checkmark-done-outline"
        selected={chosen?.length === 0}
        onPress={() => onChange([])}
      />
      {options.map((option) => (
        <MultiOption
          key={option.key}
          label={pickText(option)}
          selected={chosen?.includes(option.key) ?? false}
          onPress={() => toggle(option.key)}
        />
      ))}
    </>
  );
}

/**
 * Eight questions before any exercise: where, how, how long and how much it hurts, and whether exercises would be
 * unsafe.
 */
export function Assessment({
  prefill = {},
  onDone,
  onCancel,
}: {
  prefill?: Prefill;
  onDone: (assessment: TherapyAssessment) => void;
  onCancel: () => void;
}) {
  const { muscles, hints: heard } = prefill;
  const isTold = Boolean(heard && muscles);
  const [begun] = useState(() => ({ ...begin(prefill), hints: heard, at: 0 }));
  // An hour later it may hurt in another way, and another muscle has answers of its own.
  const {
    draft: { at, hints, ...answers },
    change,
    clear,
  } = useDraft(begun, isTold ? 'therapy' : heard ? undefined : ['therapy', ...(muscles ?? [])].join(' '), {
    keptFor: HOUR,
  });
  // What was told by voice isn't told again after a call. It replaces the answers of before.
  useEffect(() => {
    if (!isTold) return;
    dropDraft('therapy');
    change(begun);
  }, [isTold, begun, change]);
  const setAt = (page: number) => change({ at: page });
  const { limits } = useApp();
  const regions = answers.muscles.flatMap((slug) => own(SLUG_TO_REGION, slug) ?? []);
  const known = knownHistory(limits, regions);
  // What was told elsewhere is ticked until this question is answered.
  const told = answers.history || !known.length ? answers : { ...answers, history: known };
  const set = (told: Partial<Told>) => change(told);
  const step = STEPS[at]!;
  const isLast = at === STEPS.length - 1;
  const helps: Partial<Record<Step, string>> = {
    pain: t('therapy.assess.painHelp'),
    neuro: t('therapy.assess.neuroHelp'),
    history: t('therapy.assess.historyHelp'),
  };
  const behind = told.muscles.flatMap((slug) => own(BEHIND_MUSCLE, slug) ?? []);
  const pages: Record<Step, () => React.ReactNode> = {
    zone: () => (
      <Zone
        told={told}
        onMuscle={(slug) => own(SLUG_TO_REGION, slug) && set({ muscles: withMuscle(told.muscles, slug) })}
      />
    ),
    feel: () =>
      SYMPTOMS.map((option) => (
        <ChoiceOption
          key={option.key}
          icon={option.icon}
          label={pickText(option)}
          selected={option.key === told.symptom}
          onPress={() => set({ symptom: option.key })}
        />
      )),
    time: () =>
      DURATION_OPTIONS.map((option) => (
        <ChoiceOption
          key={option.key}
          label={pickText(option)}
          selected={option.key === told.duration}
          onPress={() => set({ duration: option.key })}
        />
      )),
    pain: () => <Scale value={told.severity} onChange={(severity) => set({ severity })} />,
    neuro: () => (
      <Signs
        options={[...NEURO, NO_CONTROL]}
        chosen={told.neuro}
        heard={hints?.neuro ?? []}
        onChange={(neuro) => set({ neuro })}
      />
    ),
    systemic: () => (
      <Signs
        options={[...SYSTEMIC, NIGHT_PAIN]}
        chosen={told.systemic}
        heard={[...new Set([...(hints?.systemic ?? []), ...behind])]}
        onChange={(systemic) => set({ systemic })}
      />
    ),
    history: () => (
      <Signs
        options={[...HISTORY, SWELLING]}
        chosen={told.history}
        heard={hints?.history ?? []}
        // Whoever takes away the only tick, and it was the app's, has answered as well.
        onChange={(history) => set({ history: history ?? (known.length ? [] : null) })}
      />
    ),
    confirm: () => (
      <>
        <Words tone="secondary" style={styles.notice}>
          {t('therapy.assess.notice', { brand: t('brand.name') })}
        </Words>
        {ACKNOWLEDGEMENTS.map((option) => (
          <MultiOption
            key={option.key}
            label={pickText(option)}
            selected={told.agreed.includes(option.key)}
            onPress={() => set({ agreed: toggled(told.agreed, option.key) })}
          />
        ))}
      </>
    ),
  };
  const isHeard =
    heard !== undefined &&
    at === 0 &&
    [prefill.muscles?.length, prefill.symptom, prefill.duration, typeof prefill.severity === 'number'].some(
      Boolean,
    );
  return (
    <QuestionPage
      at={at}
      count={STEPS.length}
      isContinued
      onBack={() => (at > 0 ? setAt(at - 1) : onCancel())}
      title={isHeard ? t('therapy.assess.prefilled') : undefined}
      question={t(`therapy.assess.${step}`)}
      help={helps[step]}
      next={{
        title: isLast ? t('therapy.assess.build') : t('common.next'),
        trailingIcon: isLast ? 'checkmark-circle' : undefined,
        disabled: !isAnswered(step, told),
        onPress: () => {
          if (!isLast) return setAt(at + 1);
          clear();
          onDone(assessmentOf(told));
        },
      }}
    >
      {pages[step]()}
    </QuestionPage>
  );
}

const styles = StyleSheet.create({
  sides: { width: 216 },
  zone: { alignItems: 'center', gap: spacing.md },
  scale: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, paddingHorizontal: spacing.cardPad },
  cell: {
    flexBasis: 46,
    flexGrow: 1,
    maxWidth: 56,
    height: 56,
    borderWidth: 1.5,
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
  hint: { flexDirection: 'row', gap: spacing.md, alignItems: 'center' },
  grow: { flex: 1 },
  notice: { paddingHorizontal: spacing.cardPad, marginBottom: spacing.sm },
});
