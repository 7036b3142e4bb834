import { dayKey, minuteOfDay } from '#/core/days';
import { t } from '#/i18n/t';
import { saidHour } from '#/rules/agenda/filed';
import { eventsToLighten } from '#/rules/agenda/lighten';
import { deferEvent } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { lookOf, nameOf, useCategoryColour } from '../looks';

/** For a hard day: what of today can wait, and nothing that would add to it. */
export function LighterDaySheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  return (
    <PageSheet visible={visible} onClose={onClose} title={t('agenda.lighter.title')}>
      {visible ? <WhatCanWait onClose={onClose} /> : null}
    </PageSheet>
  );
}

function WhatCanWait({ onClose }: { onClose: () => void }) {
  const app = useApp();
  const colourOf = useCategoryColour();
  const { once } = useOnce();
  const events = eventsToLighten(app.agenda, dayKey(), { from: minuteOfDay(new Date()) });
  const defer = () => {
    onClose();
    withUndo(app, t('agenda.plan.deferred', { count: events.length }), () => {
      for (const event of events) deferEvent(app, event);
    });
  };
  return (
    <>
      <InColumn>
        <Words as="displayMedium">{t(events.length ? 'agenda.lighter.some' : 'agenda.lighter.none')}</Words>
      </InColumn>
      {events.length > 0 ? (
        <>
          <Panel>
            {events.map((event) => (
              <Thing
                key={event.id}
                icon={lookOf(event.category).icon}
                color={colourOf(event.category)}
                title={nameOf(event)}
                note={saidHour(event)}
              />
            ))}
          </Panel>
          <PrimaryButton
            fullWidth
            title={t('agenda.plan.defer', { count: events.length })}
            onPress={() => once(defer)}
          />
        </>
      ) : null}
    </>
  );
}
