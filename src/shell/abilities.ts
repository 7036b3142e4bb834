import { slots } from '#/state/slots';
import { DictationButton } from '#/ui/buttons/DictationButton';
import { offerDictation } from '#/ui/fields/TextField';

// What the app state calls and other rooms can do. Each ability is loaded when it is first asked for.

slots.askFirstPermissions = async () =>
  (await import('#/services/firstPermissions')).runFirstRunPermissions();

offerDictation(DictationButton);
