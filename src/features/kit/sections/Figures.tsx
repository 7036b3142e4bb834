/*
 * Shows the body figure in three uses: a selector that toggles muscle groups, a selector without a
 * handler, and bodies whose parts are coloured one by one. Both selectors read the same list, so a
 * choice made on the first appears on the second as well.
 */
import { useState } from 'react';
import type { Gender, Side } from '#/data/body/figure';
import { pick } from '#/i18n/pick';
import { Body, bodyFigureTones, unselectedMuscleData } from '#/ui/body/Body';
import { BodyMuscleSelector } from '#/ui/body/BodyMuscleSelector';
import { useColors } from '#/ui/theme';
import { Named, Row, Sample } from '../Sample';

/**
 * Gender and side joined by a space serve as both key and caption, so each pair may appear only
 * once.
 */
const FIGURES: readonly (readonly [Gender, Side])[] = [
  ['female', 'front'],
  ['female', 'back'],
  ['male', 'front'],
  ['male', 'back'],
];

/** The human figure: for choosing muscles, for showing them, and as an outline. */
export function Figures() {
  const { isDark, danger, primary } = useColors();
  const [chosen, setChosen] = useState<string[]>(['core', 'glutes']);
  // Removes the group if it is in the list and appends it if not, each time as a new array. With
  // core and glutes chosen, core leaves glutes alone, and core again gives glutes, core.
  const toggle = (group: string) =>
    setChosen(chosen.includes(group) ? chosen.filter((one) => one !== group) : [...chosen, group]);
  const { muscle, outline } = bodyFigureTones(isDark);
  // Used twice for each figure, for the entries in the danger colour and as the set given to
  // unselectedMuscleData, so both work from the same parts.
  const sore = ['lower-back', 'neck', 'knees'];
  // The outline sample turns off the default fill and stroke and draws the border in the primary
  // colour. The hair has its own entry so that it too is a line without a fill.
  return (
    <>
      <Sample title={pick('Cuerpo para elegir', 'A body to choose on')}>
        <BodyMuscleSelector gender="female" selected={chosen} onToggle={toggle} />
      </Sample>
      <Sample title={pick('Cuerpo que muestra', 'A body that shows')}>
        <BodyMuscleSelector selected={chosen} />
      </Sample>
      <Sample title={pick('Partes con color propio', 'Parts in colours of their own')}>
        <Row>
          {FIGURES.map(([gender, side]) => (
            <Named key={`${gender} ${side}`} name={`${gender} ${side}`}>
              <Body
                gender={gender}
                side={side}
                scale={0.42}
                defaultFill={muscle}
                border={outline}
                data={[
                  ...sore.map((slug) => ({ slug, color: danger })),
                  ...unselectedMuscleData(isDark, new Set(sore)),
                ]}
              />
            </Named>
          ))}
          <Named name={pick('contorno', 'outline')}>
            <Body
              scale={0.42}
              defaultFill="none"
              defaultStroke="none"
              border={primary}
              data={[{ slug: 'hair', styles: { fill: 'none', stroke: primary, strokeWidth: 4 } }]}
            />
          </Named>
        </Row>
      </Sample>
    </>
  );
}
