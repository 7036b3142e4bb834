import { useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { CAPABILITIES } from '#/data/assistant/capabilities';
import { HUB_ROUTES, MODULE_TAXONOMY, type ModuleCategory } from '#/data/hub';
import { MODULES, moduleOf } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import { getLang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { worthDoing } from '#/rules/home/feed';
import { usageByModule } from '#/rules/home/moduleUse';
import { buildSpace, discoveryPick, usedModules } from '#/rules/home/space';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ArrangeSheet } from '#/ui/choices/ArrangeSheet';
import { Screen } from '#/ui/screen/Screen';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Thing } from '#/ui/surfaces/Thing';
import { Remark } from '#/ui/text/Remark';
import { useHasAI } from '#/ui/useHasAI';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';
import { outsideOf, useLocalWeather } from './outside';
import { useCanOffer } from './places';
import { nameOf, type Ridge, SectionsLand } from './SectionsLand';

/** The modules of a category. */
function CategorySheet({ category, onClose }: { category: ModuleCategory | null; onClose: () => void }) {
  const shown = useKept(category);
  const canOffer = useCanOffer();
  const go = (route: RouteName) => {
    onClose();
    open(route);
  };
  return (
    <BottomSheet visible={category !== null} onClose={onClose} title={shown ? pickText(shown) : ''}>
      {shown?.routes.filter(canOffer).map((route) => {
        const can = CAPABILITIES.find(({ id }) => id === route);
        return (
          <Thing
            key={route}
            icon={MODULES[route].icon}
            title={nameOf(route)}
            note={can?.[getLang()].hint}
            onPress={() => go(route)}
            style={styles.row}
          />
        );
      })}
    </BottomSheet>
  );
}

/** All modules: the user's favourites first, the rest by category. */
export function ModulesScreen() {
  const app = useApp();
  const { moduleOrder, setModuleOrder, hiddenModules, activateModule } = app;
  const { profile, activityLog, personalization } = app;
  const canOffer = useCanOffer();
  const isRead = useLoaded('moduleOrder', 'hiddenModules', 'profile', 'activityLog');
  const hasAI = useHasAI();
  const [isArranging, setArranging] = useState(false);
  const [category, setCategory] = useState<ModuleCategory | null>(null);
  const today = useToday();

  const there = HUB_ROUTES.filter(canOffer);
  const pins = moduleOrder.length ? moduleOrder : undefined;
  const hidden = [...hiddenModules, ...HUB_ROUTES.filter((route) => !there.includes(route))];
  const usage = usageByModule(activityLog);
  const space = buildSpace({ pins, wanted: personalization.pinnedSpace, hidden, profile, usage });
  const rest = there.filter((route) => !space.includes(route));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another one tomorrow
  const discovery = useMemo(() => {
    const known = CAPABILITIES.filter(({ route }) => HUB_ROUTES.includes(route) && rest.includes(route));
    return discoveryPick(known, usedModules(activityLog), today);
  }, [isRead, today]);
  const [visit] = useState(() => new Date());
  const outside = outsideOf(useLocalWeather(visit));
  const waiting = isRead ? worthDoing(app, { canOpen: (route) => routeVisible(route), outside }) : [];
  const [worth] = waiting;
  const used = usedModules(activityLog);
  const chosen: readonly string[] = pins ?? personalization.pinnedSpace ?? [];
  // New users only see the first section that they have chosen.
  const near = pins || used.size ? space : space.slice(0, 1);
  const ridges = MODULE_TAXONOMY.flatMap((one): Ridge[] => {
    const routes = one.routes.filter((route) => there.includes(route));
    const houses = near.filter((route) => routes.includes(route));
    if (!routes.length) return [];
    return [
      {
        category: one,
        houses: houses.map((route) => ({
          route,
          isLit: waiting.some((card) => card.route === route),
          isSuggested: !chosen.includes(route) && !used.has(MODULES[route].log) && near.length > 1,
        })),
        others: routes.filter((route) => !houses.includes(route)),
      },
    ];
  });

  return (
    <Screen
      title={t('sections.hub.title')}
      subtitle={isRead ? t('sections.hub.sum', { all: there.length, count: near.length }) : undefined}
      right={
        <RoundButton
          icon="options-outline"
          label={t('sections.hub.arrange')}
          onPress={() => setArranging(true)}
        />
      }
    >
      {isRead && (
        <>
          <SectionsLand ridges={ridges} onHouse={(route) => open(route)} onOpen={setCategory} />
          {worth && (
            <Remark icon={moduleOf(worth.route)?.icon} name={worth.title} onPress={() => open(worth.route)}>
              {worth.sub}
            </Remark>
          )}
          {hasAI && routeVisible('AIWizard') && (
            <Remark icon="color-wand" name={t('guides.title')} onPress={() => open('AIWizard')}>
              {t('guides.choose')}
            </Remark>
          )}
          {routeVisible('Processes') && (
            <Remark
              icon={MODULES.Processes.icon}
              name={nameOf('Processes')}
              onPress={() => open('Processes')}
            >
              {t('sections.hub.processes')}
            </Remark>
          )}
          {discovery && (
            <Remark
              icon="bulb-outline"
              name={discovery[getLang()].label}
              onPress={() => open(discovery.route)}
            >
              {discovery[getLang()].hint}
            </Remark>
          )}
        </>
      )}
      <CategorySheet category={category} onClose={() => setCategory(null)} />
      <ArrangeSheet
        visible={isArranging}
        onClose={() => setArranging(false)}
        title={t('sections.hub.space')}
        layout={[
          ...space.map((id) => ({ id, visible: true })),
          ...rest.map((id) => ({ id, visible: false })),
        ]}
        cardOf={(id) => ({ name: nameOf(id as RouteName), icon: MODULES[id as RouteName].icon })}
        onChange={(layout) => {
          const routes = layout.filter(({ visible }) => visible).map(({ id }) => id);
          for (const route of routes) if (hiddenModules.includes(route)) activateModule(route);
          // An empty list would stand for "never chosen", and bring all of them back.
          if (routes.length) setModuleOrder(() => routes);
        }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ row: { paddingHorizontal: 0 } });
