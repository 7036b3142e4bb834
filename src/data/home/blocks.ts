/** Blocks of the home that other areas bring. Until one does, there is neither a gap nor a dead button. */
export type HomeBlockOfArea =
  'companion' | 'coachLine' | 'freeDays' | 'household' | 'reflection' | 'routine' | 'shopping' | 'study';
