import { useState } from 'react';
import { pick } from '#/i18n/pick';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { type Arranged, type ArrangedCard, ArrangeSheet } from '#/ui/choices/ArrangeSheet';
import { Row, Sample } from '../Sample';

const CARDS: Record<string, ArrangedCard> = {
  now: { name: 'Lo de ahora', icon: 'sunny-outline', alwaysOn: true },
  sleep: { name: 'Sueño', icon: 'moon-outline' },
  mood: { name: 'Ánimo', icon: 'happy-outline' },
  journal: { name: 'Diario', icon: 'book-outline' },
  meds: { name: 'Medicinas', icon: 'medkit-outline' },
  water: { name: 'Agua', icon: 'water-outline' },
  steps: { name: 'Pasos', icon: 'footsteps-outline' },
  breath: { name: 'Respirar', icon: 'leaf-outline' },
  routines: { name: 'Rutinas', icon: 'repeat-outline' },
  cycle: { name: 'Ciclo', icon: 'ellipse-outline' },
  body: { name: 'Cuerpo', icon: 'body-outline' },
  health: { name: 'Salud', icon: 'fitness-outline' },
};

/** The user arranges the cards of a page with this sheet. */
function Arranging() {
  const [isOpen, setOpen] = useState(false);
  const [isAuto, setAuto] = useState(true);
  const [pins, setPins] = useState<string[]>(['sleep']);
  const [layout, setLayout] = useState<Arranged[]>(
    Object.keys(CARDS).map((id) => ({ id, visible: id !== 'cycle' })),
  );
  return (
    <Sample
      title={pick('Ordenar tarjetas', 'Arranging cards')}
      rule={pick(
        'El inicio y las secciones usan la misma hoja.',
        'The home screen and the sections use the same sheet.',
      )}
    >
      <Row>
        <PrimaryButton
          size="sm"
          variant="secondary"
          title={pick('Personalizar', 'Customize')}
          onPress={() => setOpen(true)}
        />
      </Row>
      <ArrangeSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        title={pick('Personaliza esta sección', 'Customize this section')}
        layout={layout}
        cardOf={(id) => CARDS[id] ?? { name: id }}
        onChange={setLayout}
        autoOrder={isAuto}
        onToggleAutoOrder={() => setAuto(!isAuto)}
        pins={pins}
        onTogglePin={(id) => setPins(pins.includes(id) ? pins.filter((pin) => pin !== id) : [...pins, id])}
      />
    </Sample>
  );
}

export const Sections = () => <Arranging />;
