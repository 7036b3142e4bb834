import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type HomeService, SERVICE_GROUPS, servicesByGroup } from '#/data/household/services';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export function ServiceRow({ service, onPress }: { service: HomeService; onPress: () => void }) {
  const { dangerInk } = useColors();
  return (
    <Thing
      icon={service.icon}
      title={pickText(service.label)}
      note={service.desc && pickText(service.desc)}
      onPress={onPress}
      trailing={
        service.urgent ? (
          <Words as="caption" color={dangerInk}>
            {t('services.detail.urgent')}
          </Words>
        ) : undefined
      }
    />
  );
}

/** All trades in groups, of which only one is expanded at a time. */
export function Catalogue({ onChoose }: { onChoose: (service: HomeService) => void }) {
  const { textTertiary } = useColors();
  const [opened, setOpened] = useState<string | null>(null);
  return (
    <>
      <Heading>{t('services.all')}</Heading>
      <Panel>
        {SERVICE_GROUPS.map(({ key, icon, label }) => {
          const services = servicesByGroup(key);
          const isOpen = opened === key;
          const some = services.slice(0, 3).map((service) => pickText(service.label));
          return (
            <View key={key}>
              <Thing
                icon={icon}
                title={pickText(label)}
                note={isOpen ? undefined : some.join(', ')}
                expanded={isOpen}
                onPress={() => setOpened(isOpen ? null : key)}
                trailing={
                  <View style={styles.end}>
                    <Words as="numeric">{services.length}</Words>
                    <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={textTertiary} />
                  </View>
                }
              />
              {isOpen && (
                <View style={styles.services}>
                  {services.map((service) => (
                    <ServiceRow key={service.key} service={service} onPress={() => onChoose(service)} />
                  ))}
                </View>
              )}
            </View>
          );
        })}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  end: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  services: { paddingLeft: spacing.lg, paddingBottom: spacing.sm },
});
