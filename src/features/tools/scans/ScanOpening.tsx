import type { ComponentProps } from 'react';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { VisionScan } from '#/rules/tools/record';
import { Photo } from '#/ui/people/Photo';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { ScanStart } from './ScanStart';
import type { useScan } from './useScan';

/** The maximum number of earlier scans in the list. */
const MOST = 30;

function writtenOn({ createdAt }: VisionScan): string {
  const date = new Date(createdAt);
  return Number.isNaN(date.getTime())
    ? ''
    : writeDate(date, { day: 'numeric', month: 'short', year: 'numeric' });
}

/** Earlier scans of one kind, the newest first. */
function ScanHistory({
  scans,
  icon,
  unnamed,
  onOpen,
}: {
  scans: readonly VisionScan[];
  icon: string;
  unnamed: string;
  onOpen: (scan: VisionScan) => void;
}) {
  if (!scans.length) return null;
  return (
    <>
      <Heading>{t('tools.scan.history')}</Heading>
      <Panel plain>
        {scans.slice(0, MOST).map((scan) => (
          <Thing
            key={scan.id}
            leading={<Photo uri={scan.imageUri} icon={icon} width={56} />}
            title={scan.title || unnamed}
            note={facts(scan.subtitle, writtenOn(scan))}
            onPress={() => onOpen(scan)}
          />
        ))}
      </Panel>
    </>
  );
}

/** The start of a scan: take a photo or open an earlier one. */
export function ScanOpening({
  scan,
  icon,
  unnamed,
  ...start
}: Omit<ComponentProps<typeof ScanStart>, 'reading' | 'earlier'> & {
  scan: Pick<ReturnType<typeof useScan<object>>, 'state' | 'take' | 'retry' | 'clear' | 'earlier' | 'open'>;
  /** Shown for an earlier scan without a photo … */
  icon: string;
  /** … and for one without a name. */
  unnamed: string;
}) {
  return (
    <>
      <ScanStart {...start} reading={scan} earlier={scan.earlier.map(({ imageUri }) => imageUri)} />
      {scan.state.phase === 'ready' ? (
        <ScanHistory scans={scan.earlier} icon={icon} unnamed={unnamed} onOpen={scan.open} />
      ) : null}
    </>
  );
}
