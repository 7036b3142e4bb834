import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { moduleByLog } from '#/data/modules';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import type { DeedResult, ToolAction } from '#/rules/assistant/record';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import type { ProcessBlueprint, ProcessPlan } from '#/services/processes/blueprint';
import { showToast } from '#/services/toast';
import { useAppNow } from '#/state/app';
import { doAgreed, useExecutor } from '#/state/deeds';
import { offerUndo } from '#/state/undo';
import { SECTION_ACCENTS } from '#/theme/accents';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useBackHandler } from '#/ui/screen/backHandler';
import { Foot, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { type Step, Steps } from '#/ui/time/Steps';

/** The outline of the path drawn through the page. */
const ROAD =
  'M306 0C306 22 312 32 326 46C348 68 332 92 286 104C196 126 84 122 27 152L97 166C150 138 238 136 296 122C356 107 366 74 342 46C324 25 314 20 313 0Z';

const Road = () => (
  <Svg style={styles.road} viewBox="0 0 412 166" preserveAspectRatio="none" pointerEvents="none" aria-hidden>
    <Path d={ROAD} fill="#FFFFFF" fillOpacity={0.16} />
  </Svg>
);

type Props = {
  blueprint: ProcessBlueprint;
  plan: ProcessPlan;
  answers: QuestionnaireAnswers;
  onClose: () => void;
};

/** The plan before it is carried out. The user ticks the steps to do and confirms them. */
export function PlanReview({ blueprint, plan, answers, onClose }: Props) {
  const app = useAppNow();
  const executor = useExecutor();
  const { mode } = useTheme();
  const { once } = useOnce();
  /** The steps that the user has ticked or unticked, by their position. */
  const [picked, setPicked] = useState<Record<number, boolean>>({});
  const [results, setResults] = useState<Record<number, DeedResult> | null>(null);
  const [isOver, setOver] = useState(false);
  useBackHandler(onClose);

  // Computed once, because the descriptions would change after the steps are carried out: "the next appointment" would
  // be another one.
  const path = useMemo(() => {
    const modules = new Map(executor?.offered().map(({ id, module }) => [id, moduleByLog(module)]));
    return plan.path.flatMap((step) => {
      if (!('deed' in step)) return step;
      const { toolId, params } = step.deed;
      if (!executor?.can(toolId)) return [];
      return {
        deed: {
          toolId,
          params: executor.exactly(toolId, params),
          label: executor.summarize(toolId, params),
        },
        caution: executor.caution(toolId, params),
        isPossible: executor.can(toolId, params),
        module: modules.get(toolId),
      };
    });
  }, [executor, plan]);
  // A step that isn't possible yet is only done if the user ticks it. An earlier step may make it possible.
  const isPicked = (at: number, isPossible: boolean) => picked[at] ?? isPossible;
  const chosen = path.flatMap((step, at) =>
    'deed' in step && isPicked(at, step.isPossible) ? [{ at, ...step.deed }] : [],
  );

  const confirm = () =>
    once(async () => {
      setResults({});
      const actions: ToolAction[] = chosen.map(({ at: _, ...deed }) => deed);
      const { results: all, undo } = await doAgreed(app, actions, (result, at) =>
        setResults((known) => ({ ...known, [chosen[at]!.at]: result })),
      );
      const applied = all.filter(({ ok }) => ok).length;
      const closeFile = app.undoable(() =>
        app.addProcessRun({
          blueprintId: blueprint.id,
          title: plan.title,
          answers,
          actions,
          results: all,
          appliedCount: applied,
          totalCount: all.length,
          plan: {
            title: plan.title,
            summary: plan.summary,
            steps: plan.path.flatMap((step) => ('deed' in step ? [] : step)),
          },
        }),
      );
      setOver(true);
      const failed = all.length - applied;
      const note = failed
        ? { tone: 'error' as const, message: t('process.someFailed', { count: failed }) }
        : { tone: 'success' as const, message: t('process.done.body', { count: applied }) };
      if (!applied) return showToast(note);
      offerUndo(note, () => {
        closeFile();
        undo();
        setResults(null);
        setOver(false);
      });
    });

  const steps = path.map((step, at): Step => {
    const key = String(at);
    if (!('deed' in step))
      return { key, title: step.title, note: step.detail, right: step.when && formatDate(step.when) };
    const { deed, caution, isPossible, module } = step;
    const result = results?.[at];
    const isOn = isPicked(at, isPossible);
    return {
      key,
      title: deed.label,
      warns: !results && isPossible && Boolean(caution),
      note:
        result && !result.ok
          ? t('process.failed')
          : (!results && caution) || t('process.in', { place: module ? pickText(module) : '' }),
      done: results ? result?.ok === true : isOn,
      color: module ? SECTION_ACCENTS[module.section][mode] : undefined,
      onTick: () => !results && setPicked((known) => ({ ...known, [at]: !isOn })),
    };
  });

  return (
    <Screen
      title={t('process.review.title')}
      onBack={onClose}
      footer={
        <Foot>
          {isOver || !chosen.length ? (
            <PrimaryButton title={t('process.done.back')} onPress={onClose} />
          ) : (
            <PrimaryButton
              title={t('kit.confirm', { count: chosen.length })}
              loading={results !== null}
              disabled={!executor}
              onPress={confirm}
            />
          )}
          {results ? null : <PrimaryButton variant="ghost" title={t('sections.notNow')} onPress={onClose} />}
        </Foot>
      }
    >
      <Hill>
        <Road />
        <Words as="displayMedium">{plan.title}</Words>
        <Words>
          {isOver
            ? t('process.done.body', { count: Object.values(results ?? {}).filter(({ ok }) => ok).length })
            : plan.summary}
        </Words>
        <View style={styles.air} />
      </Hill>
      {executor ? <Steps steps={steps} dotted={!isOver} /> : null}
    </Screen>
  );
}

const styles = StyleSheet.create({
  air: { height: 40 },
  /** Begins slightly above the page, at the edge of the hill. */
  road: { position: 'absolute', left: 0, right: 0, top: -20, bottom: 0 },
});
