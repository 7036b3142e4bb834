import { t } from '#/i18n/t';
import { useApp } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useOnce } from '#/ui/secondTap';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { lookOf, nameOf, useCategoryColour } from '../looks';
import { placeAll, undated } from './placing';

/** What waits for a day, and the button that finds a time for all of it. */
export function Undated({ isSecond = false, onPlaced }: { isSecond?: boolean; onPlaced: () => void }) {
  const app = useApp();
  const colourOf = useCategoryColour();
  const { once } = useOnce();
  const waiting = undated(app.agenda);
  if (!waiting.length) return null;
  return (
    <>
      <Heading>{t('agenda.plan.waiting')}</Heading>
      <Panel>
        {waiting.map((event) => (
          <Thing
            key={event.id}
            icon={lookOf(event.category).icon}
            color={colourOf(event.category)}
            title={nameOf(event)}
          />
        ))}
      </Panel>
      <PrimaryButton
        fullWidth
        variant={isSecond ? 'secondary' : 'primary'}
        leadingIcon="grid-outline"
        title={t('agenda.plan.placeCta', { count: waiting.length })}
        onPress={() => once(() => placeAll(app) && onPlaced())}
      />
    </>
  );
}
