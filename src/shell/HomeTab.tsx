import { useEffect } from 'react';
import { HomeScreen } from '#/features/home/HomeScreen';
import { boardNow } from '#/features/home/useBoard';
import { whenIdle } from '#/platform/idle';
import { AREA_BLOCKS } from './homeBlocks';
import { FunctionSearch, preloadSearch } from './search';
import { preloadWidgets, WIDGET_COMPONENTS } from './widgets';

// While the records of the day are read.
preloadWidgets(boardNow());

/** The home, with the widgets that the areas have brought, and the way to everything else. */
export function HomeTab() {
  useEffect(() => whenIdle(preloadSearch), []);
  return <HomeScreen widgets={WIDGET_COMPONENTS} blocks={AREA_BLOCKS} Search={FunctionSearch} />;
}
