import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, mondayOf, WEEKDAYS } from '#/core/days';
import { percentText } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { DayStrip } from '#/ui/charts/DayStrip';
import { Bar, NeedleNote, Ring, Tally } from '#/ui/charts/Progress';
import { Readings } from '#/ui/charts/Readings';
import { DayDots, Streak } from '#/ui/charts/Streak';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { Row, Sample } from '../Sample';

export function ProgressPieces() {
  const [share, setShare] = useState(0.6);
  const today = useToday();
  const [day, setDay] = useState<string>();
  const week = WEEKDAYS.map((_, at) => addDays(mondayOf(today), at));
  return (
    <>
      <Sample
        title={pick('Progreso', 'Progress')}
        rule={pick(
          'Segmentos para lo que se cuenta (3 de 7), una barra para cantidades, columnas para días. La línea vertical marca lo esperado a día de hoy.',
          'Segments for what is counted (3 of 7), a bar for amounts, columns for days. The vertical line marks what is expected by today.',
        )}
      >
        <Tally done={3} total={7} label={pick('3 de 7', '3 of 7')} />
        <Bar share={share} pace={0.45} />
        <Bar share={0.62} pace={0.45} next={0.11} />
        <Bar share={1.18} pace={0.45} />
        <NeedleNote>{pick('hoy, 14 de 31', 'today, 14 of 31')}</NeedleNote>
        <Row>
          <Ring share={share} pace={0.45}>
            <Words as="h4" maxFontSizeMultiplier={1.1}>
              {percentText(Math.round(share * 100))}
            </Words>
          </Ring>
          <Ring>
            <Words as="h4">–</Words>
          </Ring>
        </Row>
        <Row>
          <PrimaryButton
            variant="secondary"
            size="sm"
            title={pick('Cambiar', 'Change')}
            onPress={() => setShare(share > 0.8 ? 0.15 : share + 0.2)}
          />
        </Row>
        <Streak week={[true, true, false, true, false, false, false]} today={4}>
          {pick('12 días seguidos', '12 days in a row')}
        </Streak>
        <DayStrip
          days={week}
          value={day ?? today}
          onChange={setDay}
          marks={(one) => Number(one.slice(-1)) % 4}
        />
        <DayDots days={[true, true, null, false, true, true, true]} />
      </Sample>
      <Sample
        title={pick('Cifras', 'Numbers')}
        rule={pick(
          'La cifra va grande y su unidad, pequeña al lado.',
          'The number is large, with its unit small beside it.',
        )}
      >
        <View style={styles.numbers}>
          <BigNumber unit={pick('días', 'days')}>23</BigNumber>
          <BigNumber size="numericHuge" unit="kg">
            63.4
          </BigNumber>
          <BigNumber size="numericLarge" unit="h">
            7.5
          </BigNumber>
        </View>
        <BigNumber>$186,400,250.00</BigNumber>
        <Readings
          items={[
            { label: pick('Peso', 'Weight'), value: 63.4, unit: 'kg' },
            {
              label: pick('Pasos', 'Steps'),
              step: pick('Conecta tu reloj', 'Connect your watch'),
              onPress: () => {},
            },
            { label: pick('Racha', 'Streak'), value: 12, unit: pick('días', 'days') },
          ]}
        />
        <Readings
          items={[
            { icon: 'walk', color: '#55791A', label: pick('pasos', 'steps'), value: '12,480' },
            { icon: 'water', color: '#1878B0', label: pick('de 8 vasos', 'of 8 glasses'), value: 8 },
            { icon: 'wallet', color: '#1E804F', label: pick('de $42 hoy', 'of $42 today'), value: '$38' },
            { icon: 'moon', color: '#34608F', label: pick('de sueño', 'of sleep'), value: '7h 25m' },
            {
              icon: 'happy',
              color: '#B0477A',
              label: pick('ánimo', 'mood'),
              step: pick('Toca una cara', 'Tap a face'),
            },
          ]}
        />
      </Sample>
    </>
  );
}

const styles = StyleSheet.create({
  numbers: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    flexWrap: 'wrap',
    gap: spacing.md,
  },
});
