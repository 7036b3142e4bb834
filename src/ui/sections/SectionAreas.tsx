import { noteUse } from '#/storage/blockUse';
import { AccentOverride, useAccent } from '#/ui/accent';
import { UsageTap } from '#/ui/buttons/UsageTap';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { PanelCard, type PanelLook } from './PanelCard';
import { useSectionPage } from './page';

/** All areas of a section in one panel. */
export function SectionAreas({
  title,
  action,
  ...look
}: {
  title?: string;
  /** An action for all areas, shown beside the heading. */
  action?: { label: string; onPress: () => void };
} & PanelLook) {
  const { section: content, isWhole } = useSectionPage();
  const { accent, section } = useAccent();
  if (!content.areas.length || !isWhole) return null;
  return (
    <>
      {title ? (
        <Heading right={action?.label} onPress={action?.onPress}>
          {title}
        </Heading>
      ) : null}
      <AccentOverride>
        <Panel>
          {content.areas.map((area) => (
            <UsageTap key={area.key} onUse={() => noteUse(section, area.key)}>
              <PanelCard panel={area} accent={accent} {...look} />
            </UsageTap>
          ))}
        </Panel>
      </AccentOverride>
    </>
  );
}
