import { syncHealthScoreNudge } from '#/features/health/healthScoreNudge';
import { hasHealthStore } from '#/platform/healthStore';
import { whenSettled } from '#/platform/idle';
import { isCommunityConfigured } from '#/services/backend';
import { communityAsks } from '#/services/community/asks';
import { toOthers } from '#/services/community/shoppingGroup';
import { navigate } from '#/services/navigation';
import { running } from '#/state/running';
import { slots } from '#/state/slots';
import { buildExecutor, describeAction } from '#/state/tools/executor';
import { DictationButton } from '#/ui/buttons/DictationButton';
import { offerDictation } from '#/ui/fields/TextField';
import { AREAS } from './areas';
import type { Area } from './areas/area';

// Fills the slots through which the state calls services and features, which it can't import. Their code is loaded when
// first needed.

slots.askFirstPermissions = async () =>
  (await import('#/services/firstPermissions')).runFirstRunPermissions();

slots.executor = async () => {
  slots.describeAction = describeAction;
  return buildExecutor();
};

/** The reminders of all areas. If those of one area can't be loaded, a warning is logged and the others still work. */
slots.reminding = async () => {
  const loaded = await Promise.all(
    Object.entries(AREAS as Record<string, Area>).map(([name, { reminders }]) =>
      reminders?.().catch((error) => console.warn(`No reminders of ${name}`, error)),
    ),
  );
  return loaded.filter((area) => !!area);
};

/**
 * Resolves when the first screen is visible. The state asks for today's steps earlier, which would slow down the start.
 */
let started: Promise<void> | null = null;
const afterStart = () => {
  started ??= new Promise((resolve) => void whenSettled(resolve));
  return started;
};

if (hasHealthStore())
  slots.health = async () => {
    await afterStart();
    return (await import('#/features/health/store/healthStore')).healthStore;
  };

slots.nudgeHealthScore = async (state) => {
  await afterStart();
  return syncHealthScoreNudge(state);
};

// Without a backend there are no groups, so the buttons for them aren't shown.
if (isCommunityConfigured()) {
  slots.shareMoment = (moment) => void communityAsks.ask({ what: 'moment', ...moment });
  slots.beginTogether = (mode, accent) => void communityAsks.ask({ what: 'together', mode, accent });
  slots.openSharedShopping = () => void navigate('SharedShopping');
  toOthers.handOver = async (ids) =>
    (await import('#/state/actions/sharedList')).handOver(running.state, ids);
  toOthers.takeBack = async (names) =>
    (await import('#/state/actions/sharedList')).takeBack(running.state, names);
}

offerDictation(DictationButton);
