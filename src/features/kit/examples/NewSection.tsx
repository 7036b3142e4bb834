/*
 * Renders one section's screen with an intake that has no steps, and passes a mood score held in
 * local state to the start element and back.
 */
import { useState } from 'react';
import { WellnessStart } from '#/features/mood/hub/WellnessStart';
import { t } from '#/i18n/t';
import { SectionScreen } from '#/ui/sections/SectionScreen';
import { useSection } from '#/ui/sections/useSection';

/** The start page of a section without data. */
export function NewSection() {
  // Undefined until a score is set, so the start element first renders without one.
  const [mood, setMood] = useState<number>();
  const section = useSection('bienestar');
  return (
    <SectionScreen
      back
      section={section}
      title={t('wellness.title')}
      subtitle={t('wellness.subtitle')}
      intake={{ key: 'kit', spec: { id: 'section-kit', steps: [] }, title: '' }}
      start={<WellnessStart score={mood} onScore={setMood} />}
    />
  );
}
