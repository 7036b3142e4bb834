import { noteUse } from '#/storage/blockUse';
import { AccentOverride, useAccent } from '#/ui/accent';
import { UsageTap } from '#/ui/buttons/UsageTap';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { PanelCard, type PanelLook } from './PanelCard';
import { useSectionPage } from './page';

/** The areas of the section, in one panel under their heading. */
export function SectionAreas({
  title,
  action,
  ...look
}: {
  title?: string;
  /** What can be done with all of them, as a word beside the heading. */
  action?: { label: string; onPress: () => void };
} & PanelLook) {
  const { areas } = useSectionPage().section;
  const { accent, section } = useAccent();
  if (!areas.length) return null;
  return (
    <>
      {title ? (
        <Heading right={action?.label} onPress={action?.onPress}>
          {title}
        </Heading>
      ) : null}
      <AccentOverride>
        <Panel>
          {areas.map((area) => (
            <UsageTap key={area.key} onUse={() => noteUse(section, area.key)}>
              <PanelCard panel={area} accent={accent} {...look} />
            </UsageTap>
          ))}
        </Panel>
      </AccentOverride>
    </>
  );
}
