import { ScrollView, StyleSheet } from 'react-native';
import { isRecord, listOr, readText } from '#/core/read';
import { moduleOf } from '#/data/modules';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type HomeShortcut, shortcutsFromInterests } from '#/rules/profile/interests';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { ChoiceChip } from '#/ui/choices/choices';
import { useFrame } from '#/ui/screen/frame';

type Stored = Partial<HomeShortcut> & { children?: unknown };

/** The places that shortcuts lead to; a group lends its own. */
const routesOf = (shortcuts: unknown): string[] =>
  listOr<Stored>(shortcuts)
    .filter(isRecord)
    .flatMap(({ route, children }) => [...(readText(route) ? [String(route)] : []), ...routesOf(children)]);

/** The parts of life that matter to the user, one tap away: those they arranged, or those they named. */
export function Shortcuts() {
  const { gutter } = useFrame();
  const { profile, miplanIntake, personalization, activatedModules: _ } = useApp();
  const { homeShortcuts } = personalization;
  const routes = routesOf(
    Array.isArray(homeShortcuts) ? homeShortcuts : shortcutsFromInterests(profile, miplanIntake),
  );
  const places = [...new Set(routes)].filter(routeVisible).flatMap((route) => {
    const place = moduleOf(route);
    return place ? [{ ...place, route }] : [];
  });
  if (!places.length) return null;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      role="group"
      aria-label={t('today.quick.title')}
      style={{ marginHorizontal: -gutter }}
      contentContainerStyle={[styles.row, { paddingHorizontal: gutter }]}
    >
      {places.map((place) => (
        <ChoiceChip
          key={place.route}
          quick
          label={pickText(place)}
          icon={place.icon}
          accent={SECTION_ACCENTS[place.section].light}
          onPress={() => open(place.route)}
        />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ row: { gap: spacing.sm } });
