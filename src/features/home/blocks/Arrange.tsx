import { useState } from 'react';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { autoOrderEnabled, withAutoOrder } from '#/rules/home/blockOrder';
import { homeSectionById, mergeVisibleOrder, reconcileHomeSections } from '#/rules/home/sections';
import type { HomeSectionEntry } from '#/rules/profile/record';
import { useApp } from '#/state/app';
import { type Arranged, ArrangeSheet } from '#/ui/choices/ArrangeSheet';
import { Thing } from '#/ui/surfaces/Thing';
import { SURFACE } from './Block';

/** Opens the sheet in which the user orders and hides the blocks of the home. */
export function Arrange({ layout }: { layout: readonly HomeSectionEntry[] }) {
  const app = useApp();
  const { personalization, setPersonalization } = app;
  const [sheet, setSheet] = useState<'never' | 'open' | 'closed'>('never');

  const keep = (arranged: readonly Arranged[]) =>
    setPersonalization((now) => {
      const stored = reconcileHomeSections(now.homeSections, app.profile);
      const isShown = new Map(arranged.map(({ id, visible }) => [id, visible]));
      // With automatic order, only the visibility of the blocks is taken over.
      const homeSections = autoOrderEnabled(now, SURFACE)
        ? stored.map(({ id, visible }) => ({ id, visible: isShown.get(id) ?? visible }))
        : mergeVisibleOrder(stored, arranged);
      return { ...now, homeSections };
    });

  return (
    <>
      <Thing
        icon="options-outline"
        label={t('home.arrange.open')}
        title={t('home.arrange.open')}
        note={t('home.arrange.hint')}
        onPress={() => setSheet('open')}
      />
      {sheet !== 'never' && (
        <ArrangeSheet
          visible={sheet === 'open'}
          onClose={() => setSheet('closed')}
          title={t('home.arrange.title')}
          layout={layout}
          cardOf={(id) => {
            const { icon, ...name } = homeSectionById(id)!;
            return { name: pickText(name), icon };
          }}
          onChange={keep}
          autoOrder={autoOrderEnabled(personalization, SURFACE)}
          onToggleAutoOrder={() =>
            setPersonalization((now) => withAutoOrder(now, SURFACE, !autoOrderEnabled(now, SURFACE)))
          }
        />
      )}
    </>
  );
}
