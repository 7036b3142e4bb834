import { useState } from 'react';
import { Linking, StyleSheet } from 'react-native';
import { noteFailure } from '#/core/failure';
import { LICENSE_CATALOG, type LicenseEntry } from '#/data/licenses';
import type { ScreenProps } from '#/data/routes';
import { isEN, type Lang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { PillChoice } from '#/ui/choices/PillChoice';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const LANGUAGES = [
  ['es', 'Español'],
  ['en', 'English'],
] as const;

const openPage = (url: string) => void Linking.openURL(url).catch(noteFailure);

/**
 * The licences of open-source software in the app. The text can be read in the other language without changing the
 * app's language.
 */
export function LicensesScreen(_: ScreenProps<'Licenses'>) {
  const [lang, setLang] = useState<Lang>(() => (isEN() ? 'en' : 'es'));
  const [isOpen, setOpen] = useState(false);
  const { packages, fonts, dataSources = [], licenseTexts, licenseUrls } = LICENSE_CATALOG;
  const say = (es: string, en: string) => (lang === 'en' ? en : es);
  const brand = t('brand.name');

  return (
    <Screen
      title={say('Licencias de código abierto', 'Open-source licenses')}
      subtitle={say(`El software que hace posible ${brand}`, `The software that powers ${brand}`)}
    >
      <InColumn>
        <Words tone="secondary">
          {say(
            `${brand} se apoya en el trabajo de la comunidad de código abierto. Incluimos con agradecimiento los avisos de copyright y las licencias de las librerías y recursos que usamos.`,
            `${brand} is built on the work of the open-source community. We gratefully include the copyright notices and licenses of the libraries and assets we use.`,
          )}
        </Words>
      </InColumn>
      <PillChoice
        label={say('Idioma', 'Language')}
        options={LANGUAGES.map(([key, label]) => ({ key, label }))}
        value={lang}
        onChange={setLang}
      />

      <Entries title={say('Librerías', 'Libraries')} entries={packages} />
      <Entries title={say('Fuentes e iconos', 'Fonts & icons')} entries={fonts} />
      <Entries title={say('Fuentes de datos', 'Data sources')} entries={dataSources} />

      <Heading>{say('Textos de licencia', 'License texts')}</Heading>
      <Panel>
        <Thing
          title={say('Licencia MIT (texto completo)', 'MIT License (full text)')}
          expanded={isOpen}
          onPress={() => setOpen((open) => !open)}
          trailing={<Sign name={isOpen ? 'chevron-up' : 'chevron-down'} />}
        />
        {isOpen && (
          <Inset tinted>
            <Words as="caption" tone="secondary" selectable>
              {licenseTexts.MIT}
            </Words>
          </Inset>
        )}
        {Object.entries(licenseUrls).map(([name, url]) => (
          <Thing
            key={name}
            role="link"
            title={`${name} ${say('(texto completo)', '(full text)')}`}
            onPress={() => openPage(url)}
            trailing={<Sign name="open-outline" />}
          />
        ))}
      </Panel>
      <Words tone="secondary" center style={styles.thanks}>
        {say('Gracias a todas las autoras y autores. 💚', 'Thank you to all the authors. 💚')}
      </Words>
    </Screen>
  );
}

function Entries({ title, entries }: { title: string; entries: readonly LicenseEntry[] }) {
  return (
    <>
      <Heading>{title}</Heading>
      {entries.length > 0 && (
        <Panel>
          {entries.map((item) => (
            <Row key={item.name} item={item} />
          ))}
        </Panel>
      )}
    </>
  );
}

export function Row({ item }: { item: LicenseEntry }) {
  const { name, copyright, license, url } = item;
  return (
    <Thing
      role="link"
      title={name}
      onPress={url ? () => openPage(url) : undefined}
      trailing={url ? <Sign name="open-outline" /> : null}
    >
      {copyright ? (
        <Words as="bodySmall" tone="secondary" lines={2}>
          {copyright}
        </Words>
      ) : null}
      <Words as="caption" tone="tertiary">
        {license}
      </Words>
    </Thing>
  );
}

const Sign = ({ name }: { name: string }) => <Icon name={name} size={18} color={useColors().textTertiary} />;

const styles = StyleSheet.create({
  thanks: { marginTop: spacing.md },
});
