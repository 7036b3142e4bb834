/**
 * Blocks of the home that other areas bring. Until one does, there is neither a gap nor a dead button.
 * `coachLine` stands below the day, `reflection` on its hill, `freeDays` after them, `recap` at the foot of the page. The
 * others have a place of the user's choice: `sections.ts` holds their names and icons.
 */
export type HomeBlockOfArea =
  | 'coachLine'
  | 'companion'
  | 'freeDays'
  | 'household'
  | 'recap'
  | 'reflection'
  | 'routine'
  | 'shopping'
  | 'study';
