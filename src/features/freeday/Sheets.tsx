import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import type { FreeDaySheets } from './FreeDaysBlock';
import { FreeInterestsSheet } from './InterestsSheet';
import { FreeDayOptionsSheet } from './OptionsSheet';
import { FreeDayPlanSheet } from './plan/FreeDayPlanSheet';

/** All sheets that can be opened from the free days on the home. Only one is open at a time. */
export function Sheets({ sheet, onSheet, title, free }: FreeDaySheets) {
  const close = () => onSheet(null);
  const idea = typeof sheet === 'object' && sheet ? sheet.idea : null;
  return (
    <>
      <FreeDayOptionsSheet
        visible={sheet === 'options'}
        title={title}
        ideas={free.ideas}
        state={free.busy ? 'busy' : free.hasFailed ? 'failed' : 'idle'}
        problem={free.problem}
        onPickIdea={(picked) => onSheet({ idea: picked })}
        onAskAI={() => void free.askMore()}
        onOpenInterests={() => onSheet('interests')}
        onGetaway={
          free.days > 1 && routeVisible('Travel')
            ? () => {
                close();
                navigate('Travel');
              }
            : undefined
        }
        onClose={close}
      />
      <FreeInterestsSheet visible={sheet === 'interests'} onClose={close} />
      <FreeDayPlanSheet
        idea={idea}
        startISO={free.startISO}
        days={free.days}
        tier={free.tier}
        onClose={close}
      />
    </>
  );
}
