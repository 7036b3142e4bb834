import { useState } from 'react';
import { View } from 'react-native';
import { pick } from '#/i18n/pick';
import { InColumn } from '#/ui/screen/Screen';
import { Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { DayRibbon } from '#/ui/time/DayRibbon';
import { FreeTime, Ribbon, RibbonPiece } from '#/ui/time/Ribbon';
import { Steps } from '#/ui/time/Steps';
import { Sample } from '../Sample';

const at = (hour: number, minute = 0) => hour * 60 + minute;
const NOW = at(12, 45);
const nothing = () => {};

/** Components for times, days and sequences. */
export function Times() {
  const [open, setOpen] = useState(true);
  const dentist = (
    <RibbonPiece
      from={at(12)}
      to={at(13)}
      now={NOW}
      icon="medkit"
      color="#C62828"
      title={pick('Dentista', 'Dentist')}
      note={pick('Dra. Salas, piso 3', 'Dr. Salas, 3rd floor')}
      expanded={open}
      onPress={() => setOpen(!open)}
      trailing={<Icon name={open ? 'chevron-up' : 'chevron-down'} size={18} style={{ marginTop: 10 }} />}
    />
  );
  return (
    <Sample
      title={pick('La cinta del día', "The day's ribbon")}
      rule={pick(
        'La altura es la duración. Lo que está en curso se llena hasta la hora actual; el tiempo libre va a rayas.',
        'The height is the duration. The current event is filled up to the present; free time is dashed.',
      )}
    >
      <Ribbon>
        <RibbonPiece
          from={at(9, 30)}
          to={at(10, 30)}
          now={NOW}
          icon="people"
          color="#B0477A"
          title={pick('Junta de equipo', 'Team meeting')}
          note={pick('Sala 2', 'Room 2')}
        />
        <FreeTime from={at(10, 30)} to={at(12)} now={NOW} onPress={nothing} />
        {open ? (
          <Panel>
            <View style={{ paddingVertical: 8 }}>{dentist}</View>
            <RowActions
              actions={[
                { title: pick('Hecho', 'Done'), icon: 'checkmark', onPress: nothing },
                { title: pick('Editar', 'Edit'), icon: 'pencil', onPress: nothing },
                { title: pick('Mover', 'Move'), icon: 'swap-vertical', onPress: nothing },
                {
                  title: pick('Eliminar', 'Delete'),
                  icon: 'trash-outline',
                  onPress: nothing,
                  danger: true,
                },
              ]}
            />
          </Panel>
        ) : (
          dentist
        )}
        <RibbonPiece
          from={at(14)}
          to={at(18)}
          now={NOW}
          icon="briefcase"
          title={pick('En el trabajo', 'At work')}
        />
        <RibbonPiece
          from={at(18, 30)}
          to={at(19)}
          now={NOW}
          icon="school"
          color="#5B5FC7"
          title={pick('Recoger a Mateo', 'Pick up Mateo')}
          warning={pick('Se cruza con Pádel', 'Crosses with padel')}
          onPress={nothing}
        />
        <RibbonPiece
          from={at(18, 45)}
          to={at(20, 15)}
          now={NOW}
          icon="football"
          color="#C2500F"
          title={pick('Pádel con Andrés', 'Padel with Andrés')}
          onPress={nothing}
        />
      </Ribbon>
      <Heading>{pick('La misma cinta, acostada', 'The same ribbon, lying')}</Heading>
      <InColumn>
        <DayRibbon
          hours
          height={46}
          begin={8}
          end={21}
          pieces={[
            { key: 'work', from: at(9), to: at(15), icon: 'briefcase', look: 'quiet' },
            { key: 'new', from: at(17, 30), to: at(18, 30), icon: 'medkit', color: '#C62828' },
            { key: 'ball', from: at(19), to: at(20, 30), icon: 'football', color: '#C2500F', look: 'soft' },
          ]}
        />
      </InColumn>
      <InColumn>
        <DayRibbon
          lit
          now={NOW}
          pieces={[
            { key: 'team', from: at(10), to: at(11), icon: 'people', color: '#B0477A', look: 'soft' },
            { key: 'ball', from: at(17, 30), to: at(18, 30), icon: 'football', color: '#C2500F' },
          ]}
        />
      </InColumn>
      <InColumn>
        <DayRibbon
          lit
          pieces={[
            { key: 'tutor', from: at(17), to: at(17, 45), color: '#55791A', crosses: true },
            {
              key: 'ball',
              from: at(17, 30),
              to: at(18, 30),
              icon: 'football',
              color: '#C2500F',
              crosses: true,
            },
          ]}
        />
      </InColumn>
      <Path />
    </Sample>
  );
}

/** Steps in a fixed order: a goal, a saved plan, a process. */
function Path() {
  const [done, setDone] = useState(['exam']);
  const tick = (key: string) =>
    setDone(done.includes(key) ? done.filter((one) => one !== key) : [...done, key]);
  const mine = { done: true, onTick: nothing };
  return (
    <>
      <Heading right={`${done.length} / 3`}>{pick('Un camino de pasos', 'A path of steps')}</Heading>
      <Panel>
        <View style={{ paddingTop: 14 }}>
          <Steps
            steps={[
              { key: 'exam', title: pick('Hacer un examen de muestra', 'Take a sample exam') },
              {
                key: 'grammar',
                title: pick('Repasar pasivas y condicionales', 'Review passives and conditionals'),
                right: pick('esta semana', 'this week'),
                warns: true,
              },
              { key: 'essay', title: pick('Escribir dos redacciones', 'Write two essays'), right: '25 may' },
            ].map((step) => ({ ...step, done: done.includes(step.key), onTick: () => tick(step.key) }))}
          />
        </View>
      </Panel>
      <Heading>{pick('Punteado, aún no es real', 'Dotted, not real yet')}</Heading>
      <Steps
        dotted
        steps={[
          {
            ...mine,
            key: 'trip',
            title: pick('Crear el viaje', 'Create the trip'),
            note: pick('En Viajes, con maleta y presupuesto', 'In Travel, with luggage and budget'),
            right: pick('hoy', 'today'),
            color: '#55791A',
          },
          {
            key: 'papers',
            title: pick('Papeles y maleta', 'Papers and luggage'),
            note: pick('DNI, seguro, cargador y 8 cosas más', 'ID, insurance, charger and 8 more things'),
          },
          { key: 'sleep', title: pick('Dónde dormir', 'Where to sleep'), note: 'Hostal del Turia, 4,6' },
          {
            ...mine,
            key: 'back',
            title: pick('Vuelta', 'Way back'),
            note: pick('En tu agenda', 'In your agenda'),
            right: pick('dom 24, 18:00', 'Sun 24, 18:00'),
          },
        ]}
      />
    </>
  );
}
