import { t } from '#/i18n/t';
import { hasAI } from '#/services/ai/hasAI';
import { AccentOverride } from '#/ui/accent';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { AMBER, iconOfIdea } from './looks';

/** All ideas for the free days, a button for more of them, and the interests from which they are chosen. */
export function FreeDayOptionsSheet({
  visible,
  title,
  ideas,
  state,
  problem,
  onPickIdea,
  onAskAI,
  onOpenInterests,
  onGetaway,
  onClose,
}: {
  visible: boolean;
  title: string;
  ideas: readonly string[];
  state: 'idle' | 'busy' | 'failed';
  /** Why it has failed, if the AI has said so. */
  problem: string;
  onPickIdea: (idea: string) => void;
  onAskAI: () => void;
  onOpenInterests: () => void;
  /** Only given if there are enough free days in a row for a trip. */
  onGetaway?: () => void;
  onClose: () => void;
}) {
  return (
    <PageSheet visible={visible} onClose={onClose} title={title || t('freeDay.options.title')}>
      <AccentOverride accent={AMBER}>
        <Panel>
          {ideas.map((idea) => (
            <Thing
              key={idea}
              icon={iconOfIdea(idea)}
              title={idea}
              label={t('freeDay.options.pick', { idea })}
              onPress={() => onPickIdea(idea)}
            />
          ))}
        </Panel>
        {hasAI() ? (
          <Dashed label={t('freeDay.options.ai')} onPress={state === 'busy' ? undefined : onAskAI}>
            <Words as="h4">{t(`freeDay.options.${state}`)}</Words>
            {state === 'failed' && problem ? <Words center>{problem}</Words> : null}
          </Dashed>
        ) : null}
        <Panel plain>
          {onGetaway ? (
            <Thing
              icon="airplane-outline"
              title={t('freeDay.options.getaway')}
              label={t('freeDay.options.getawayA11y')}
              onPress={onGetaway}
            />
          ) : null}
          <Thing
            icon="options-outline"
            title={t('freeDay.options.interests')}
            note={t('freeDay.options.interestsWhy')}
            onPress={onOpenInterests}
          />
        </Panel>
      </AccentOverride>
    </PageSheet>
  );
}
