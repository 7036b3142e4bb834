import { StyleSheet, View } from 'react-native';
import { FAN_CATALOG, FAN_MAX, FAN_MIN, type FanAction, fanByKey, sanitizeFanSlots } from '#/data/fan';
import type { ScreenProps } from '#/data/routes';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { routeVisible } from '#/services/modules';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { HapticPressable } from '#/ui/buttons/HapticPressable';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { FadeInUp } from '#/ui/motion';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Card } from '#/ui/surfaces/Card';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { IconBadge } from '#/ui/text/IconBadge';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

type Slots = string[];

/** What the user's choice is and what can be done with it. Every change starts from the choice as it is by then. */
function useFanSlots() {
  const { personalization, setPersonalization } = useApp();
  const stored = personalization?.fanSlots;
  const slots = sanitizeFanSlots(stored, routeVisible);
  const actions = slots.map(fanByKey).filter((entry) => entry !== null);

  const change = (update: (slots: Slots) => Slots) =>
    setPersonalization((now) => {
      const latest = sanitizeFanSlots(now?.fanSlots, routeVisible);
      return { ...now, fanSlots: sanitizeFanSlots(update(latest), routeVisible) };
    });

  return {
    isDefault: stored == null,
    listed: actions.filter(({ route }) => routeVisible(route)),
    offered: FAN_CATALOG.filter(({ key, route }) => !slots.includes(key) && routeVisible(route)),
    remove: (key: string) => change((latest) => latest.filter((one) => one !== key)),
    add: (key: string) => change((latest) => [...latest, key]),
    /** What lies between the two, unseen, keeps its place. */
    swap: (key: string, other: string) =>
      change((latest) => latest.map((one) => (one === key ? other : one === other ? key : one))),
    reset: () => setPersonalization((now) => ({ ...now, fanSlots: null })),
  };
}

/** What the tab bar's centre button opens, and in which order. */
export function CustomizeFanScreen(_: ScreenProps<'CustomizeFan'>) {
  const { isDefault, listed, offered, remove, add, swap, reset } = useFanSlots();
  const colors = useColors();
  const isFull = listed.length >= FAN_MAX;

  const takeOut = (key: string) => {
    if (listed.length > FAN_MIN) return remove(key);
    showToast({
      tone: 'warn',
      title: pick('Mínimo alcanzado', 'Minimum reached'),
      message: pick(`Deja al menos ${FAN_MIN} accesos rápidos.`, `Keep at least ${FAN_MIN} quick actions.`),
    });
  };

  return (
    <Screen
      title={pick('Accesos rápidos', 'Quick actions')}
      subtitle={pick('Lo que sale al tocar el botón ⚡', 'What appears when you tap the ⚡ button')}
    >
      <FadeInUp delay={40}>
        <Preview />
      </FadeInUp>

      <Heading right={`${listed.length}/${FAN_MAX}`}>{pick('En el abanico', 'In the fan')}</Heading>
      <Panel>
        {listed.map((action, at) => (
          <Chosen
            key={action.key}
            action={action}
            onUp={at > 0 ? () => swap(action.key, listed[at - 1]!.key) : undefined}
            onDown={at < listed.length - 1 ? () => swap(action.key, listed[at + 1]!.key) : undefined}
            onRemove={() => takeOut(action.key)}
          />
        ))}
      </Panel>

      {offered.length > 0 && (
        <>
          <Heading note={isFull ? pick('cuando quites alguno', 'once you remove one') : undefined}>
            {pick('Agregar más', 'Add more')}
          </Heading>
          <Panel>
            {offered.map((action) => {
              const label = pickText(action);
              return (
                <HapticPressable
                  key={action.key}
                  role="button"
                  aria-label={`${pick('Agregar', 'Add')} ${label}`}
                  disabled={isFull}
                  aria-disabled={isFull}
                  onPress={() => add(action.key)}
                >
                  <Thing
                    title={label}
                    done={isFull}
                    leading={<IconBadge name={action.icon} color={action.color} bg={colors.surfaceAlt} />}
                    trailing={
                      <Icon
                        name="add-circle-outline"
                        size={22}
                        color={isFull ? colors.textTertiary : colors.primary}
                      />
                    }
                  />
                </HapticPressable>
              );
            })}
          </Panel>
        </>
      )}

      {!isDefault && (
        <PrimaryButton
          variant="ghost"
          leadingIcon="refresh"
          title={pick('Restablecer', 'Reset to defaults')}
          accessibilityLabel={pick('Restablecer', 'Reset')}
          onPress={reset}
        />
      )}
    </Screen>
  );
}

