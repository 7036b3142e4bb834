import { useNowPlaying } from '#/services/sound/nowPlaying';
import { dimensions } from '#/theme/tokens';

const PLAYER = 100;

/** The space that a page leaves at the bottom for the tab bar and the small player. */
export const useTabBarRoom = (): number => dimensions.tabBarClearance + (useNowPlaying() ? PLAYER : 0);
