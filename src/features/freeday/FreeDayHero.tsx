import { parseDay } from '#/core/days';
import { t, weekdays } from '#/i18n/t';
import type { FreeBlock } from '#/rules/freeday/freeTime';
import { AccentOverride } from '#/ui/accent';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { AMBER, iconOfIdea } from './looks';

const nameOf = (day: string) => weekdays('long')[parseDay(day)!.getDay()]!;

/** "Estás libre sábado–domingo". From a week on, the names of its first and last day say nothing. */
export function blockLabel(block: FreeBlock | null): string {
  if (!block) return '';
  if (block.days >= 7) return t('freeDay.hero.always');
  const [first, last] = [nameOf(block.startISO), nameOf(block.endISO)];
  return block.days === 1 ? t('freeDay.hero.day', { day: first }) : t('freeDay.hero.days', { first, last });
}

export const freeTitle = (todayFree: boolean, block: FreeBlock | null): string =>
  todayFree ? t('freeDay.hero.today') : blockLabel(block);

/** The next free days with ideas for them. A tap on an idea makes a plan. */
export function FreeDayHero({
  todayFree,
  block,
  ideas,
  onOpenPlan,
  onOpenAll,
}: {
  todayFree: boolean;
  block: FreeBlock | null;
  ideas: readonly string[];
  onOpenPlan: (idea: string) => void;
  onOpenAll: () => void;
}) {
  return (
    <AccentOverride accent={AMBER}>
      <Heading icon="sunny" right={t('freeDay.options.more')} onPress={onOpenAll}>
        {freeTitle(todayFree, block)}
      </Heading>
      <Panel>
        {ideas.map((idea) => (
          <Thing
            key={idea}
            icon={iconOfIdea(idea)}
            title={idea}
            label={t('freeDay.hero.open', { idea })}
            onPress={() => onOpenPlan(idea)}
          />
        ))}
      </Panel>
    </AccentOverride>
  );
}
