import { useMemo } from 'react';
import { View } from 'react-native';
import { toBase64 } from '#/core/base64';
import { wavOf } from '#/core/wav';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { AudioPlayer, GlobalAudioControl } from '#/ui/sound/AudioPlayer';
import { ReadAloudButton, SmallVoice } from '#/ui/sound/ReadAloud';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { Row, Sample } from '../Sample';

const RATE = 8000;

/** Generates a humming sound, so that the player can be tried without a server. */
export function hum(seconds: number): string {
  const samples = Float32Array.from({ length: RATE * seconds }, (_, at) => {
    const time = at / RATE;
    const loudness = 0.14 * Math.sin((Math.PI * time) / 4) ** 2;
    return loudness * Math.sin(2 * Math.PI * (196 + 24 * Math.sin(time)) * time);
  });
  return `data:audio/wav;base64,${toBase64(wavOf(samples, RATE))}`;
}

export const words = () =>
  pick(
    'Ayer llegasteis tarde los tres, y nadie se enfadó. Hugo iba cantando y Vega, con un zapato en cada mano. Tú te reíste. Eso también es llegar. Hoy sal cinco minutos antes, y deja que canten.',
    'Yesterday all three of you came late, and nobody got angry. Hugo was singing, and Vega had a shoe in each hand. You laughed. That is arriving, too. Leave five minutes earlier today, and let them sing.',
  );

export function Sound() {
  const source = useMemo(() => ({ uri: hum(24) }), []);
  const title = pick('Tu reflexión', 'Your reflection');
  return (
    <View style={{ gap: spacing.md }}>
      <Sample
        title={pick('Reproductores', 'Players')}
        rule={pick(
          'La onda se calcula a partir del texto, no del sonido. Solo suena una voz a la vez en toda la app.',
          'The wave is computed from the text, not from the sound. Only one voice plays at a time in the whole app.',
        )}
      >
        <AudioPlayer source={source} text={words()} title={title} />
        <AudioPlayer source={{ uri: 'data:audio/wav;base64,AAAA' }} text={words()} onClose={() => {}} />
      </Sample>
      <Sample
        title={pick('Leer en voz alta', 'Reading aloud')}
        rule={pick(
          'Sin conexión, lee la voz del teléfono.',
          "Without a connection, the phone's own voice reads.",
        )}
      >
        <Row>
          <ReadAloudButton text={words()} />
          <SmallVoice text={words()} />
        </Row>
      </Sample>
      <Hill>
        <Words as="displayMedium">
          {pick('Sigue sonando cuando cambias de pantalla', 'It goes on when you change the screen')}
        </Words>
        <GlobalAudioControl source={source} text={words()} title={title} trackKey="kit" />
      </Hill>
    </View>
  );
}
