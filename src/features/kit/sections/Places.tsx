import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { MoodFaces } from '#/ui/people/MoodFaces';
import { Photo } from '#/ui/people/Photo';
import { Portrait } from '#/ui/people/Portrait';
import { Vazu } from '#/ui/people/Vazu';
import { InColumn } from '#/ui/screen/Screen';
import { Lands, SoftLand } from '#/ui/surfaces/SoftLand';
import { SunriseWindow } from '#/ui/surfaces/SunriseWindow';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { Named, Row, Sample } from '../Sample';

const nothing = () => {};

/** The companion at each stage, and the faces for moods. */
function Faces() {
  const [score, setScore] = useState(4);
  return (
    <Sample title={pick('Caras', 'Faces')}>
      <Row>
        {[0, 1, 2, 3, 4, 5].map((stage) => (
          <Vazu key={stage} stage={stage} size={100} />
        ))}
      </Row>
      <MoodFaces named label={pick('Tu ánimo', 'Your mood')} score={score} onScore={setScore} />
    </Sample>
  );
}

/** Avatars, photos and the coloured areas of a shared page. */
export function Places() {
  return (
    <>
      <Sample
        title={pick('Retratos', 'Portraits')}
        rule={pick(
          'Una foto o un emoji; si no hay, un icono o la inicial. Un lugar sin foto muestra el cielo de la hora indicada.',
          'A photo or an emoji; without one, an icon or the initial. A place without a photo shows the sky at the given hour.',
        )}
      >
        <Row>
          <Portrait name="Lucía" size={72} />
          <Portrait name="Lola" emoji="🐶" color="#C2410C" size={72} />
          <Portrait name="Calabaza" icon="car" color="#1878B0" size={72} onPress={nothing} />
          <Portrait name="Hugo" color="#6D4BD0" />
          <Portrait name="Vega" emoji="🦊" size={36} />
        </Row>
        <Row>
          {[8, 14, 20, 23].map((hour) => (
            <Named key={hour} name={`${hour}:00`}>
              <Photo hour={hour} width={84} height={64} />
            </Named>
          ))}
        </Row>
        <Row>
          <Photo hour={19} width={236} height={150} round={18} />
          <Photo icon="restaurant" width={56} />
        </Row>
      </Sample>
      <Faces />
      <Sample title={pick('Dibujo de un estado vacío', 'Picture for an empty state')}>
        <Row>
          <SunriseWindow icon="paw" size={150} />
          <SunriseWindow icon="paw" size={150} isLit />
        </Row>
      </Sample>
      <Sample
        title={pick('Tierras', 'Lands')}
        rule={pick(
          'En una pantalla con varias secciones, cada una tiene una loma de su color en lugar de una tarjeta.',
          'On a screen with several sections, each has a hill in its colour instead of a card.',
        )}
      />
      <SoftLand section="bienestar" behind={<View style={styles.sun} />}>
        <Heading>{pick('Tu energía hoy', 'Your energy today')}</Heading>
        <InColumn>
          <BigNumber size="numericHuge" unit={pick('Con energía', 'Recovered')}>
            78
          </BigNumber>
          <Words>
            {pick('Dormiste bien y tu pulso está estable.', 'You slept well, your pulse is stable.')}
          </Words>
          <Row>
            <PrimaryButton
              tone="white"
              leadingIcon="leaf"
              title={pick('Que hoy sea ligero', 'Keep today light')}
            />
          </Row>
        </InColumn>
      </SoftLand>
      <SoftLand section="miplan">
        <Heading right="312 kcal">{pick('Comidas de hoy', "Today's meals")}</Heading>
        <InColumn>
          <Row>
            {[8, 14, 20].map((hour) => (
              <Photo key={hour} hour={hour} width={110} height={84} round={18} />
            ))}
          </Row>
        </InColumn>
      </SoftLand>
      <Heading>{pick('Tus secciones', 'Your sections')}</Heading>
      <Lands
        rows={[
          {
            key: 'a',
            section: 'miplan',
            icon: 'restaurant',
            title: 'Mi Plan',
            note: '1/3',
            onPress: nothing,
          },
          {
            key: 'b',
            section: 'economia',
            icon: 'wallet',
            title: pick('Economía', 'Money'),
            note: '38 €',
            onPress: nothing,
          },
          {
            key: 'c',
            section: 'bienestar',
            icon: 'heart',
            title: pick('Bienestar', 'Wellness'),
            note: '7 h 25 min',
            onPress: nothing,
          },
          {
            key: 'd',
            section: 'hogar',
            icon: 'home',
            title: pick('Hogar', 'Home'),
            note: '1/4',
            onPress: nothing,
          },
          {
            key: 'e',
            section: 'inicio',
            icon: 'people',
            title: pick('Comunidad', 'Community'),
            note: '2',
            onPress: nothing,
          },
        ]}
      />
    </>
  );
}

const styles = StyleSheet.create({
  sun: {
    position: 'absolute',
    top: -14,
    left: 252,
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: '#FFB545',
    margin: spacing.xxs,
  },
});
