import { useMemo } from 'react';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { DoneList } from '#/ui/lists/DoneList';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { useColors } from '#/ui/theme';
import { PrepRow } from './PrepRow';

/** All cooking sessions, the newest first. Those that are cooked lie below the others. */
export function MealPrepHistoryScreen() {
  const { mealPrep } = useApp();
  const isRead = useLoaded('mealPrep');
  const { modules } = useColors();
  const preps = useMemo(
    () => [...mealPrep].sort((a, b) => (b.createdAt ?? '').localeCompare(a.createdAt ?? '')),
    [mealPrep],
  );
  const [open, done] = [preps.filter((prep) => !prep.done), preps.filter((prep) => prep.done)];
  const dishes = preps.reduce((sum, prep) => sum + prep.dishes.length, 0);
  return (
    <Screen
      section="miplan"
      accent={modules.meals.from}
      title={t('mealPrep.history.title')}
      subtitle={
        preps.length
          ? facts(
              t('mealPrep.history.sum', { count: preps.length }),
              dishes > 0 && t('mealPrep.history.dishes', { count: dishes }),
            )
          : ''
      }
    >
      {isRead && !preps.length ? (
        <EmptyState
          icon="fast-food"
          title={t('mealPrep.history.empty')}
          description={t('mealPrep.history.emptyText')}
          action={{ label: t('mealPrep.title'), onPress: () => navigate('MealPrep') }}
        />
      ) : null}
      {open.length > 0 ? (
        <Panel>
          {open.map((prep) => (
            <PrepRow key={prep.id} prep={prep} />
          ))}
        </Panel>
      ) : null}
      <DoneList items={done} lookOf={() => ({ icon: 'fast-food' })} row={(prep) => <PrepRow prep={prep} />} />
    </Screen>
  );
}
