import { type ComponentType, useState } from 'react';
import { pick } from '#/i18n/pick';
import { SECTION_ACCENTS, type SectionId } from '#/theme/accents';
import { Pill } from '#/ui/choices/Pill';
import { ThemeSelector } from '#/ui/fields/ThemeSelector';
import { Screen } from '#/ui/screen/Screen';
import { Breath } from './examples/Breath';
import { Focus } from './examples/Focus';
import { FoodDay } from './examples/FoodDay';
import { GardenSection } from './examples/GardenSection';
import { HabitsDay } from './examples/HabitsDay';
import { Ledger } from './examples/Ledger';
import { Morning } from './examples/Morning';
import { NewSection } from './examples/NewSection';
import { Rest } from './examples/Rest';
import { Talk } from './examples/Talk';
import { Voice } from './examples/Voice';
import { Row } from './Sample';
import { Buttons } from './sections/Buttons';
import { Charts } from './sections/Charts';
import { Colours } from './sections/Colours';
import { Figures } from './sections/Figures';
import { Forms } from './sections/Forms';
import { Inputs } from './sections/Inputs';
import { Older } from './sections/Older';
import { Places } from './sections/Places';
import { ProgressPieces } from './sections/Progress';
import { Questions } from './sections/Questions';
import { Rows } from './sections/Rows';
import { Sections } from './sections/Sections';
import { Services } from './sections/Services';
import { Settings } from './sections/Settings';
import { Sheets } from './sections/Sheets';
import { Sound } from './sections/Sound';
import { Surfaces } from './sections/Surfaces';
import { Times } from './sections/Times';
import { Tours } from './sections/Tours';
import { Widgets } from './sections/Widgets';

/** The pages of the kit. Every new component is shown here in all tones and states. */
const PAGES: Record<string, ComponentType> = {
  surfaces: Surfaces,
  buttons: Buttons,
  progress: ProgressPieces,
  charts: Charts,
  times: Times,
  settings: Settings,
  forms: Forms,
  places: Places,
  rows: Rows,
  inputs: Inputs,
  questions: Questions,
  figures: Figures,
  sheets: Sheets,
  sections: Sections,
  sound: Sound,
  services: Services,
  tours: Tours,
  widgets: Widgets,
  colours: Colours,
  older: Older,
};

/** Complete screens made of the kit, for comparison with new ones. */
const EXAMPLES: Record<string, ComponentType> = {
  morning: Morning,
  food: FoodDay,
  habits: HabitsDay,
  rest: Rest,
  voice: Voice,
  section: GardenSection,
  newSection: NewSection,
  ledger: Ledger,
  talk: Talk,
  focus: Focus,
  breath: Breath,
};

type Params = { chapter?: string; section?: SectionId };

/** All pages at once, which takes a moment to draw. */
const ALL = 'all';
const Everything = () => Object.entries(PAGES).map(([name, Chapter]) => <Chapter key={name} />);

/** Shows every component in the colours of any section. Only for developers. */
export function Kit({ route }: { route?: { params?: Params } }) {
  const [chapter, setChapter] = useState(route?.params?.chapter ?? ALL);
  const [section, setSection] = useState<SectionId>(route?.params?.section ?? 'inicio');
  const Example = EXAMPLES[chapter];
  const Chapter = PAGES[chapter] ?? Everything;
  if (Example) return <Example />;
  return (
    <Screen
      key={section}
      section={section}
      title="Kit"
      subtitle={pick(
        'Todos los componentes, en los colores de cualquier sección.',
        'Every component, in the colours of any section.',
      )}
    >
      <Row>
        {[ALL, ...Object.keys(PAGES), ...Object.keys(EXAMPLES)].map((name) => (
          <Pill key={name} label={name} selected={name === chapter} onPress={() => setChapter(name)} />
        ))}
      </Row>
      <Row>
        {(Object.keys(SECTION_ACCENTS) as SectionId[]).map((id) => (
          <Pill
            key={id}
            label={id}
            tone="tinted"
            tint={SECTION_ACCENTS[id].light}
            selected={id === section}
            onPress={() => setSection(id)}
          />
        ))}
      </Row>
      <ThemeSelector />
      <Chapter />
    </Screen>
  );
}
