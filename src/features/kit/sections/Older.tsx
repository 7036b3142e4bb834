import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { BentoTile, type BentoTone, type Footprint } from '#/ui/older/BentoTile';
import { DisplayStat } from '#/ui/older/DisplayStat';
import { GroupLauncherCard } from '#/ui/older/GroupLauncherCard';
import { Hero } from '#/ui/older/Hero';
import { ListRow } from '#/ui/older/ListRow';
import { ModuleGrid } from '#/ui/older/ModuleGrid';
import { ModuleScreen } from '#/ui/older/ModuleScreen';
import { ModuleTile } from '#/ui/older/ModuleTile';
import { SectionHeader } from '#/ui/older/SectionHeader';
import { StatPill } from '#/ui/older/StatPill';
import { TopBar } from '#/ui/older/TopBar';
import { Panel } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { Sample } from '../Sample';

const nothing = () => {};

const TILES: { tone: BentoTone; name: string; width?: Footprint }[] = [
  { tone: 'default', name: 'default' },
  { tone: 'glass', name: 'glass' },
  { tone: 'outlined', name: 'outlined' },
  { tone: 'vivid', name: 'vivid' },
  { tone: 'gradient', name: 'gradient, 2x1', width: '2x1' },
];

/** Components of an older style, now built from the current ones. New screens use the current ones directly. */
export function Older() {
  const [on, setOn] = useState(true);
  return (
    <>
      <Sample
        title={pick('Componentes anteriores', 'Older components')}
        rule={pick(
          'Componentes del diseño anterior, hechos con los actuales. Las pantallas nuevas usan los actuales directamente.',
          'Components of the previous design, built from the current ones. New screens use the current ones directly.',
        )}
      >
        <TopBar title="TopBar" subtitle="ScreenHeader" />
        <SectionHeader
          title="SectionHeader"
          caption="12"
          action={{ label: pick('Ver todo', 'See all'), onPress: nothing }}
        />
        <Panel>
          <ListRow
            icon="notifications"
            title="ListRow"
            subtitle={pick('Con interruptor', 'With a switch')}
            switchValue={on}
            onSwitchChange={setOn}
          />
          <ListRow
            icon="language"
            title={pick('Idioma', 'Language')}
            trailingValue="Español"
            onPress={nothing}
          />
          <ListRow disabled icon="water" title={pick('Apagado', 'Off')} switchValue={false} />
          <ListRow
            destructive
            icon="trash"
            title={pick('Borrar todo', 'Erase everything')}
            showChevron={false}
            onPress={nothing}
          />
        </Panel>
        <ListRow icon="leaf" title={pick('Sola', 'Alone')} meta="12 min" onPress={nothing} />
        <ListRow
          tone="tinted"
          tint="#5B5FC7"
          icon="school"
          iconColor="#5B5FC7"
          title={pick('Con color', 'Tinted')}
          onPress={nothing}
        />
        <View style={styles.row}>
          <StatPill icon="flame" label="StatPill" value={23} style={styles.half} />
          <StatPill icon="moon" label={pick('Sueño', 'Sleep')} value="7h 25m" style={styles.half} />
        </View>
        <DisplayStat
          value={23}
          unit={pick('días', 'days')}
          label="DisplayStat"
          icon="flame"
          size="giga"
          trend={{ direction: 'up', delta: '+2' }}
        />
        <GroupLauncherCard
          title="GroupLauncherCard"
          subtitle={pick('Ánimo, sueño y diario', 'Mood, sleep and journal')}
          onOpen={nothing}
          items={[{ route: 'Mood', label: pick('Ánimo', 'Mood'), icon: 'happy' }]}
        />
      </Sample>
      <Sample title={pick('Fichas', 'Tiles')}>
        <View style={styles.grid}>
          {TILES.map(({ tone, width, name }) => (
            <BentoTile key={tone} tone={tone} width={width} height={84} onPress={nothing}>
              <Words as="h4">{name}</Words>
            </BentoTile>
          ))}
        </View>
        <View style={styles.row}>
          <ModuleTile
            moduleKey="meals"
            icon="restaurant"
            title="ModuleTile"
            meta="2 de 3"
            badge={2}
            width={124}
            onPress={nothing}
          />
          <ModuleTile
            moduleKey="school"
            icon="📚"
            title={pick('Estudio', 'Study')}
            meta="3 días"
            width={124}
            onPress={nothing}
          />
        </View>
        <Hero
          eyebrow="Hero"
          title={pick('Tu semana cabe en una pantalla.', 'Your week fits on one screen.')}
          subtitle={pick('Seis minutos para cerrarla.', 'Six minutes to close it.')}
          cta={{ label: pick('Empezar', 'Start'), icon: 'arrow-forward', onPress: nothing }}
        />
        <ModuleGrid
          onPressItem={nothing}
          items={[
            {
              key: 'a',
              title: 'ModuleGrid',
              desc: pick('Lo que comes', 'What you eat'),
              icon: 'restaurant',
              from: '#D94A5C',
              to: '#D94A5C',
            },
            { key: 'b', title: pick('Dinero', 'Money'), icon: 'wallet', from: '#1E804F', to: '#1E804F' },
          ]}
        />
        <View style={styles.frame}>
          <ModuleScreen accent="cleaning">
            <Words as="h4" style={styles.inside}>
              ModuleScreen
            </Words>
          </ModuleScreen>
        </View>
      </Sample>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  half: { flex: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  frame: { height: 150, borderRadius: 24, overflow: 'hidden' },
  inside: { padding: spacing.cardPad, paddingTop: 46 },
});
