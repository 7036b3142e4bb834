import { useState } from 'react';
import { dayKey, minuteOfDay } from '#/core/days';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { saidHour } from '#/rules/agenda/filed';
import { canWait, eventsToChoose } from '#/rules/agenda/lighten';
import { deferEvent } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tick } from '#/ui/choices/Tick';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { useOnOpen } from '#/ui/sheets/useOpenings';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { nameOf } from '../looks';

/**
 * For a hard day: what of today can wait. One's own errands and chores are ticked already; of everything else the app can't
 * know who waits there.
 */
export function LighterDaySheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useApp();
  const { once } = useOnce();
  /** The ids of events that were ticked or unticked. */
  const [changed, setChanged] = useState<readonly string[]>([]);
  useOnOpen(visible, () => setChanged([]));
  const events = visible ? eventsToChoose(app.agenda, dayKey(), { from: minuteOfDay(new Date()) }) : [];
  const known = events.filter(canWait);
  const chosen = events.filter((event) => known.includes(event) !== changed.includes(event.id));
  const toggle = (id: string) =>
    setChanged((ids) => (ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id]));

  const putOff = () => {
    onClose();
    withUndo(app, t('agenda.plan.deferred', { count: chosen.length }), () => {
      for (const event of chosen) deferEvent(app, event);
    });
  };

  return (
    <PageSheet
      visible={visible}
      onClose={onClose}
      title={t('agenda.lighter.title')}
      footer={
        chosen.length > 0 ? (
          <PrimaryButton
            size="lg"
            fullWidth
            title={t('agenda.lighter.put', { count: chosen.length })}
            onPress={() => once(putOff)}
          />
        ) : undefined
      }
    >
      {visible ? (
        <InColumn>
          <Words as="displayMedium">{t(events.length ? 'agenda.lighter.ask' : 'agenda.lighter.none')}</Words>
        </InColumn>
      ) : null}
      {events.length > known.length ? (
        <InColumn>
          <Words tone="secondary">{t(`agenda.lighter.${known.length ? 'someKnown' : 'noneKnown'}`)}</Words>
        </InColumn>
      ) : null}
      {events.length > 0 ? (
        <Panel>
          {events.map((event) => (
            <Thing
              key={event.id}
              leading={
                <Tick
                  square
                  done={chosen.includes(event)}
                  label={nameOf(event)}
                  onPress={() => toggle(event.id)}
                />
              }
              title={nameOf(event)}
              note={facts(saidHour(event), event.location)}
              onPress={() => toggle(event.id)}
              trailing={null}
            />
          ))}
        </Panel>
      ) : null}
    </PageSheet>
  );
}
