import { MODULES } from '#/data/modules';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { entriesForDay } from '#/rules/food/log';
import { bodyToday, sleepText } from '#/rules/home/body';
import { knowsEnergy } from '#/rules/home/readiness';
import { buildSectionLines, type SectionLine } from '#/rules/home/sectionLines';
import { isOnHome } from '#/rules/home/sections';
import { buildHogarState } from '#/rules/household/hogar';
import { mealsOfToday } from '#/rules/meals/foodDay';
import { open } from '#/services/navigation';
import { useLivedLater } from '#/state/app';
import { Lands } from '#/ui/surfaces/SoftLand';
import { useToday } from '#/ui/useToday';
import { useCanOpen } from '../places';
import { Block } from './Block';
import { useAllowance } from './useNumbers';

/** The blocks that say how these sections stand today. */
const SAID_BY: Partial<Record<SectionLine['key'], string>> = {
  miplan: 'rings',
  bienestar: 'morningEnergy',
  hogar: 'agenda',
};

/** The main sections of the app, each with its current state. */
export function SectionsBlock() {
  const today = useToday();
  const app = useLivedLater(today);
  const { todayItems, healthLive, healthDaily, sleep, cleaning, vehicles, agenda, school, pets } = app;
  const { meals, foodLog, petAppointments: visits, personalization, emptyStomach } = app;
  const canOpen = useCanOpen();
  const { asleep, steps } = bodyToday({ healthLive, healthDaily, sleep }, today);
  const household = buildHogarState({ cleaning, vehicles, agenda, school, pets, visits }, today);
  const lines = buildSectionLines({
    ...useAllowance(),
    meals: todayItems.meals,
    nextMeal:
      mealsOfToday(meals, entriesForDay(foodLog, today), null, new Date(), emptyStomach).next?.name ?? null,
    asleep: asleep ? sleepText(asleep) : '',
    steps,
    household,
    isSaid: (section) =>
      isOnHome(app, SAID_BY[section] ?? '') && (section !== 'bienestar' || knowsEnergy(app, new Date())),
  });
  // First what matters most to the user, by their answers.
  const order = personalization.sectionOrder ?? [];
  const placeOf = ({ key }: SectionLine) => (order.includes(key) ? order.indexOf(key) : order.length);
  const rows = lines.filter(({ route }) => canOpen(route)).sort((a, b) => placeOf(a) - placeOf(b));
  if (!rows.length) return null;
  return (
    <Block id="sectionsNav" right={t('home.sections.all')} onPress={() => open('ModulosTab')}>
      <Lands
        rows={rows.map(({ key, route, line }) => ({
          key,
          section: key,
          icon: MODULES[route].icon,
          note: line,
          title: pickText(MODULES[route]),
          onPress: () => open(route),
        }))}
      />
    </Block>
  );
}
