/*
 * Builds a whole section screen from invented garden data. A small state object and the rules in
 * CONFIG go into buildSection, which returns notices and area panels. The notices pass through
 * useNotices and split into one for the hill and the rest below it, while the panels, the card
 * loaders and the card registry go into useSection, whose result is handed to the screen. Card ids
 * are the shared link: registry, loaders and questionnaire answers have to use the same ones.
 */
import { useMemo, useState } from 'react';
import type { SectionCardMeta } from '#/data/profile/sectionCards';
import { pick } from '#/i18n/pick';
import { buildSection, type SectionConfig } from '#/rules/profile/section';
import { defineSectionIntake } from '#/rules/questionnaire/section';
import { Stepper } from '#/ui/fields/Stepper';
import { ModuleDiscoveryCard } from '#/ui/sections/ModuleDiscoveryCard';
import { useNotices } from '#/ui/sections/notices';
import { SectionAreas } from '#/ui/sections/SectionAreas';
import { type CardLoaders, SectionCards } from '#/ui/sections/SectionCards';
import { SectionHill } from '#/ui/sections/SectionHill';
import { SectionNotices } from '#/ui/sections/SectionNotices';
import { SectionScreen } from '#/ui/sections/SectionScreen';
import { useSection } from '#/ui/sections/useSection';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';

/**
 * frostIn is a number of days, ripe a number of tomatoes, and thirsty has one entry per pot, of
 * which just the length is used.
 */
type Garden = { thirsty: string[]; frostIn: number; ripe: number };

/** The notices of an invented garden section. The most urgent one stands on the hill. */
const CONFIG: SectionConfig<Garden> = {
  hero: [
    {
      id: 'frost',
      // The limit is included, so the sample value of 2 qualifies and 3 would not.
      when: ({ state }) => state.frostIn <= 2,
      text: ({ state }) =>
        pick(
          `Hiela en ${state.frostIn} días: tapa los limones`,
          `Frost in ${state.frostIn} days: cover the lemons`,
        ),
      tone: 'warn',
      icon: 'snow-outline',
      urgency: 60,
      cta: { label: pick('Ver el tiempo', 'See the weather'), route: 'Inicio' },
    },
    {
      id: 'water',
      // The count itself is the condition: an empty list gives 0, which is falsy, so there is no
      // notice about 0 pots.
      when: ({ state }) => state.thirsty.length,
      text: ({ state }) =>
        pick(
          `Hoy tienen sed ${state.thirsty.length} macetas`,
          `${state.thirsty.length} pots are thirsty today`,
        ),
      icon: 'water-outline',
      urgency: 80,
      cta: { label: pick('Ya las he regado', 'I watered them'), icon: 'checkmark', route: 'Water' },
    },
    {
      id: 'ripe',
      when: ({ state }) => state.ripe,
      text: ({ state }) => pick(`Hay ${state.ripe} tomates maduros`, `${state.ripe} tomatoes are ripe`),
      icon: 'nutrition-outline',
      tone: 'good',
      urgency: 20,
    },
  ],
  panels: [
    {
      key: 'beds',
      // Title and summary are functions, so pick runs when they are called and not when the module
      // loads.
      title: () => pick('Bancales', 'Beds'),
      summary: () => pick('4 sembrados', '4 sown'),
      icon: 'leaf-outline',
      relevance: 70,
      cta: { label: pick('Abrir el plano', 'Open the map'), route: 'Notes' },
    },
    {
      key: 'tools',
      title: () => pick('Herramientas', 'Tools'),
      summary: () => pick('La podadora pide aceite', 'The pruner wants oil'),
      icon: 'construct-outline',
      cta: { route: 'Tools' },
    },
    {
      key: 'notes',
      title: () => pick('Cuaderno', 'Notebook'),
      summary: () => pick('última nota: ayer', 'last note: yesterday'),
      icon: 'book-outline',
      relevance: 10,
      cta: { route: 'Notes' },
    },
  ],
};

/**
 * The names stay as es and en pairs, which leaves this constant independent of the language in
 * use. Each id needs a loader under the same name in LOADERS.
 */
const CARDS: readonly SectionCardMeta[] = [
  {
    id: 'today',
    icon: 'sunny-outline',
    es: 'Hoy en el huerto',
    en: 'Today',
    alwaysOn: true,
    defaultOrder: 1,
  },
  { id: 'harvest', icon: 'basket-outline', es: 'Cosecha', en: 'Harvest', defaultOrder: 2 },
  { id: 'seeds', icon: 'ellipse-outline', es: 'Semillas', en: 'Seeds', defaultOrder: 3 },
  { id: 'bees', icon: 'bug-outline', es: 'Abejas', en: 'Bees', defaultOrder: 4, waits: true },
];

