import { type DayKey, isDayKey } from '#/core/days';
import { readList, textOr } from '#/core/read';
import { COMMUNITY_SEEN } from '#/storage/keys';
import { createStored } from '#/storage/stored';

/** A day on which a group meets in person. */
export type Meeting = { groupId: string; itemId: string; day: DayKey; group: string; place: string };

/** The meetings of the user's groups as they were last seen. They are known without asking the groups. */
export const knownMeetings = createStored<readonly Meeting[]>({
  key: `${COMMUNITY_SEEN}meetings`,
  initial: [],
  read: (stored) =>
    readList(stored, ({ groupId, itemId, day, group, place }) =>
      isDayKey(day)
        ? {
            groupId: textOr(groupId),
            itemId: textOr(itemId),
            day,
            group: textOr(group),
            place: textOr(place),
          }
        : null,
    ),
});

export const meetingsOn = (meetings: readonly Meeting[], today: DayKey): Meeting[] =>
  meetings.filter(({ day }) => day === today);
