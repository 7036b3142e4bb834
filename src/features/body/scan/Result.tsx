import { useState } from 'react';
import { figure, percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { fmtGirth } from '#/i18n/units';
import type { BodyScan } from '#/rules/body/fat';
import { showToast } from '#/services/toast';
import { saveBodyScan } from '#/state/actions/body';
import { useApp, useAppNow } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useOnce } from '#/ui/secondTap';
import { Facts } from '#/ui/surfaces/Fold';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';

const NOTES = { 'far-front': 'farFront', 'far-side': 'farSide', 'distance-mismatch': 'mismatch' } as const;

/** The last measurements, without the one that is shown above them. */
export function Earlier({ withoutLast = false }: { withoutLast?: boolean }) {
  const { measurements } = useApp().body;
  const before = measurements.slice(withoutLast ? -6 : -5, withoutLast ? -1 : undefined).reverse();
  if (!before.length) return null;
  return (
    <>
      <Heading>{t('bodyScan.result.history')}</Heading>
      <FlatPanel>
        {before.map((old) => (
          <Thing
            key={old.id ?? old.dateISO}
            title={
              old.dateISO
                ? writeDate(new Date(old.dateISO), { day: 'numeric', month: 'short', year: 'numeric' })
                : '–'
            }
            trailing={<Words as="numeric">{percentText(old.bodyFatPct)}</Words>}
          />
        ))}
      </FlatPanel>
    </>
  );
}

export function Result({ scan, onAgain }: { scan: BodyScan; onAgain: () => void }) {
  const app = useAppNow();
  const { profile, limits } = useApp();
  const [isSaved, setSaved] = useState(false);
  const { once, busy } = useOnce();
  const units = profile?.units;
  const { neckCm, waistCm, hipCm, bodyFatPct, category, confidenceNotes, method } = scan;
  async function save() {
    const isKept = await saveBodyScan(app, scan);
    setSaved(isKept);
    showToast(
      isKept
        ? { tone: 'success', message: t('bodyScan.result.saved') }
        : { tone: 'error', message: t('bodyScan.result.unsaved') },
    );
  }
  return (
    <>
      <Hill>
        <BigNumber unit="%">{figure(bodyFatPct, 1)}</BigNumber>
        <Words as="h3">{t('bodyScan.result.title')}</Words>
        {!limits.mustNotLose && <Words as="bodyLarge">{t(`bodyScan.category.${category}`)}</Words>}
        <PrimaryButton
          tone="white"
          disabled={isSaved}
          loading={busy}
          leadingIcon={isSaved ? 'checkmark' : undefined}
          title={isSaved ? t('bodyScan.result.saved') : t('common.save')}
          onPress={() => once(save)}
        />
        <PrimaryButton variant="secondary" title={t('bodyScan.result.again')} onPress={onAgain} />
      </Hill>
      <Remark icon="information-circle-outline">
        {t(method === 'tape' ? 'bodyScan.result.tapeAbout' : 'bodyScan.result.about')}
      </Remark>
      {confidenceNotes.map((note) => (
        <Remark key={note} icon="body-outline">
          {t(`bodyScan.note.${NOTES[note]}`)}
        </Remark>
      ))}
      <Heading>{t('bodyScan.result.girths')}</Heading>
      <Facts
        items={[
          { label: t('bodyScan.stage.neck'), value: fmtGirth(neckCm, units) },
          { label: t('bodyScan.stage.waist'), value: fmtGirth(waistCm, units) },
          ...(hipCm ? [{ label: t('bodyScan.stage.hip'), value: fmtGirth(hipCm, units) }] : []),
        ]}
      />
      <Earlier withoutLast={isSaved} />
    </>
  );
}
