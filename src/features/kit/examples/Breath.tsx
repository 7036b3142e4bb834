/*
 * Draws a breathing exercise screen in which a pale disc pulses behind a darker one that carries
 * the instruction and the count. Stage receives the discs as its sky, the button as its controls
 * and the rounds left as its children. The texts and numbers are constants, so only the motion
 * changes.
 */
import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { useWayBack } from '#/ui/buttons/BackButton';
import { Breathe } from '#/ui/motion';
import { Stage, StageControls } from '#/ui/stage/Stage';
import { Words } from '#/ui/text/Words';

/** The same kind of screen with its main element in the sky. */
export function Breath() {
  const leave = useWayBack();
  return (
    <Stage
      title={pick('Calmar', 'Calm down')}
      subtitle="4-7-8"
      onLeave={leave}
      accent="#0E8A99"
      horizon={0.68}
      sky={
        <>
          <Breathe scaleTo={1.3} from={0.25} to={0.5} duration={4000} style={styles.around}>
            <View style={styles.light} />
          </Breathe>
          <View style={styles.circle}>
            <Words as="displayMedium">{pick('Inspira', 'Breathe in')}</Words>
            <Words as="numericHuge">4</Words>
          </View>
        </>
      }
      controls={<StageControls main={{ icon: 'pause', title: pick('Pausar', 'Pause'), onPress: () => {} }} />}
    >
      <Words as="bodyLarge" center>
        {pick('Quedan 3 vueltas.', '3 rounds left.')}
      </Words>
    </Stage>
  );
}

/**
 * Both discs take width, height and radius from this, which keeps them round: 230 / 2 gives a
 * radius of 115. Scaled by 1.3, the light is 299 wide and shows about 34 beyond each side of the
 * circle.
 */
const SIDE = 230;

const styles = StyleSheet.create({
  around: { position: 'absolute' },
  light: { width: SIDE, height: SIDE, borderRadius: SIDE / 2, backgroundColor: '#8FD8F0' },
  circle: {
    width: SIDE,
    height: SIDE,
    borderRadius: SIDE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(14, 102, 113, 0.9)',
  },
});
