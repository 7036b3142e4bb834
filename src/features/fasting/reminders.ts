import { dayKey } from '#/core/days';
import { closingWindow } from '#/rules/fasting/changes';
import { eatsLater } from '#/rules/fasting/dinner';
import { isFastDay } from '#/rules/fasting/fastDay';
import { fastingHarms } from '#/rules/profile/cautions';
import { eatingWindow, runningFast } from '#/services/reminders/fasting';
import { dayAt, hardAt } from '#/state/dayAt';
import { LIMITING, OF_THE_DAY, type Reminding, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['fasting', 'reminders', ...OF_THE_DAY, ...LIMITING],
  sources: (app) => ({
    fasting: remindOfOne(
      app,
      'fasting',
      runningFast(() => !fastingHarms(app.state.limits), hardAt(app)),
      { also: [...OF_THE_DAY, ...LIMITING] },
    ),
    eatingWindow: remindOfOne(
      app,
      'fasting',
      eatingWindow(
        (fasting) => closingWindow(fasting, app.state.limits),
        // Who has eaten nothing all day isn't called to a last light meal, nor is anybody to a fast who mourns, gave blood, has a
        // dinner ahead or was ill until yesterday.
        (when) =>
          dayAt(app)(when).isHardWeek ||
          dayAt(app)(when).isAfterFever ||
          dayAt(app)(when).restsToday ||
          isFastDay(app.state, dayKey(when)) ||
          eatsLater(app.state, when),
      ),
      { also: [...OF_THE_DAY, ...LIMITING] },
    ),
  }),
};
