import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { Sheen } from '#/ui/motion';
import { BentoTile, type BentoTone, type Footprint } from '#/ui/older/BentoTile';
import { GradientCard } from '#/ui/older/GradientCard';
import { Hero } from '#/ui/older/Hero';
import { ModuleScreen } from '#/ui/older/ModuleScreen';
import { ModuleTile } from '#/ui/older/ModuleTile';
import { Words } from '#/ui/text/Words';
import { Sample } from '../Sample';

const tiles = (): { tone: BentoTone; name: string; note: string; width?: Footprint }[] => [
  { tone: 'default', name: pick('Meditar', 'Meditate'), note: '10 min' },
  { tone: 'elevated', name: pick('Respirar', 'Breathe'), note: '4-7-8' },
  { tone: 'glass', name: pick('Dormir', 'Sleep'), note: pick('Lluvia', 'Rain') },
  { tone: 'vivid', name: pick('Diario', 'Journal'), note: pick('3 líneas', '3 lines') },
  {
    tone: 'gradient',
    width: '2x1',
    name: pick('Tu semana en 60 segundos', 'Your week in 60 seconds'),
    note: pick('Ver el resumen', 'See the recap'),
  },
];

export function Tiles() {
  return (
    <>
      <Sample
        title={pick('Mosaicos', 'Tiles')}
        rule={pick('Siempre oscuros: la misma tierra de noche.', 'Always dark: the same land at night.')}
      >
        <View style={styles.grid}>
          {tiles().map(({ tone, width, name, note }) => (
            <BentoTile key={tone} tone={tone} width={width} height={84} onPress={() => {}}>
              <View style={styles.low}>
                <Words as="h4">{name}</Words>
                <Words as="caption" tone="secondary">
                  {note}
                </Words>
              </View>
            </BentoTile>
          ))}
        </View>
        <View style={styles.grid}>
          <ModuleTile
            moduleKey="meals"
            icon="restaurant"
            title={pick('Comidas', 'Meals')}
            meta={pick('2 de 3', '2 of 3')}
            badge={2}
            width={124}
            onPress={() => {}}
          />
          <ModuleTile
            moduleKey="exercise"
            icon="barbell"
            title={pick('Entreno', 'Workout')}
            meta="45 min"
            width={124}
            onPress={() => {}}
          />
          <ModuleTile
            moduleKey="school"
            icon="📚"
            title={pick('Estudio', 'Study')}
            meta={pick('Examen en 3 días', 'Exam in 3 days')}
            width={124}
            onPress={() => {}}
          />
        </View>
      </Sample>
      <Sample
        title={pick('Portada', 'Cover')}
        rule={pick('La misma loma, con palabras grandes.', 'The same hill, with large words.')}
      >
        <Hero
          tall
          eyebrow={pick('Domingo', 'Sunday')}
          title={pick('Tu semana cabe en una pantalla.', 'Your week fits on one screen.')}
          subtitle={pick(
            'Seis minutos para cerrarla y abrir la otra.',
            'Six minutes to close it and open the next.',
          )}
          cta={{ label: pick('Empezar', 'Start'), icon: 'arrow-forward' }}
        />
        <GradientCard>
          <Words as="h4">GradientCard</Words>
          <Sheen />
        </GradientCard>
        <View style={styles.module}>
          <ModuleScreen accent="habits" intensity={0.1}>
            <Words as="h4" color="#FFFFFF" style={styles.inside}>
              ModuleScreen
            </Words>
          </ModuleScreen>
        </View>
      </Sample>
    </>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  low: { flex: 1, justifyContent: 'flex-end', paddingLeft: spacing.xs },
  module: { height: 110, borderRadius: 24, overflow: 'hidden' },
  inside: { padding: spacing.cardPad },
});
