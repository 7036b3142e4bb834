import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { dayKey } from '#/core/days';
import { textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import type { Subscription } from '#/rules/money/record';
import { nextRenewal } from '#/rules/money/subscriptions/renewal';
import { isUnused, serviceKind, yearly } from '#/rules/money/subscriptions/subscriptions';
import { type CancelGuide, cancelGuide } from '#/services/ai/prompts/cancelGuide';
import { removeSubscription } from '#/state/actions/wealth';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { BigMoney } from '#/ui/text/BigMoney';
import { Icon } from '#/ui/text/Icon';
import { RichText } from '#/ui/text/RichText';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { useNewest } from '#/ui/useNewest';
import { Bulb, Glows, Sign } from './Bulb';
import { nameOf, payOf } from './words';

/** A guide for cancelling a subscription. Its last step marks it as cancelled. */
export function CancelSheet({ of, onClose }: { of: Subscription | null; onClose: () => void }) {
  const shown = useKept(of);
  return (
    <PageSheet visible={of !== null} onClose={onClose} title={t('subscriptions.guide.title')} bare>
      {shown ? <Guide key={shown.id} of={shown} onClose={onClose} /> : null}
    </PageSheet>
  );
}

/** The guide, or null until the AI has written it. */
function useGuide(name: string): CancelGuide | null {
  const { ask } = useNewest();
  const [guide, setGuide] = useState<CancelGuide | null>(null);
  useEffect(() => {
    void ask((signal) => cancelGuide(name, signal)).then((told) => {
      if (told?.answer) setGuide(told.answer);
    });
  }, [ask, name]);
  return guide;
}

function Guide({ of, onClose }: { of: Subscription; onClose: () => void }) {
  const app = useApp();
  const { warningInk } = useColors();
  const { accent } = useAccentColours();
  const { once } = useOnce();
  const { currency } = app.budget;
  const name = nameOf(of);
  const guide = useGuide(name);
  const renewal = nextRenewal(of, dayKey());
  const userName = textOr(app.user.name, '', 40);
  const [last, ...before] = [...(guide?.steps ?? [])].reverse();
  const beads = before.reverse();
  const turnOff = () => {
    onClose();
    withUndo(app, t('subscriptions.cancelled.removed', { name }), () =>
      removeSubscription(app, of, { isCancelled: true }),
    );
  };
  const warnings = [
    renewal && t('subscriptions.guide.before', { day: shortDay(renewal) }),
    ...(guide?.watchouts ?? []),
  ].filter(Boolean);
  return (
    <Screen
      back={false}
      title={t('subscriptions.guide.title')}
      subtitle={t('subscriptions.guide.of', { name, pay: payOf(of, currency) })}
      right={<RoundButton icon="close" label={t('common.close')} onPress={onClose} />}
    >
      <Hill>
        <Lamp of={of} currency={currency} />
      </Hill>
      <View style={styles.steps}>
        <Chain color={accent} above />
        {guide
          ? beads.map((step, at) => (
              <Step key={step} bead={at + 1}>
                <RichText text={step} />
              </Step>
            ))
          : [0, 1, 2].map((at) => (
              <Step key={at}>
                {at === 1 ? (
                  <Words tone="secondary" aria-live="polite">
                    {t('subscriptions.guide.writing')}
                  </Words>
                ) : null}
              </Step>
            ))}
        {last ? (
          <Handle
            step={last}
            label={t('subscriptions.guide.turnOff', { name })}
            onPress={() => once(turnOff)}
          />
        ) : null}
      </View>
      {guide ? (
        <>
          <Panel plain>
            <Said title={t('subscriptions.guide.whereTitle')}>{guide.where}</Said>
            <Said title={t('subscriptions.guide.scriptTitle')}>
              {guide.script && t('subscriptions.guide.quoted', { text: guide.script })}
            </Said>
            <Said title={t('subscriptions.guide.emailTitle')}>
              {guide.email && t('subscriptions.guide.signed', { email: guide.email, name: userName }).trim()}
            </Said>
          </Panel>
          {warnings.map((warning) => (
            <View key={warning} style={styles.warning}>
              <Icon name="alert-circle-outline" size={22} color={warningInk} />
              <View style={styles.grow}>
                <RichText text={warning as string} />
              </View>
            </View>
          ))}
        </>
      ) : null}
    </Screen>
  );
}

/** A text to say on the phone or to send. It can be selected. */
function Said({ title, children }: { title: string; children: string }) {
  if (!children) return null;
  return (
    <Inset style={styles.said}>
      <Words as="h4">{title}</Words>
      <Words selectable>{children}</Words>
    </Inset>
  );
}

/** The horizontal position of the pull chain, from the edge of the text column. */
const CHAIN = 34;
const DOT = 7;
const LAMP = { x: 94, y: 124, radius: 46 };
/** The lower end of the bulb's cord. */
const CAP = 60;

const ABOVE = 3 * DOT;

const dotsBetween = (from: number, to: number) =>
  Array.from({ length: Math.max(0, Math.floor((to - from) / DOT) + 1) }, (_, at) => from + at * DOT);

/** The bulb with its pull chain. When it is off, it shows how much money is saved in a year. */
function Lamp({ of, currency }: { of: Subscription; currency: string }) {
  const { hill } = useAccentColours();
  const { activeDays } = useApp();
  const isOff = isUnused(of, activeDays);
  return (
    <View style={styles.lamp}>
      <View style={styles.drawing} aria-hidden>
        <Svg width={200} height={270}>
          <Glows of={isOff ? [] : [LAMP]} />
          <Path d={`M${LAMP.x} 20V${CAP}`} stroke={onHill.text} strokeOpacity={0.6} strokeWidth={1.5} />
          <Path
            d={`M${LAMP.x - 5} ${CAP + 3}H${CHAIN + 8}Q${CHAIN} ${CAP + 3} ${CHAIN} ${CAP + 11}`}
            stroke="#A9C9B8"
            strokeWidth={3}
            fill="none"
            strokeLinecap="round"
          />
          <Bulb {...LAMP} isOff={isOff} hollow={hill} />
          {dotsBetween(CAP + 20, 220).map((y) => (
            <Circle key={y} cx={CHAIN} cy={y} r={2.3} fill={onHill.text} />
          ))}
        </Svg>
        <Sign icon={serviceKind(of.name).icon} {...LAMP} color={isOff ? onHill.text : hill} />
      </View>
      <View style={styles.leaves}>
        <Words as="h4">{t('subscriptions.guide.leaves')}</Words>
        <BigMoney amount={yearly(of)} currency={currency} />
        <Words as="bodyLarge" tone="secondary">
          {t('subscriptions.guide.everyYear')}
        </Words>
      </View>
    </View>
  );
}

/** The chain beside a step. The number of the step is one of its beads. */
function Step({ bead, children }: { bead?: number; children?: React.ReactNode }) {
  const { accent, ink } = useAccentColours();
  const { background } = useColors();
  return (
    <View style={styles.step}>
      <Chain color={accent} />
      <View style={[styles.bead, { borderColor: accent, backgroundColor: background }]}>
        {bead ? (
          <Words as="h4" color={ink}>
            {bead}
          </Words>
        ) : null}
      </View>
      <View style={styles.grow}>{children}</View>
    </View>
  );
}

/** `above` is for the part directly below the edge of the hill. */
const Chain = ({ color, above = false }: { color: string; above?: boolean }) => (
  <Svg width={6} height={above ? ABOVE : '100%'} style={[styles.chain, above && styles.above]} aria-hidden>
    <Path
      d="M3 3V2000"
      stroke={color}
      strokeWidth={4.6}
      strokeLinecap="round"
      strokeDasharray={`0.01 ${DOT}`}
    />
  </Svg>
);

/** The handle at the end of the chain. Pulling it marks the subscription as cancelled. */
function Handle({ step, label, onPress }: { step: string; label: string; onPress: () => void }) {
  const { fill, ink } = useAccentColours();
  return (
    <ScalePressable accessibilityLabel={label} haptic={10} onPress={onPress} style={styles.step}>
      <View style={styles.handle}>
        <Svg width={30} height={52} aria-hidden>
          <Path d="M10.5 4q4.5 -4 9 0l9.5 33a14 13 0 1 1 -28 0Z" fill={fill} />
        </Svg>
        <View style={styles.check}>
          <Icon name="checkmark" size={16} color="#FFFFFF" />
        </View>
      </View>
      <View style={styles.grow}>
        <RichText text={step} />
        <Words as="h4" color={ink}>
          {t('subscriptions.guide.off')}
        </Words>
      </View>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  lamp: { minHeight: 150, paddingLeft: 158 },
  drawing: { position: 'absolute', top: -58, left: -spacing.cardPad, pointerEvents: 'none' },
  leaves: { paddingTop: 26 },
  steps: { marginTop: -4 },
  step: { flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingRight: spacing.cardPad, gap: 16 },
  chain: { position: 'absolute', left: CHAIN - 3, top: 0 },
  above: { top: -ABOVE },
  bead: {
    width: 30,
    height: 30,
    marginLeft: CHAIN - 15,
    borderRadius: 15,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  handle: { marginLeft: CHAIN - 15, width: 30, height: 52 },
  check: { position: 'absolute', left: 7, top: 28 },
  grow: { flex: 1 },
  said: { gap: 4 },
  warning: { flexDirection: 'row', gap: 12, paddingHorizontal: spacing.cardPad },
});
