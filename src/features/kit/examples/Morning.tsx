/*
 * Draws a home screen for an early hour, with a letter that suggests a walk, a hill with the day's
 * progress, a remark and a short agenda, one below the other inside Screen. It holds no state:
 * progress, streak and hour are constants written into the layout. The agenda is the one list,
 * built by a function during render and mapped to rows that each show a time, an icon and an open
 * tick.
 */
import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tally } from '#/ui/charts/Progress';
import { Streak } from '#/ui/charts/Streak';
import { Tick } from '#/ui/choices/Tick';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Actions, Letter } from '#/ui/surfaces/Letter';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Strong, Words } from '#/ui/text/Words';

/**
 * Called while rendering, so pick chooses the texts each time. The at field takes a clock time or
 * a word, as it is only shown and not sorted or parsed; rows appear in the order written. The
 * title is also the React key and the label of the tick, so two events need different titles.
 */
const agenda = () => [
  {
    at: '9:30',
    icon: 'people',
    title: pick('Junta de equipo', 'Team meeting'),
    note: pick('Hoy · Sala 2', 'Today · Room 2'),
  },
  {
    at: pick('Hoy', 'Today'),
    icon: 'card',
    title: pick('Recibo de luz', 'Power bill'),
    note: pick('$42 · vence hoy', '$42 · due today'),
  },
];

/** The home screen in the morning. */
export function Morning() {
  // Used for the agenda icons, and called without a colour, so the hook decides which accent
  // applies.
  const { ink } = useAccentColours();
  // The hour is a decimal: 7.7 stands for 7 hours and 0.7 × 60 = 42 minutes. The 5 and 12 of the
  // tally appear again in the sentence below it, so they have to be changed in both places.
  return (
    <Screen
      home
      section="inicio"
      hour={7.7}
      right={
        <>
          <RoundButton icon="search" label={pick('Buscar', 'Search')} />
          <RoundButton icon="menu" label={pick('Menú', 'Menu')} />
        </>
      }
    >
      <Letter
        icon="sunny-outline"
        eyebrow={pick('Tu día en breve', 'Your day in brief')}
        sentence={pick('Buenos días. Vienes con buena energía.', 'Good morning. You come with good energy.')}
        onClose={() => {}}
      >
        <Inset>
          <Words as="h3">{pick('Camina antes de la junta', 'Walk before the meeting')}</Words>
          <Words tone="secondary">
            {pick('Veinte minutos y cierras tu anillo de pasos.', 'Twenty minutes close your step ring.')}
          </Words>
          <Actions>
            <PrimaryButton title={pick('Caminar', 'Walk')} leadingIcon="walk" />
            <PrimaryButton title={pick('¿Por qué?', 'Why?')} variant="ghost" tint="#0F766E" />
          </Actions>
        </Inset>
      </Letter>
      <Hill>
        <View>
          <Words as="h2">{pick('La mañana es tuya', 'The morning is yours')}</Words>
          <Words as="bodySmall" tone="secondary">
            {pick('Martes 14 de octubre', 'Tuesday, October 14')}
          </Words>
        </View>
        <Tally done={5} total={12} height={8} />
        <Words>
          <Strong>5</Strong> {pick('de 12 cosas hechas', 'of 12 things done')}
        </Words>
        <Streak week={[true, false, false, false, false, false, false]} today={1}>
          {pick('9 días seguidos', '9 days in a row')}
        </Streak>
        <Actions>
          <PrimaryButton
            variant="secondary"
            leadingIcon="play"
            title={pick('Reflexión de la mañana', 'Morning reflection')}
          />
        </Actions>
      </Hill>
      <Remark onPress={() => {}}>
        {pick(
          'Con la caminata temprano te queda libre la tarde.',
          'With an early walk your afternoon stays free.',
        )}
      </Remark>
      <Heading right={pick('Día ligero', 'Light day')}>
        {pick('Hoy y lo que viene', 'Today and next')}
      </Heading>
      <Panel>
        {agenda().map((event) => (
          <Thing
            key={event.title}
            leading={
              <View style={styles.when}>
                <Words as="h4" style={styles.hour}>
                  {event.at}
                </Words>
                <Icon name={event.icon} size={18} color={ink} />
              </View>
            }
            title={event.title}
            note={event.note}
            trailing={<Tick done={false} size={28} label={event.title} onPress={() => {}} />}
          />
        ))}
      </Panel>
    </Screen>
  );
}

/**
 * The minimum width lines up the icons of rows with short times: each starts at 40 + 10 = 50. A
 * text wider than 40 pushes its own icon to the right.
 */
const styles = StyleSheet.create({
  when: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  hour: { minWidth: 40 },
});
