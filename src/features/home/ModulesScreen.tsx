import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CAPABILITIES } from '#/data/assistant/capabilities';
import { HUB_ROUTES, MODULE_TAXONOMY, type ModuleCategory } from '#/data/hub';
import { MODULES } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import { getLang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { worthDoing } from '#/rules/home/feed';
import { buildSpace, discoveryPick, usedModules } from '#/rules/home/space';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { onHill, radius, spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable, Tappable } from '#/ui/buttons/ScalePressable';
import { ArrangeSheet } from '#/ui/choices/ArrangeSheet';
import { Screen } from '#/ui/screen/Screen';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Lands } from '#/ui/surfaces/SoftLand';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';

type Worth = ReturnType<typeof worthDoing>[number];

const nameOf = (route: RouteName) => pickText(MODULES[route]);

/** The modules that the user wants at hand, on the hill. */
function Space({ routes, worth }: { routes: readonly RouteName[]; worth?: Worth }) {
  return (
    <Hill>
      {worth ? (
        <Tappable
          accessibilityLabel={[worth.title, worth.sub].filter(Boolean).join('. ')}
          onPress={() => open(worth.route)}
        >
          <Words as="displayMedium">{worth.title}</Words>
          {worth.sub ? <Words>{worth.sub}</Words> : null}
        </Tappable>
      ) : (
        <Words as="displayMedium" role="heading" aria-level={2}>
          {t('sections.hub.space')}
        </Words>
      )}
      <View style={styles.grid}>
        {routes.map((route) => (
          <ScalePressable
            key={route}
            accessibilityLabel={nameOf(route)}
            haptic={10}
            onPress={() => open(route)}
            style={styles.tile}
          >
            <Icon name={MODULES[route].icon} size={20} color="#FFFFFF" />
            <Words as="h4" style={styles.grow}>
              {nameOf(route)}
            </Words>
          </ScalePressable>
        ))}
      </View>
    </Hill>
  );
}

/** The modules of a category. */
function CategorySheet({ category, onClose }: { category: ModuleCategory | null; onClose: () => void }) {
  const shown = useKept(category);
  const go = (route: RouteName) => {
    onClose();
    open(route);
  };
  return (
    <BottomSheet visible={category !== null} onClose={onClose} title={shown ? pickText(shown) : ''}>
      {shown?.routes
        .filter((route) => routeVisible(route))
        .map((route) => {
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

/** All modules: those that the user wants at hand, and the rest by category. */
export function ModulesScreen() {
  const app = useApp();
  const { moduleOrder, setModuleOrder, hiddenModules, profile, activityLog, personalization } = app;
  // Read only to draw again when a module is activated: that changes what is offered.
  app.activatedModules;
  const isRead = useLoaded('moduleOrder', 'hiddenModules', 'profile', 'activityLog');
  const { colors } = useTheme();
  const [isArranging, setArranging] = useState(false);
  const [category, setCategory] = useState<ModuleCategory | null>(null);
  const today = useToday();

  const there = HUB_ROUTES.filter((route) => routeVisible(route));
  const pins = moduleOrder.length ? moduleOrder : undefined;
  const hidden = [...hiddenModules, ...HUB_ROUTES.filter((route) => !there.includes(route))];
  const space = buildSpace({ pins, wanted: personalization.pinnedSpace, hidden, profile });
  const rest = there.filter((route) => !space.includes(route));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another one tomorrow
  const discovery = useMemo(() => {
    const known = CAPABILITIES.filter(({ route }) => HUB_ROUTES.includes(route) && rest.includes(route));
    return discoveryPick(known, usedModules(activityLog), today);
  }, [isRead, today]);
  const [worth] = isRead ? worthDoing(app, { canOpen: (route) => routeVisible(route) }) : [];
  const lands = MODULE_TAXONOMY.flatMap((one) => {
    const names = one.routes.filter((route) => there.includes(route)).map(nameOf);
    return names.length
      ? {
          key: one.key,
          section: one.section,
          accent: one.accent && colors.modules[one.accent].from,
          icon: one.icon,
          title: pickText(one),
          note: names.slice(0, 3).join(', '),
          onPress: () => setCategory(one),
        }
      : [];
  });

  return (
    <Screen
      title={t('sections.hub.title')}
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
          <Space routes={space} worth={worth} />
          {discovery && (
            <Remark
              icon="bulb-outline"
              name={discovery[getLang()].label}
              onPress={() => open(discovery.route)}
            >
              {discovery[getLang()].hint}
            </Remark>
          )}
          <Panel>
            {routeVisible('Processes') && (
              <Thing
                icon={MODULES.Processes.icon}
                title={nameOf('Processes')}
                note={t('sections.hub.processes')}
                onPress={() => open('Processes')}
              />
            )}
            {routeVisible('AIWizard') && (
              <Thing
                icon={MODULES.AIWizard.icon}
                title={t('guides.title')}
                note={t('guides.choose')}
                onPress={() => open('AIWizard')}
              />
            )}
          </Panel>
          <Heading>{t('sections.hub.all')}</Heading>
          <View style={styles.lands}>
            <Lands rows={lands} />
          </View>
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
        onChange={(layout) =>
          setModuleOrder(() => layout.filter(({ visible }) => visible).map(({ id }) => id))
        }
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  grow: { flex: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  tile: {
    flexGrow: 1,
    flexBasis: '46%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 56,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
    borderRadius: radius.lg,
    backgroundColor: onHill.pill,
  },
  /** The first hill rises above its row. */
  lands: { marginTop: spacing.md },
  row: { paddingHorizontal: 0 },
});
