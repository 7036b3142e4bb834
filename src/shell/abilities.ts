import { slots } from '#/state/slots';
import { DictationButton } from '#/ui/buttons/DictationButton';
import { offerDictation } from '#/ui/fields/TextField';
import { AREAS } from './areas';
import type { Area } from './areas/area';

// What the app state calls and other rooms can do. Each ability is loaded when it is first asked for.

slots.askFirstPermissions = async () =>
  (await import('#/services/firstPermissions')).runFirstRunPermissions();

/** An area whose reminders can't be loaded keeps nobody else from being reminded. */
slots.reminding = async () => {
  const loaded = await Promise.all(
    Object.entries(AREAS as Record<string, Area>).map(([name, { reminders }]) =>
      reminders?.().catch((error) => console.warn(`No reminders of ${name}`, error)),
    ),
  );
  return loaded.filter((area) => !!area);
};

offerDictation(DictationButton);
