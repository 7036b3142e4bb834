import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { Drawing, type ThingName } from '../Drawing';
import { DocComposer } from './DocComposer';
import { VisionCapture, type VisionCard } from './VisionCapture';

const THINGS: readonly ThingName[] = [
  'receipt',
  'scanDocument',
  'food',
  'medLabel',
  'petLabel',
  'listToTasks',
  'qrScan',
  'counter',
  'species',
];

/** The screen that each object opens. For the others, the photo is read on this screen. */
const PLACES: Partial<Record<ThingName, () => unknown>> = {
  receipt: () => navigate('Budget', { openScan: true }),
  food: () => navigate('FoodScanner'),
  qrScan: () => navigate('QrTools', { mode: 'scan' }),
  counter: () => navigate('Counter'),
  species: () => navigate('Species'),
};
const ROUTES = { qrScan: 'QrTools', counter: 'Counter', species: 'Species', food: 'FoodScanner' } as const;

const isShown = (thing: ThingName, embedded: boolean): boolean =>
  embedded ? !PLACES[thing] : !(thing in ROUTES) || routeVisible(ROUTES[thing as keyof typeof ROUTES]);

/** The user taps the object in front of them, and the matching tool opens. */
export function ToolsScreen({ embedded = false }: Partial<ScreenProps<'Tools'>> & { embedded?: boolean }) {
  const [card, setCard] = useState<VisionCard | null>(null);
  const [isWriting, setWriting] = useState(false);
  return (
    <Screen embedded={embedded} section="herramientas" title={t('tools.title')}>
      <Hill embedded={embedded}>
        <Words as={embedded ? 'h3' : 'displayMedium'}>{t('tools.ask')}</Words>
        <View style={styles.things}>
          {THINGS.filter((thing) => isShown(thing, embedded)).map((thing) => (
            <ScalePressable
              key={thing}
              accessibilityLabel={`${t(`tools.things.${thing}.title`)}, ${t(`tools.things.${thing}.desc`)}`}
              haptic={10}
              onPress={PLACES[thing] ?? (() => setCard(thing as VisionCard))}
              style={styles.thing}
            >
              <Drawing of={thing} />
              <Words as="h4" center lines={1} maxFontSizeMultiplier={1.15} style={styles.name}>
                {t(`tools.things.${thing}.title`)}
              </Words>
              <Words
                as="bodySmall"
                tone="secondary"
                center
                lines={2}
                maxFontSizeMultiplier={1.5}
                style={styles.note}
              >
                {t(`tools.things.${thing}.desc`)}
              </Words>
            </ScalePressable>
          ))}
        </View>
        {embedded ? null : (
          <View style={styles.row}>
            <PrimaryButton
              tone="white"
              leadingIcon="scan-circle-outline"
              title={t('tools.everything')}
              onPress={() => navigate('SmartCapture')}
            />
          </View>
        )}
      </Hill>
      <Heading>{t('tools.make')}</Heading>
      <Panel plain>
        <Thing
          icon="document-text-outline"
          title={t('tools.makeDoc.title')}
          note={t('tools.makeDoc.desc')}
          onPress={() => setWriting(true)}
        />
        {!embedded && routeVisible('QrTools') ? (
          <Thing
            icon="qr-code-outline"
            title={t('tools.makeQr.title')}
            note={t('tools.makeQr.desc')}
            onPress={() => navigate('QrTools', { mode: 'generate' })}
          />
        ) : null}
      </Panel>
      <VisionCapture card={card} canLeave={!embedded} onClose={() => setCard(null)} />
      <DocComposer visible={isWriting} onClose={() => setWriting(false)} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  things: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: spacing.cardPad,
    marginTop: spacing.sm,
    marginHorizontal: -spacing.md,
    marginBottom: 10,
  },
  thing: { width: '33.33%', minHeight: 118, alignItems: 'center' },
  name: { marginTop: 4 },
  note: { marginTop: -2 },
  row: { flexDirection: 'row' },
});