function Today() {
  return (
    <>
      <Heading>{pick('Hoy', 'Today')}</Heading>
      <Panel>
        <Thing icon="water-outline" title={pick('Regar las macetas', 'Water the pots')} note="19:00" />
        <Thing icon="cut-outline" title={pick('Podar el romero', 'Prune the rosemary')} note="20:00" />
      </Panel>
    </>
  );
}

function Harvest() {
  // Lives in this card alone, so a newly mounted card starts at 3 again.
  const [kilos, setKilos] = useState(3);
  return (
    <>
      <Heading>{pick('Cosecha', 'Harvest')}</Heading>
      <Panel>
        <Inset>
          <Words tone="secondary">{pick('Kilos esta semana', 'Kilos this week')}</Words>
          <Stepper value={kilos} onChange={setKilos} most={40} label={pick('Kilos', 'Kilos')} />
        </Inset>
      </Panel>
    </>
  );
}

/**
 * Returns a component, not an element. The outer call stores the texts and the inner one runs on
 * render, which is when pick chooses. The note is shown as given in both languages.
 */
const plain = (es: string, en: string, note: string) => () => (
  <Panel>
    <Thing icon="leaf-outline" title={pick(es, en)} note={note} />
  </Panel>
);

/**
 * Each loader resolves to a component. The ones using plain create a new component on each run,
 * which React treats as a different type, while Today and Harvest keep their identity.
 */
const LOADERS: CardLoaders = {
  today: async () => Today,
  harvest: async () => Harvest,
  seeds: async () => plain('Toca sembrar lechuga', 'Time to sow lettuce', 'Luna creciente'),
  bees: async () => plain('Dos colmenas tranquilas', 'Two calm hives', '31 °C'),
};

/**
 * The values are compared with card ids when the answers arrange the layout. The today card is not
 * offered because it stays visible whatever is chosen.
 */
const FOCUS = [
  { value: 'harvest', label: { es: 'Cosechar', en: 'Harvest' }, icon: 'basket-outline' },
  { value: 'seeds', label: { es: 'Sembrar', en: 'Sow' }, icon: 'ellipse-outline' },
  { value: 'bees', label: { es: 'Abejas', en: 'Bees' }, icon: 'bug-outline' },
];

/** An invented section that shows the layout shared by all sections. */
export function GardenSection() {
  // The empty dependency list keeps the same spec for as long as the screen is mounted, so the
  // question and its options keep the language of the first render. The map replaces each label
  // pair with the one text picked.
  const spec = useMemo(
    () =>
      defineSectionIntake('kit', [
        {
          id: 'focus',
          type: 'multi',
          q: pick('¿Qué te gusta del huerto?', 'What do you like about the garden?'),
          options: FOCUS.map(({ label, ...option }) => ({ ...option, label: pick(label.es, label.en) })),
          optional: true,
        },
      ] as never),
    [],
  );
  // This state meets all three conditions. Watering has the highest urgency, 80 against 60 for
  // frost and 20 for the tomatoes.
  const { hero, panels } = buildSection(CONFIG, { thirsty: ['a', 'b', 'c'], frostIn: 2, ripe: 5 }, {});
  // With no notices first is undefined and others is empty.
  const [first, ...others] = useNotices(hero);
  const section = useSection('hogar', { cards: LOADERS, areas: panels, registry: CARDS });
  return (
    <SectionScreen
      back
      section={section}
      title={pick('Huerto', 'Garden')}
      subtitle={pick('Lo que crece en casa', 'What grows at home')}
      intake={{
        key: 'kit',
        spec,
        title: pick('Afina tu huerto', 'Tune your garden'),
        // Choosing only harvest leaves today and harvest visible and hides seeds and bees, in
        // unchanged order. The question is optional, so a missing or empty answer returns the
        // layout as it was; without that check it would hide everything but today.
        arrange: ({ focus }, layout) =>
          Array.isArray(focus) && focus.length
            ? layout.map(({ id }) => ({ id, visible: id === 'today' || focus.includes(id) }))
            : layout,
      }}
    >
      <SectionHill line={first} />
      <SectionNotices lines={others} canSnooze />
      <ModuleDiscoveryCard section="wellness" signal={6} />
      <SectionCards />
      <SectionAreas
        title={pick('Tu huerto', 'Your garden')}
        renderPanel={({ key }) =>
          key === 'beds' ? <Words tone="secondary">Tomates, acelgas, fresas, habas</Words> : null
        }
      />
    </SectionScreen>
  );
}
