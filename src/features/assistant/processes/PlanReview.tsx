import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { moduleByLog } from '#/data/modules';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import type { DeedResult, ToolAction } from '#/rules/assistant/record';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import type { ProcessBlueprint, ProcessPlan } from '#/services/processes/blueprint';
import { showToast } from '#/services/toast';
import { doAgreed, useExecutor } from '#/state/deeds';
import { running } from '#/state/running';
import { SECTION_ACCENTS } from '#/theme/accents';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useBackHandler } from '#/ui/screen/backHandler';
import { Foot, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { type Step, Steps } from '#/ui/time/Steps';

/** The road that goes on through the page as the path of the plan. */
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

/** The plan before it is real: each large tick is something the app would do, and nothing happens before the yes. */
export function PlanReview({ blueprint, plan, answers, onClose }: Props) {
  const executor = useExecutor();
  const { mode } = useTheme();
  const { once } = useOnce();
  const [off, setOff] = useState<number[]>([]);
  const [results, setResults] = useState<Record<number, DeedResult> | null>(null);
  const [isOver, setOver] = useState(false);
  useBackHandler(onClose);

  const path = plan.path.filter((step) => !('deed' in step) || executor?.can(step.deed.toolId));
  const chosen = path.flatMap((step, at) =>
    'deed' in step && !off.includes(at) ? [{ at, ...step.deed }] : [],
  );
  const modules = new Map(executor?.offered().map(({ id, module }) => [id, moduleByLog(module)]));

  const toggle = (at: number) =>
    setOff((known) => (known.includes(at) ? known.filter((one) => one !== at) : [...known, at]));

  const confirm = () =>
    once(async () => {
      setResults({});
      // In the words of before: afterwards "the next one" is another.
      const actions: ToolAction[] = chosen.map(({ toolId, params }) => ({
        ...{ toolId, params, label: executor!.summarize(toolId, params) },
      }));
      const all = await doAgreed(running.state, actions, (result, at) =>
        setResults((known) => ({ ...known, [chosen[at]!.at]: result })),
      );
      const applied = all.filter(({ ok }) => ok).length;
      running.state.addProcessRun({
        ...{ blueprintId: blueprint.id, title: plan.title, answers, actions, results: all },
        ...{ appliedCount: applied, totalCount: all.length },
        plan: {
          ...{ title: plan.title, summary: plan.summary },
          steps: plan.path.flatMap((step) => ('deed' in step ? [] : step)),
        },
      });
      setOver(true);
      if (applied < all.length)
        showToast({ tone: 'error', message: t('process.someFailed', { count: all.length - applied }) });
    });

  const steps = path.map((step, at): Step => {
    const key = String(at);
    if (!('deed' in step))
      return { key, title: step.title, note: step.detail, right: step.when && formatDate(step.when) };
    const { toolId, params } = step.deed;
    const module = modules.get(toolId);
    const result = results?.[at];
    const caution = results ? '' : executor!.caution(toolId, params);
    return {
      ...{ key, title: executor!.summarize(toolId, params), warns: Boolean(caution) },
      note:
        result && !result.ok
          ? t('process.failed')
          : caution || t('process.in', { place: module ? nameOf(module) : '' }),
      done: results ? result?.ok === true : !off.includes(at),
      color: module ? SECTION_ACCENTS[module.section][mode] : undefined,
      onTick: () => !results && toggle(at),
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
        <Words as="h1"> </Words>
      </Hill>
      {executor ? <Steps steps={steps} dotted={!isOver} /> : null}
    </Screen>
  );
}

const nameOf = ({ es, en }: { es: string; en: string }) => pick(es, en);

const styles = StyleSheet.create({
  /** It comes over the crest. */
  road: { position: 'absolute', left: 0, right: 0, top: -20, bottom: 0 },
});
