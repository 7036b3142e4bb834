import { HomeScreen } from '#/features/home/HomeScreen';
import { boardNow } from '#/features/home/useBoard';
import { preloadWidgets, WIDGET_COMPONENTS } from './widgets';

// While the records of the day are read.
preloadWidgets(boardNow());

/** The home, with the widgets that the areas have brought. */
export const HomeTab = () => <HomeScreen widgets={WIDGET_COMPONENTS} />;
