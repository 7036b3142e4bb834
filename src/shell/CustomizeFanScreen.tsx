import { useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { FAN_CATALOG, FAN_MAX, FAN_MIN, type FanAction, fanByKey, sanitizeFanSlots } from '#/data/fan';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { isUsable } from '#/services/ai/hasAI';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { dimensions, onHill, radius, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { DraggableList } from '#/ui/choices/DraggableList';
import { useFrame } from '#/ui/screen/frame';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors, useTheme } from '#/ui/theme';
import { BoltLight, useActionColours } from './FanHill';
import { FabFace } from './SpeedDialFab';
import { buildVisibleTabs, tabMeta } from './tabs';

/** The selected quick actions, and the functions that change them. Each change is based on the latest selection. */
function useFanSlots() {
  const { personalization, setPersonalization } = useApp();
  const stored = personalization?.fanSlots;
  const slots = sanitizeFanSlots(stored, isUsable);
  const actions = slots.map(fanByKey).filter((entry) => entry !== null);

  const change = (update: (slots: string[]) => string[]) =>
    setPersonalization((now) => {
      const latest = sanitizeFanSlots(now?.fanSlots, isUsable);
      return { ...now, fanSlots: sanitizeFanSlots(update(latest), isUsable) };
    });

  return {
    isDefault: stored == null,
    listed: actions.filter(({ route }) => isUsable(route)),
    offered: FAN_CATALOG.filter(({ key, route }) => !slots.includes(key) && isUsable(route)),
    remove: (key: string) => change((latest) => latest.filter((one) => one !== key)),
    add: (key: string) => change((latest) => [...latest, key]),
    /** Actions of hidden modules aren't listed, but keep their position. */
    arrange: (order: readonly string[]) =>
      change((latest) => {
        const next = order.filter((key) => latest.includes(key));
        let at = 0;
        return latest.map((key) => (next.includes(key) ? next[at++]! : key));
      }),
    reset: () => setPersonalization((now) => ({ ...now, fanSlots: null })),
  };
}

/** The screen for choosing and ordering the quick actions of the tab bar's centre button. */
export function CustomizeFanScreen(_: ScreenProps<'CustomizeFan'>) {
  const { isDefault, listed, offered, remove, add, arrange, reset } = useFanSlots();
  const page = useRef<ScrollView>(null);
  const isFull = listed.length >= FAN_MAX;

  const takeOut = (key: string) => {
    if (listed.length > FAN_MIN) return remove(key);
    showToast({
      tone: 'warn',
      title: t('quickActions.leastTitle'),
      message: t('quickActions.least', { least: FAN_MIN }),
    });
  };

  return (
    <Screen ref={page} title={t('quickActions.title')} subtitle={t('quickActions.subtitle')}>
      <Hill>
        <Preview actions={listed} onAdd={offered.length ? () => page.current?.scrollToEnd() : undefined} />
      </Hill>

      <Heading right={t('quickActions.shown', { shown: listed.length, most: FAN_MAX })}>
        {t('quickActions.inFan')}
      </Heading>
      <Panel>
        <DraggableList
          data={listed}
          keyExtractor={({ key }) => key}
          itemHeight={ROW}
          gap={0}
          editing
          handle={ROW}
          handleAt="end"
          labelOf={pickText}
          onReorder={(order) => arrange(order.map(({ key }) => key))}
          renderItem={(action, at, isHeld) => (
            <Chosen action={action} hasWall={at > 0 && !isHeld} onRemove={() => takeOut(action.key)} />
          )}
        />
      </Panel>

      {offered.length > 0 && (
        <>
          <Heading note={isFull ? t('quickActions.whenFree') : undefined}>{t('quickActions.more')}</Heading>
          <InColumn>
            <View style={styles.offers}>
              {offered.map((action) => (
                <Offer
                  key={action.key}
                  action={action}
                  onPress={isFull ? undefined : () => add(action.key)}
                />
              ))}
            </View>
          </InColumn>
        </>
      )}

      {!isDefault && (
        <ScalePressable dim={0.6} onPress={reset} style={styles.reset}>
          <Words as="h4" tone="secondary">
            {t('quickActions.reset')}
          </Words>
        </ScalePressable>
      )}
    </Screen>
  );
}

function Chosen({
  action,
  hasWall,
  onRemove,
}: {
  action: FanAction;
  hasWall: boolean;
  onRemove: () => void;
}) {
  const { divider, surface, textSecondary } = useColors();
  const { ink } = useActionColours(action);
  const label = pickText(action);
  return (
    <View
      style={[
        styles.chosen,
        { backgroundColor: surface },
        hasWall && { borderTopWidth: 1, borderColor: divider },
      ]}
    >
      <Icon name={action.icon} size={20} color={ink} style={styles.icon} />
      <Words as="h4" lines={2} style={styles.name}>
        {label}
      </Words>
      <View style={styles.tools}>
        <ScalePressable
          aria-label={t('quickActions.remove', { label })}
          haptic={10}
          dim={0.6}
          onPress={onRemove}
          style={styles.tool}
        >
          <Icon name="remove-circle-outline" size={22} color={textSecondary} />
        </ScalePressable>
        {/* Only the picture of a handle. The list places the real one, which reacts to dragging, on top of it. */}
        <View style={styles.tool}>
          <Icon name="menu" size={22} color={textSecondary} />
        </View>
      </View>
    </View>
  );
}

/** Only the icon is coloured, so that the text can still be read when the fan is full and the row is disabled. */
function Offer({ action, onPress }: { action: FanAction; onPress?: () => void }) {
  const { surfaceMuted, text, textTertiary } = useColors();
  const { ink } = useActionColours(action);
  const label = pickText(action);
  return (
    <ScalePressable
      aria-label={t('quickActions.add', { label })}
      disabled={!onPress}
      haptic={10}
      onPress={onPress}
      style={[styles.offer, { backgroundColor: surfaceMuted }]}
    >
      <Icon name={action.icon} size={18} color={onPress ? ink : textTertiary} />
      <Words as="h4" color={onPress ? text : textTertiary}>
        {label}
      </Words>
    </ScalePressable>
  );
}

/** The positions of the icons in the preview from left to right, relative to the middle of the button. */
const PLACES = [
  [-150, -52],
  [-96, -98],
  [-34, -122],
  [34, -122],
  [96, -98],
  [150, -52],
] as const;
const SIGN = 48;
const LIGHT = 150;
/** The height that the icons need above the middle of the button, and the tabs below it. */
const [ABOVE, BELOW] = [122 + SIGN / 2, 41];

/** Shows how the fan will look above the tab bar. */
function Preview({ actions, onAdd }: { actions: readonly FanAction[]; onAdd?: () => void }) {
  const { isDark } = useTheme();
  const { width, gutter } = useFrame();
  const scale = Math.min(1, (width / 2 - SIGN / 2 - spacing.md) / 150);
  const tabs = buildVisibleTabs();
  return (
    <View style={[styles.preview, { marginHorizontal: -gutter - spacing.cardPad }]}>
      <View style={styles.bolt}>
        <View style={styles.light}>
          <BoltLight radius={LIGHT} strength={0.36} />
        </View>
        {PLACES.map(([dx, dy], at) => {
          const place = { left: dx * scale - SIGN / 2, top: dy - SIGN / 2 };
          const action = actions[at];
          if (action) return <Sign key={action.key} action={action} place={place} />;
          return (
            onAdd && (
              <ScalePressable
                key={at}
                aria-label={t('quickActions.addOne')}
                onPress={onAdd}
                style={[styles.sign, styles.free, place]}
              >
                <Icon name="add" size={24} color={onHill.text} />
              </ScalePressable>
            )
          );
        })}
      </View>
      <View style={styles.bar} aria-hidden importantForAccessibility="no-hide-descendants">
        {tabs.slice(0, 2).map((name) => (
          <Tab key={name} name={name} />
        ))}
        <View style={styles.middle}>
          <FabFace dark={isDark} iconColor="#FFFFFF" />
        </View>
        {tabs.slice(2).map((name) => (
          <Tab key={name} name={name} />
        ))}
      </View>
    </View>
  );
}

function Sign({ action, place }: { action: FanAction; place: object }) {
  const { isDark } = useTheme();
  const { fill } = useActionColours(action);
  return (
    <View style={[styles.sign, { backgroundColor: isDark ? '#F4F7F4' : '#FFFFFF' }, place]}>
      <Icon name={action.icon} size={21} color={fill} />
    </View>
  );
}

function Tab({ name }: { name: string }) {
  const meta = tabMeta(name);
  if (!meta) return null;
  return (
    <View style={styles.tab}>
      <Icon name={meta.outline} size={18} color={onHill.textSoft} />
      <Words as="caption" tone="secondary" lines={1} maxFontSizeMultiplier={1.1} style={styles.tabName}>
        {t(meta.labelKey)}
      </Words>
    </View>
  );
}

const ROW = 53;

const styles = StyleSheet.create({
  /** Moves the preview up, so that the uppermost icons reach the edge of the hill. */
  preview: { height: ABOVE + BELOW, marginTop: -5 },
  bolt: { position: 'absolute', left: '50%', top: ABOVE, width: 0, height: 0 },
  light: { position: 'absolute', left: -LIGHT, top: -LIGHT, pointerEvents: 'none' },
  sign: {
    position: 'absolute',
    width: SIGN,
    height: SIGN,
    borderRadius: SIGN / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  free: { borderWidth: 1, borderStyle: 'dashed', borderColor: onHill.outline },
  bar: {
    position: 'absolute',
    top: ABOVE - 31,
    alignSelf: 'center',
    width: '100%',
    maxWidth: dimensions.columnMax,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.sm,
  },
  middle: { flexGrow: 1, flexBasis: 78, alignItems: 'center' },
  tab: { flexShrink: 1, flexBasis: 68, alignItems: 'center', gap: 3, paddingTop: 10 },
  tabName: { fontSize: 11.5 },
  chosen: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: spacing.cardPad,
    gap: spacing.md,
  },
  icon: { width: 24 },
  name: { flex: 1 },
  tools: { flexDirection: 'row', marginRight: 6, marginLeft: -spacing.md },
  tool: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    alignItems: 'center',
    justifyContent: 'center',
  },
  offers: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  offer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: dimensions.touchMin,
    paddingHorizontal: 14,
    borderRadius: radius.pill,
  },
  reset: {
    alignSelf: 'center',
    justifyContent: 'center',
    minHeight: dimensions.touchMin,
    paddingHorizontal: spacing.lg,
  },
});
