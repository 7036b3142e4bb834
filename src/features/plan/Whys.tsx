import { useState } from 'react';
import { Linking, StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { facts } from '#/core/text';
import { EVIDENCE } from '#/data/plan/evidence';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { Why } from '#/rules/plan/explain';
import type { FastingStep } from '#/rules/plan/inputs';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccent, useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FadeInUp } from '#/ui/motion';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import type { MyPlan } from './useMyPlan';
import { usePlanWhys } from './usePlanWhys';

function Reason({
  title,
  why,
  icon,
  accent,
  about,
  steps = [],
}: {
  title: string;
  why: Why;
  icon: string;
  accent: string;
  about: keyof typeof EVIDENCE;
  /** The steps of the coming weeks. */
  steps?: readonly FastingStep[];
}) {
  const { textTertiary } = useColors();
  const { ink } = useAccentColours(accent);
  const [isOpen, setOpen] = useState(false);
  const { claim, source } = EVIDENCE[about];
  return (
    <View>
      <Thing
        icon={icon}
        color={accent}
        title={title}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        note={isOpen ? undefined : why.short}
        trailing={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={textTertiary} />}
      />
      {isOpen && (
        <FadeInUp distance={6} style={styles.open}>
          <Words tone="secondary">{why.long}</Words>
          {steps.map(({ week, protocol, note }) => (
            <View key={week}>
              <Words as="h4">{facts(t('miplan.fasting.week', { count: week }), protocol)}</Words>
              <Words as="bodySmall" tone="secondary">
                {note}
              </Words>
            </View>
          ))}
          <ScalePressable
            role="link"
            accessibilityLabel={`${t('miplan.why.source')}. ${pickText(claim)}`}
            onPress={() => void Linking.openURL(source).catch(noteFailure)}
            style={{ minHeight: 44, justifyContent: 'center' }}
          >
            <Words as="bodySmall" tone="secondary">
              {pickText(claim)}
            </Words>
            <Words as="caption" color={ink}>
              {t('miplan.why.source')}
            </Words>
          </ScalePressable>
        </FadeInUp>
      )}
    </View>
  );
}

/** The reasons for the numbers in the plan. */
export function Whys({ plan }: { plan: MyPlan }) {
  const { accent } = useAccent();
  const whys = usePlanWhys(plan);
  const { hadEatingDisorder } = useApp().limits;
  if (!whys || !plan.plan) return null;
  const { nutrition, fasting, safety } = plan.plan;
  const at = fasting.progression.findIndex(({ protocol }) => protocol === fasting.protocol);
  return (
    <AccentOverride>
      <Panel>
        {nutrition.kcal > 0 && !hadEatingDisorder && (
          <Reason
            icon="flame-outline"
            about="energy"
            accent={accent}
            title={t('miplan.why.title', { kcal: nutrition.kcal })}
            why={whys.nutrition}
          />
        )}
        {whys.training && (
          <Reason
            icon="barbell-outline"
            about="training"
            accent={accent}
            title={t('miplan.why.training')}
            why={whys.training}
          />
        )}
        {whys.fasting && (
          <Reason
            icon="time-outline"
            about="fasting"
            accent={accent}
            title={t(fasting.isBlocked ? 'miplan.why.noFastingTitle' : 'miplan.why.fasting')}
            why={whys.fasting}
            steps={fasting.progression.slice(at + 1)}
          />
        )}
        {safety.referProfessional && (
          <Inset tinted accent={accent}>
            <View style={{ flexDirection: 'row', gap: spacing.md }}>
              <Icon name="medkit-outline" size={20} />
              <Words as="bodySmall" style={{ flex: 1 }}>
                {t('miplan.why.refer')}
              </Words>
            </View>
          </Inset>
        )}
      </Panel>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  // Aligned with the title, beside the icon.
  open: {
    gap: spacing.sm,
    paddingLeft: spacing.cardPad + 24 + spacing.md,
    paddingRight: spacing.cardPad,
    paddingBottom: spacing.md,
  },
});
