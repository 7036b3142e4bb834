import { HomeScreen } from '#/features/home/HomeScreen';
import { WIDGET_COMPONENTS } from './widgets';

/** The home, with the widgets that the areas have brought. */
export const HomeTab = () => <HomeScreen widgets={WIDGET_COMPONENTS} />;
