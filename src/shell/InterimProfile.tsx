import { MODULES } from '#/data/modules';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { Heading } from '#/ui/Heading';
import { LanguageSelector } from '#/ui/LanguageSelector';
import { Panel } from '#/ui/Panel';
import { Screen } from '#/ui/Screen';
import { ThemeSelector } from '#/ui/ThemeSelector';
import { Thing } from '#/ui/Thing';

const PLACES = ['CustomizeFan', 'Suggestions', 'Licenses'] as const;

/** What can be set already, until the profile has its own screen. */
export function InterimProfile() {
  return (
    <Screen title={t('nav.settings')}>
      <Heading>{pick('Aspecto', 'Look')}</Heading>
      <ThemeSelector />
      <Heading>{pick('Idioma', 'Language')}</Heading>
      <LanguageSelector />
      <Heading>{t('brand.name')}</Heading>
      <Panel>
        {PLACES.map((name) => (
          <Thing
            key={name}
            icon={`${MODULES[name].icon}-outline`}
            title={pickText(MODULES[name])}
            onPress={() => navigate(name)}
          />
        ))}
      </Panel>
    </Screen>
  );
}
