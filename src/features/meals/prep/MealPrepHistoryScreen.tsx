import { View } from 'react-native';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { ListScreen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { useColors } from '#/ui/theme';
import { PrepRow } from './PrepRow';

/** All cooking sessions, the newest first. */
export function MealPrepHistoryScreen() {
  const { mealPrep } = useApp();
  const isRead = useLoaded('mealPrep');
  const { modules } = useColors();
  const preps = [...mealPrep].sort((a, b) => (b.createdAt ?? '').localeCompare(a.createdAt ?? ''));
  return (
    <ListScreen
      section="miplan"
      accent={modules.meals.from}
      title={t('mealPrep.history.title')}
      subtitle={preps.length ? String(preps.length) : ''}
      gap={8}
      data={preps}
      keyExtractor={({ id }) => id!}
      renderItem={({ item }) => (
        <Panel lying={item.done}>
          <PrepRow prep={item} />
        </Panel>
      )}
      above={
        isRead && !preps.length ? (
          <View>
            <EmptyState
              icon="fast-food"
              title={t('mealPrep.history.empty')}
              description={t('mealPrep.history.emptyText')}
              action={{ label: t('mealPrep.title'), onPress: () => navigate('MealPrep') }}
            />
          </View>
        ) : null
      }
    />
  );
}
