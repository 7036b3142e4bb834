/*
 * Renders a gallery of buttons, badges, marks and motion effects with fixed labels, so that their
 * variants can be compared side by side. The exported component draws the button sample itself and
 * then places the three private ones below it. Only the marks hold state, a single boolean; the
 * other press handlers are empty or absent.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { pick } from '#/i18n/pick';
import { useAccentColours } from '#/ui/accent';
import { AIButton } from '#/ui/buttons/AIButton';
import { HapticPressable } from '#/ui/buttons/HapticPressable';
import { MoreButton } from '#/ui/buttons/MoreButton';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { SideBySide } from '#/ui/buttons/SideBySide';
import { Tick } from '#/ui/choices/Tick';
import { Toggle } from '#/ui/fields/Toggle';
import { Aura, Breathe, Float, Pulse, Twinkle } from '#/ui/motion';
import { HillContext } from '#/ui/surfaces/hillContext';
import { IconBadge } from '#/ui/text/IconBadge';
import { Words } from '#/ui/text/Words';
import { Named, Row, Sample } from '../Sample';

/**
 * A function and not a constant, so that pick runs on each render. A constant would keep the
 * language that was in force when the module loaded.
 */
const save = () => pick('Guardar', 'Save');

function Badges() {
  // The first four badges differ only in size and the next four in tone, followed by one with
  // rounding turned off and one with an emoji in place of a named icon. The as const keeps the
  // sizes as literal types, where a plain array would widen them to string.
  return (
    <Sample
      title={pick('Insignias', 'Badges')}
      rule={pick(
        'Sin caja si el icono solo acompaña; con caja si nombra una categoría.',
        'No box where an icon accompanies words; a box where it names a category.',
      )}
    >
      <Row>
        {(['sm', 'md', 'lg', 'xl'] as const).map((size) => (
          <IconBadge key={size} name="leaf" size={size} />
        ))}
        <IconBadge name="checkmark" tone="vivid" />
        <IconBadge name="flash" tone="glow" />
        <IconBadge name="moon" tone="glass" />
        <IconBadge name="sparkles" tone="gradient" />
        <IconBadge name="wallet" rounded={false} />
        <IconBadge emoji="🥑" />
      </Row>
    </Sample>
  );
}

/**
 * The ticks and toggles share one boolean, and half of them get its negation, so both looks of
 * each kind are visible at any time. A press on one of them, or on the pressable text at the end,
 * swaps them all.
 */
function Marks() {
  const [on, setOn] = useState(true);
  // Negates the value of the current render and takes no argument. The first toggle can use setOn
  // directly, because it shows the value as it is and setOn stores what it is called with. The
  // second shows the negation, so storing its new value unchanged would be the wrong way round; it
  // uses turn instead.
  const turn = () => setOn(!on);
  return (
    <Sample title={pick('Marcas', 'Marks')}>
      <Row>
        <Tick done={on} onPress={turn} label={save()} />
        <Tick done={!on} onPress={turn} label={save()} icon="book-outline" />
        <Tick done={on} onPress={turn} label={save()} square />
        <Tick done={!on} onPress={turn} label={save()} square />
        <Toggle value={on} onChange={setOn} label={save()} />
        <Toggle value={!on} onChange={turn} label={save()} />
        <HapticPressable role="button" onPress={turn}>
          <Words as="h4">{pick('Vibra al tocar', 'Ticks when tapped')}</Words>
        </HapticPressable>
      </Row>
    </Sample>
  );
}

function Movement() {
  // One element used in five places. React elements are only descriptions, so each place mounts a
  // badge of its own, and the samples differ by nothing but the wrapper around it.
  const piece = <IconBadge name="sparkles" />;
  return (
    <Sample
      title={pick('Movimiento', 'Movement')}
      rule={pick(
        'Sin animación si el teléfono pide reducir el movimiento.',
        'Not animated if the phone is set to reduce motion.',
      )}
    >
      <Row>
        <Named name="Pulse">
          <Pulse scale={1.2}>{piece}</Pulse>
        </Named>
        <Named name="Breathe">
          <Breathe scaleTo={1.2}>{piece}</Breathe>
        </Named>
        <Named name="Float">
          <Float>{piece}</Float>
        </Named>
        <Named name="Twinkle">
          <Twinkle>{piece}</Twinkle>
        </Named>
        <Named name="Aura">
          <Aura duration={5000}>{piece}</Aura>
        </Named>
      </Row>
    </Sample>
  );
}

