import { instead } from '#/core/failure';
import { getLocale } from '#/i18n/language';
import { hushDevice, sayByDevice } from '#/platform/deviceVoice';
import { splitForTTS } from '#/services/speech';
import { isFloorHeld, leaveFloor, takeFloor } from './floor';

/** How a spoken text came to its end. */
export type VoiceEnd = 'finished' | 'stopped' | 'failed';

/** In characters: some browsers stop in the middle of longer texts. */
const AT_ONCE = 200;

/**
 * Says something at once in the device's own voice, which needs no server: a prompt, a count. Whatever was heard
 * before pauses, and `pauseSound` ends it. Answers how it came to its end.
 */
export async function say(text: string): Promise<VoiceEnd> {
  if (isFloorHeld()) return 'stopped';
  let isStopped = false;
  const speaker = {
    pause() {
      isStopped = true;
      hushDevice();
    },
  };
  takeFloor(speaker);
  const pieces = splitForTTS(text, AT_ONCE);
  for (const piece of pieces) {
    const isHeard = await sayByDevice(piece, getLocale()).catch(instead(false));
    if (isStopped) return 'stopped';
    if (!isHeard) {
      leaveFloor(speaker);
      return 'failed';
    }
  }
  leaveFloor(speaker);
  return pieces.length ? 'finished' : 'failed';
}
