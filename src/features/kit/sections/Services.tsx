import { pick } from '#/i18n/pick';
import { getCoordsDetailed } from '#/services/location';
import { printDocument } from '#/services/print';
import { showToast } from '#/services/toast';
import { getCurrentEnv } from '#/services/weather';
import { PillButton } from '#/ui/buttons/PillButton';
import { Row, Sample } from '../Sample';

const letter = () => ({
  title: pick('Carta', 'Letter'),
  fields: [{ label: pick('Para', 'To'), value: 'Íñigo & Vega' }],
  sections: [{ heading: pick('Texto', 'Text'), body: pick('Nos vemos\nel lunes.', 'See you\non Monday.') }],
});

async function tellPlace() {
  const { coords, reason } = await getCoordsDetailed();
  const env = coords && (await getCurrentEnv());
  showToast([coords?.lat, coords?.lon, reason, env?.weather?.condition].filter(Boolean).join(' · '));
}

/** Tries services of the device and the server without the screens that use them. */
export function Services() {
  return (
    <Sample title={pick('Servicios', 'Services')}>
      <Row>
        <PillButton
          icon="print-outline"
          title={pick('Imprimir', 'Print')}
          onPress={() => void printDocument(letter())}
        />
        <PillButton
          icon="location-outline"
          title={pick('¿Dónde estoy?', 'Where am I?')}
          onPress={() => void tellPlace()}
        />
      </Row>
    </Sample>
  );
}