/**
 * The rows are grouped by what varies: variant, size, ground, tone, then state and tint, then the
 * pill and round shapes. The last two show layout: a pair in which each button has flex 1 and so
 * takes an equal share, and one button at full width.
 */
export function Buttons() {
  // The hill colour comes from the accent in force where the gallery is rendered, so the coloured
  // ground below follows that accent.
  const { hill } = useAccentColours();
  // The coloured ground is a plain View, so the hill context is provided by hand; without the
  // provider the buttons inside would read the value from further out and could not tell that they
  // stand on a hill. The tinted buttons show their tint as their title. Tint and title are
  // separate literals, so change both together.
  return (
    <>
      <Sample
        title={pick('Botones', 'Buttons')}
        rule={pick(
          'Un solo botón lleno por pantalla, al alcance del pulgar.',
          'Only one filled button per screen, within reach of the thumb.',
        )}
      >
        <Row>
          <PrimaryButton leadingIcon="checkmark" title={save()} />
          <PrimaryButton variant="secondary" title={pick('Editar', 'Edit')} />
          <PrimaryButton variant="outline" title={pick('Mover', 'Move')} />
          <PrimaryButton variant="ghost" title={pick('Ahora no', 'Not now')} />
          <PrimaryButton variant="danger" leadingIcon="trash" title={pick('Borrar', 'Delete')} />
        </Row>
        <Row>
          <PrimaryButton size="sm" title={pick('Chico', 'Small')} />
          <PrimaryButton title={pick('Mediano', 'Medium')} />
          <PrimaryButton size="lg" title={pick('Grande', 'Large')} />
        </Row>
        <HillContext.Provider value={true}>
          <View style={{ backgroundColor: hill, borderRadius: 24, padding: 12 }}>
            <Row>
              <PrimaryButton tone="white" leadingIcon="add" title={pick('Registrar', 'Log')} />
              <PrimaryButton variant="secondary" title={pick('Mover', 'Move')} />
              <PillButton title={pick('Rehacer', 'Redo')} />
            </Row>
          </View>
        </HillContext.Provider>
        <Row>
          <AIButton tone="gradient" title={pick('Crear mi plan', 'Make my plan')} />
          <PrimaryButton tone="hero" title={pick('Empezar', 'Start')} />
        </Row>
        <Row>
          <PrimaryButton disabled title={pick('Apagado', 'Disabled')} />
          <PrimaryButton loading title={save()} />
          <PrimaryButton tint="#FB7185" title="#FB7185" />
          <PrimaryButton tint="#FB7185" variant="secondary" title="#FB7185" />
          <PrimaryButton tint="#F0A868" variant="outline" title="#F0A868" />
        </Row>
        <Row>
          <PillButton icon="add" title={pick('Registrar', 'Log')} />
          <PillButton filled icon="checkmark" title={pick('Marcar', 'Tick')} />
          <RoundButton icon="add" label={pick('Añadir', 'Add')} />
          <RoundButton icon="options-outline" label={pick('Ajustes', 'Settings')} />
          <MoreButton label={pick('Más opciones', 'More options')} onPress={() => {}} />
        </Row>
        <SideBySide>
          <PrimaryButton variant="secondary" title={pick('Terminar', 'End')} style={{ flex: 1 }} />
          <PrimaryButton title={pick('Seguir', 'Go on')} style={{ flex: 1 }} />
        </SideBySide>
        <PrimaryButton fullWidth size="lg" title={pick('Siguiente', 'Next')} />
      </Sample>
      <Badges />
      <Marks />
      <Movement />
    </>
  );
}
