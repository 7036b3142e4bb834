import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { DayBricks } from '#/ui/charts/DayBricks';
import { DayColumns } from '#/ui/charts/DayColumns';
import { Tick } from '#/ui/choices/Tick';
import { InColumn } from '#/ui/screen/Screen';
import { Card, type CardTone } from '#/ui/surfaces/Card';
import { Hill } from '#/ui/surfaces/Hill';
import { Actions, Letter } from '#/ui/surfaces/Letter';
import { LiveAura } from '#/ui/surfaces/LiveAura';
import { Dashed, Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { Sample } from '../Sample';

const TONES: CardTone[] = ['default', 'outlined', 'tinted', 'glass', 'bento', 'hero'];
const SPENT = [38, 24, 56, 15, 72, 30, 22, 8, 44, 28, 53, 20, 34, 19];

/** A hill with its own outline. It must end in the colour of the hill below it. */
function Mountain() {
  const { hill } = useAccentColours();
  return (
    <Svg width="100%" height={110} viewBox="0 0 412 110" preserveAspectRatio="none" aria-hidden>
      <Path d="M0 80C70 84 120 8 200 4S330 70 412 60V110H0Z" fill={hill} />
    </Svg>
  );
}

export function Surfaces() {
  const [done, setDone] = useState(false);
  return (
    <>
      <Sample
        title={pick('Superficies', 'Surfaces')}
        rule={pick(
          'Lo pendiente lleva borde y sombra; lo hecho queda plano. El borde es del color de la sección.',
          'What is still to do has a border and a shadow, what is done is flat. The border has the colour of the section.',
        )}
      >
        <View style={styles.grid}>
          {TONES.map((tone) => (
            <Card key={tone} tone={tone} style={styles.card}>
              <Words as="h4">{tone}</Words>
            </Card>
          ))}
          <Card
            style={styles.card}
            onPress={() => {}}
            accessibilityLabel={pick('Se puede tocar', 'Can be tapped')}
          >
            <Words as="h4">{pick('Se puede tocar', 'Can be tapped')}</Words>
          </Card>
          <Card style={styles.card} loading />
        </View>
        <Panel flat={done}>
          <Thing
            done={done}
            leading={
              <Tick
                done={done}
                label={pick('Regar las plantas', 'Water the plants')}
                onPress={() => setDone(!done)}
              />
            }
            title={pick('Regar las plantas', 'Water the plants')}
            note={
              done
                ? pick('Hecho: plano, sin borde', 'Done: flat, without a border')
                : pick('Márcalo', 'Tick it')
            }
          />
        </Panel>
        <Dashed onPress={() => {}} label={pick('Libre 1 h 30 min', 'Free for 1 h 30 min')}>
          <Words tone="secondary">{pick('Libre 1 h 30 min', 'Free for 1 h 30 min')}</Words>
        </Dashed>
      </Sample>

      <Sample
        title={pick('La loma', 'The hill')}
        rule={pick(
          'Una por pantalla, con un número, una frase y dos botones.',
          'One per screen, with a number, a sentence and two buttons.',
        )}
      >
        <Hill>
          <View>
            <Words as="h4">{pick('Hoy puedes gastar', 'You can spend today')}</Words>
            <BigNumber>$186,400</BigNumber>
            <Words>{pick('Quedan $3,168,800 para 17 días.', '$3,168,800 left for 17 days.')}</Words>
          </View>
          <DayColumns values={SPENT} days={31} ahead={38} label={pick('Gasto por día', 'Spending by day')} />
          <Actions>
            <PrimaryButton tone="white" leadingIcon="add" title={pick('Registrar gasto', 'Log an expense')} />
            <PrimaryButton variant="secondary" leadingIcon="swap-horizontal" title={pick('Mover', 'Move')} />
          </Actions>
        </Hill>
      </Sample>

      <Sample
        title={pick('Otras formas de la loma', 'Other shapes of the hill')}
        rule={pick(
          'Más llana, para apoyar una gráfica encima, o con un contorno propio.',
          'Flatter, so that a chart can stand on it, or with an outline of its own.',
        )}
      >
        <View style={styles.standing}>
          <InColumn>
            <DayBricks
              names={false}
              most={8}
              brick={9}
              days={[5, 8, 6, 3, 4, 7, 2].map((count, at) => ({ key: String(at), name: String(at), count }))}
            />
          </InColumn>
        </View>
        <Hill rise={8}>
          <Words as="displayMedium">
            {pick('El jueves fue tu mejor día.', 'Thursday was your best day.')}
          </Words>
        </Hill>
        <Hill crest={<Mountain />}>
          <Words as="displayMedium">{pick('El inglés pide un empujón', 'English wants a push')}</Words>
        </Hill>
      </Sample>

      <Sample
        title={pick('La carta', 'The letter')}
        rule={pick(
          'Lo que toca hacer ahora, con el único botón lleno de la pantalla.',
          'What to do now, with the only filled button of the screen.',
        )}
      >
        <Letter
          note={pick('¡Racha de 10 días en Leer! Enorme.', 'Ten days of reading in a row. Huge.')}
          sentence={pick('Te queda una cosa y el día es redondo.', 'One thing left and the day is whole.')}
          onClose={() => {}}
          actions={
            <>
              <PrimaryButton leadingIcon="moon" title={pick('Cerrar el día', 'Close the day')} />
              <PrimaryButton variant="ghost" title={pick('¿Por qué?', 'Why?')} />
            </>
          }
        >
          <Thing
            icon="shirt-outline"
            title={pick('Deja lista la ropa', 'Lay out your clothes')}
            note={pick('Mañana sales a las 7:30', 'You leave at 7:30 tomorrow')}
            onPress={() => {}}
          />
        </Letter>
      </Sample>

      <Sample
        title={pick('Voz', 'Voice')}
        rule={pick(
          'Los comentarios de la app y de los coaches van sin caja.',
          'Remarks by the app and the coaches have no box.',
        )}
      >
        <Remark onPress={() => {}}>
          {pick('Tienes libre la tarde del jueves. ¿Pádel?', 'Thursday afternoon is free. Padel?')}
        </Remark>
        <Remark emoji="🥑" name="Daz">
          {pick('Hoy te faltan 46 g de proteína.', 'You are 46 g of protein short today.')}
        </Remark>
        <Heading icon="sunny-outline" note="412 kcal" right={pick('3 de 3', '3 of 3')}>
          {pick('Desayuno', 'Breakfast')}
        </Heading>
        <Panel>
          <Inset>
            <Words>
              {pick('Los renglones de un panel van pegados.', 'Rows of a panel have no gap between them.')}
            </Words>
          </Inset>
          <Inset tinted>
            <Words as="bodySmall" tone="secondary">
              {pick(
                'Una franja de color pertenece al renglón de arriba.',
                'A tinted strip belongs to the row above it.',
              )}
            </Words>
          </Inset>
        </Panel>
      </Sample>

      <Sample
        title="Aura"
        rule={pick(
          'Solo en la cámara, alrededor de lo que se enfoca.',
          'Only in the camera, around what it is pointed at.',
        )}
      >
        <View style={styles.aura}>
          <LiveAura width={388} frame={{ left: 74, top: 30, width: 240, height: 90 }} />
        </View>
      </Sample>
    </>
  );
}

const styles = StyleSheet.create({
  standing: { marginBottom: -spacing.xs },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  card: { width: '48.5%', minHeight: 76 },
  aura: { height: 150, borderRadius: 24, overflow: 'hidden' },
});
