import { useIsFocused } from '@react-navigation/core';
import type { TourKey } from '#/data/tourFlags';
import { FirstTour } from '#/ui/tour/FirstTour';

/** Who has been shown around the app knows the home, too. */
const TELLS: readonly TourKey[] = ['welcome', 'inicio'];

/** Greets whoever sees their home for the first time. */
export const WelcomeWalkthrough = () => <FirstTour tour="welcome" tells={TELLS} isDue={useIsFocused()} />;
