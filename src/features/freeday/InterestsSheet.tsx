import { View } from 'react-native';
import { INTEREST_CATALOG, type InterestCategory } from '#/data/freeday/interests';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { normalizeInterests } from '#/rules/freeday/interests';
import { useApp } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { InColumn } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Heading } from '#/ui/text/Heading';
import { AMBER } from './looks';

const ICONS: Record<InterestCategory, string> = {
  outdoor: 'leaf-outline',
  music: 'musical-notes-outline',
  reading: 'book-outline',
  podcasts: 'mic-outline',
  spirituality: 'flower-outline',
  foodie: 'restaurant-outline',
};

/** What the user likes to do when free. Every tap is saved at once. */
export function FreeInterestsSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { personalization, setPersonalization } = useApp();
  const chosen = normalizeInterests(personalization.freeInterests);
  const toggle = (category: InterestCategory, key: string) =>
    setPersonalization((known) => {
      const tastes = normalizeInterests(known.freeInterests);
      const keys = tastes[category];
      const next = keys.includes(key) ? keys.filter((one) => one !== key) : [...keys, key];
      return { ...known, freeInterests: normalizeInterests({ ...tastes, [category]: next }) };
    });
  return (
    <PageSheet
      visible={visible}
      onClose={onClose}
      title={t('freeDay.interests.title')}
      subtitle={t('freeDay.interests.subtitle')}
      footer={<PrimaryButton size="lg" fullWidth tint={AMBER} title={t('common.done')} onPress={onClose} />}
    >
      {(Object.keys(ICONS) as InterestCategory[]).map((category) => (
        <View key={category}>
          <Heading icon={ICONS[category]} accent={AMBER}>
            {t(`freeDay.interests.${category}`)}
          </Heading>
          <View style={{ height: 12 }} />
          <InColumn>
            <PillChoice<string>
              accent={AMBER}
              label={t(`freeDay.interests.${category}`)}
              value={chosen[category]}
              options={INTEREST_CATALOG[category].map((interest) => ({
                key: interest.key,
                label: pickText(interest),
              }))}
              onChange={(key) => toggle(category, key)}
            />
          </InColumn>
        </View>
      ))}
    </PageSheet>
  );
}
