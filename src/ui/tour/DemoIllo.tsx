import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { AccentOverride } from '#/ui/accent';
import {
  Bento,
  Copilot,
  Fallback,
  Fan,
  GlanceTiles,
  HeroCard,
  Logo,
  NowCard,
  QuickAdd,
  ReorderCards,
  Sections,
  Tools,
} from './scenes/app';
import { Docs, Travel } from './scenes/life';
import { Budget, Chart, Debt, Subs } from './scenes/money';
import { STAGE } from './scenes/pieces';
import { Fasting, Generate, Macros, Meal, Muscle, Recap, Scales, Workout } from './scenes/plan';
import { Team } from './scenes/team';
import { Breathe, Cycle, Meditation, Meds, Mood, Sleep, Therapy } from './scenes/wellness';

type Scene = ComponentType<{ highlight?: string }>;

/** The animated scenes of the tours, by the name used in a step. */
export const DEMO_SCENES: Readonly<Record<string, Scene>> = {
  logo: Logo,
  sections: Sections,
  fan: Fan,
  team: Team,
  generate: Generate,
  macros: Macros,
  workout: Workout,
  fasting: Fasting,
  chart: Chart,
  budget: Budget,
  quickAdd: QuickAdd,
  copilot: Copilot,
  mood: Mood,
  tools: Tools,
  body: Scales,
  bento: Bento,
  nowCard: NowCard,
  recap: Recap,
  muscle: Muscle,
  meal: Meal,
  docs: Docs,
  debt: Debt,
  subs: Subs,
  sleep: Sleep,
  breathe: Breathe,
  meds: Meds,
  cycle: Cycle,
  travel: Travel,
  therapy: Therapy,
  meditation: Meditation,
  glanceTiles: GlanceTiles,
  heroCard: HeroCard,
  reorderCards: ReorderCards,
};

/** The only scene that can be tapped and contains text to read. */
const INTERACTIVE = 'team';

/** The picture of a tour's step, scaled to the given height. */
export function DemoIllo({
  name = '',
  icon,
  accent,
  highlight,
  height = STAGE.height,
}: {
  name?: string;
  /** Shown for a step without a scene. */
  icon?: string;
  accent: string;
  /** Which button of the menu to highlight. */
  highlight?: string;
  height?: number;
}) {
  const Scene = Object.hasOwn(DEMO_SCENES, name) ? DEMO_SCENES[name] : undefined;
  const scale = height / STAGE.height;
  const isPicture = name !== INTERACTIVE;
  return (
    <AccentOverride accent={accent}>
      <View
        style={[styles.room, { width: STAGE.width * scale, height }, isPicture && styles.untouched]}
        aria-hidden={isPicture}
      >
        <View style={[styles.stage, { transform: [{ scale }] }]}>
          {Scene ? <Scene highlight={highlight} /> : <Fallback icon={icon} />}
        </View>
      </View>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  room: { alignItems: 'center', justifyContent: 'center' },
  untouched: { pointerEvents: 'none' },
  stage: { ...STAGE, flexShrink: 0, alignItems: 'center', justifyContent: 'center' },
});
