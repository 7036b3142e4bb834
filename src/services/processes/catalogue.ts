import type { ProcessBlueprint } from './blueprint';
import { dinner } from './dinner';
import { budget, ledger, recover, weekend } from './everyday';
import { trip } from './trip';
import { week } from './week';

/** What can be planned in one go, with the words of the language in force. Money is written in the user's currency. */
export const buildBlueprints = (currency: string): ProcessBlueprint[] => [
  trip(currency),
  dinner(currency),
  week(),
  budget(currency),
  weekend(),
  recover(),
  ledger(),
];
