/*
 * Builds a page around one audio session. The value from useSession goes both to the ground props
 * spread onto the screen and to the hill, so the two follow the same playback.
 */
import { useMemo } from 'react';
import { pick } from '#/i18n/pick';
import { Screen } from '#/ui/screen/Screen';
import { SmallVoice } from '#/ui/sound/ReadAloud';
import { useSession } from '#/ui/sound/useTrack';
import { useVoiceGround, VoiceHill } from '#/ui/sound/VoiceHill';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { hum, words } from '../sections/Sound';

const HOUR = 7.7;

/** A screen whose main element is an audio player. */
export function Voice() {
  // The empty dependency list keeps one source object across renders; without it each render would
  // call hum again and create a new one.
  const source = useMemo(() => ({ uri: hum(24) }), []);
  const playing = useSession({ trackKey: 'voice', source, text: words() });
  // Splits at a space that follows a full stop; the lookbehind keeps the stop. "One. Two. Three."
  // gives "One." as first and "Two.", "Three." as rest.
  const [first, ...rest] = words().split(/(?<=\.) /);
  return (
    <Screen
      section="inicio"
      hour={HOUR}
      title={pick('Diario del coach', 'The coach’s diary')}
      subtitle={pick('38 entradas', '38 entries')}
      {...useVoiceGround(playing)}
    >
      <VoiceHill playing={playing} text={words()} hour={HOUR}>
        <Words as="displayMedium">{first}</Words>
        <Words as="bodyLarge">{rest.join(' ')}</Words>
        <Words as="bodySmall" tone="secondary">
          {pick('Reflexión de hoy, 7:40', 'Today’s reflection, 7:40')}
        </Words>
      </VoiceHill>
      <Heading>{pick('Ayer', 'Yesterday')}</Heading>
      <SmallVoice text={words()} />
    </Screen>
  );
}