function Chosen({
  action,
  onUp,
  onDown,
  onRemove,
}: {
  action: FanAction;
  onUp?: () => void;
  onDown?: () => void;
  onRemove: () => void;
}) {
  const { danger } = useColors();
  return (
    <Thing
      title={pickText(action)}
      leading={<IconBadge name={action.icon} tone="dark" color={action.color} />}
      trailing={
        <View style={styles.tools}>
          <Tool icon="chevron-up" label={pick('Subir', 'Move up')} onPress={onUp} />
          <Tool icon="chevron-down" label={pick('Bajar', 'Move down')} onPress={onDown} />
          <Tool icon="remove-circle" label={pick('Quitar', 'Remove')} color={danger} onPress={onRemove} />
        </View>
      }
    />
  );
}

function Tool({
  icon,
  label,
  color,
  onPress,
}: {
  icon: string;
  label: string;
  color?: string;
  onPress?: () => void;
}) {
  const { textSecondary, disabledText } = useColors();
  return (
    <HapticPressable
      role="button"
      aria-label={label}
      disabled={!onPress}
      aria-disabled={!onPress}
      hitSlop={5}
      onPress={onPress}
      style={styles.tool}
    >
      <Icon name={icon} size={color ? 22 : 20} color={onPress ? (color ?? textSecondary) : disabledText} />
    </HapticPressable>
  );
}

/** The bar as it is: what can be changed is what its middle opens. */
function Preview() {
  return (
    <>
      <Card style={styles.preview}>
        <PreviewSlot fixed icon="home" label={t('nav.home')} />
        <PreviewSlot fixed icon="reader" label={t('nav.myplan')} />
        <PreviewSlot fixed center icon="flash" label="⚡" />
        <PreviewSlot fixed icon="wallet" label={t('nav.budget')} />
        <PreviewSlot fixed icon="heart" label={t('nav.habits')} />
      </Card>
      <View style={styles.hint}>
        <InColumn>
          <Words as="caption" tone="secondary" center>
            {pick(
              'Estas 4 secciones y el botón ⚡ son fijos. Abajo personalizas lo que abre el ⚡.',
              'These 4 sections and the ⚡ button are fixed. You customize what the ⚡ opens below.',
            )}
          </Words>
        </InColumn>
      </View>
    </>
  );
}

export function PreviewSlot({
  icon,
  label,
  fixed = false,
  center = false,
}: {
  icon: string;
  label: string;
  fixed?: boolean;
  center?: boolean;
}) {
  const { primary, surfaceMuted, textSecondary } = useColors();
  return (
    <View style={styles.slot}>
      <View
        style={[
          styles.sign,
          center ? { borderRadius: 20, backgroundColor: primary } : { backgroundColor: surfaceMuted },
        ]}
      >
        <Icon name={icon} size={center ? 22 : 18} color={center ? '#FFFFFF' : textSecondary} />
      </View>
      <Words as="caption" lines={1} center maxFontSizeMultiplier={1.1} style={styles.name}>
        {label}
      </Words>
      {fixed && (
        <Words as="caption" tone="tertiary" lines={1} maxFontSizeMultiplier={1.1} style={styles.tag}>
          {pick('Fijo', 'Fixed')}
        </Words>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  preview: { flexDirection: 'row', paddingHorizontal: spacing.xs },
  slot: { flex: 1, alignItems: 'center', gap: 2 },
  sign: {
    width: 40,
    height: 40,
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 2,
  },
  name: { fontSize: 11 },
  tag: { fontSize: 9, lineHeight: 12 },
  hint: { marginTop: spacing.sm },
  tools: { flexDirection: 'row', gap: 2, marginRight: -6 },
  tool: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center' },
});
