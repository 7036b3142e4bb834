import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { partyRsvp, type RsvpAnswer } from '#/rules/community/together';
import { spacing } from '#/theme/tokens';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { Portrait } from '#/ui/people/Portrait';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { displayNameOf, ofMembers } from '../names';
import type { ItemLook } from './useItem';

const ANSWERS: readonly (readonly [RsvpAnswer, icon: string])[] = [
  ['yes', 'checkmark'],
  ['maybe', 'help'],
  ['no', 'close'],
];

/** Who is coming. Members see it once they have answered themselves. */
export function Party({ look }: { look: ItemLook }) {
  const { item, entries, members, memberIds, userId, nameOf } = look;
  const { myAnswer, unlocked, counts, lists } = partyRsvp(item, ofMembers(entries, memberIds), userId);
  const { once } = useOnce();
  const answered = counts.yes + counts.maybe + counts.no;
  return (
    <>
      <Hill>
        <Words as="displayMedium">
          {unlocked ? t('community.party.going', { count: counts.yes }) : t('community.party.rsvp')}
        </Words>
        <View style={styles.answers}>
          {ANSWERS.map(([answer, icon]) => (
            <ChoicePill
              key={answer}
              role="radio"
              icon={icon}
              label={t(`community.party.${answer}`)}
              chosen={myAnswer === answer}
              onPress={() => once(() => look.send('rsvp', { answer }))}
            />
          ))}
        </View>
        {!unlocked && (
          <Words>
            🔒 {answered ? t('community.party.locked', { count: answered }) : t('community.today.first')}
          </Words>
        )}
      </Hill>
      {lists.yes.length > 0 && (
        <>
          <Heading>{t('community.party.who')}</Heading>
          <Panel plain>
            {lists.yes.map((id) => (
              <Thing
                key={id}
                leading={<Portrait name={displayNameOf(members, id)} size={36} />}
                title={nameOf(id)}
              />
            ))}
          </Panel>
        </>
      )}
      {unlocked && counts.maybe > 0 && (
        <InColumn>
          <Words tone="secondary">{t('community.party.maybeCount', { count: counts.maybe })}</Words>
        </InColumn>
      )}
    </>
  );
}

const styles = StyleSheet.create({ answers: { flexDirection: 'row', gap: spacing.sm, marginTop: 4 } });
