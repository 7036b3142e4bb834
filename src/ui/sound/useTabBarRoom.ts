import { useNowPlaying } from '#/services/sound/nowPlaying';
import { dimensions } from '#/theme/tokens';

const PLAYER = 100;

/** What a page leaves free at its foot for the tab bar, and for the player while there is one. */
export const useTabBarRoom = (): number => dimensions.tabBarClearance + (useNowPlaying() ? PLAYER : 0);
