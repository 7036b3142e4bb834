/*
 * Draws the current theme as samples: grounds at several hours, type styles, section accents,
 * module colours, mood and macro colours, and the plain colours. Apart from the hours and the
 * accent uses, which are listed here, the samples come from looping over the theme and the token
 * tables, so an entry added there shows up without an edit here.
 */
import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { accentColoursOf, MACRO, SECTION_ACCENTS, type SectionId } from '#/theme/accents';
import { contrast } from '#/theme/colour';
import { MOOD_COLOURS, radius, spacing, type Typography } from '#/theme/tokens';
import { useAccent } from '#/ui/accent';
import { MoodFace } from '#/ui/people/MoodFace';
import { GroundWindow } from '#/ui/screen/Ground';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { Named, Row, Sample } from '../Sample';

/**
 * Keep these to whole and half hours, the only ones clock can write correctly, and without
 * duplicates, because each hour is also a key.
 */
const HOURS = [6.5, 8, 11, 14, 17.5, 19.5, 20.5, 23];
/**
 * Writes any fraction as 30, so it is exact only for halves: 17.5 gives 17:30 and 8 gives 8:00,
 * but 6.25 would read 6:30.
 */
const clock = (hour: number) => `${Math.floor(hour)}:${hour % 1 ? '30' : '00'}`;

/**
 * The order here is the order of the cells in each section's row. The as const keeps the names as
 * literal types, so the compiler can check each one against the colours it is looked up in.
 */
const USES = ['accent', 'ink', 'fill', 'soft', 'track', 'flat', 'hill', 'hillFoot'] as const;

function Swatch({ name, colour }: { name: string; colour: string }) {
  const { colors } = useTheme();
  // White text is used while its contrast with the colour is at least 4.5, and dark text
  // otherwise. On black, white reaches 21 and stays; on white it has a contrast of 1, so the dark
  // tone is taken.
  const words = contrast(colour, '#FFFFFF') >= 4.5 ? '#FFFFFF' : '#10231F';
  // The thin border keeps a swatch visible where its colour is close to that of the ground around
  // it.
  return (
    <View style={[styles.swatch, { backgroundColor: colour, borderColor: colors.border }]}>
      <Words as="caption" color={words} style={styles.small}>
        {name}
      </Words>
      <Words as="caption" color={words} style={styles.small}>
        {colour}
      </Words>
    </View>
  );
}

export function Colours() {
  // Kept whole because accentColoursOf takes the entire theme, not just the two parts read from it
  // below.
  const theme = useTheme();
  const { colors, typography } = theme;
  // Each ground window gets this same section as its land, so only the hour differs from one
  // window to the next.
  const { section } = useAccent();
  // Keeps the entries whose value is a string starting with "#" and drops the rest, such as
  // modules, which is an object. The type predicate carries that result over to TypeScript, so the
  // pairs can go to Swatch as strings.
  const plain = Object.entries(colors).filter(
    (entry): entry is [string, string] => typeof entry[1] === 'string' && entry[1].startsWith('#'),
  );
  // Type styles whose name starts with numeric are shown with digits, the others with words. The
  // casts on names and ids are needed because Object.entries and Object.keys type their keys as
  // plain strings. Mood faces get the index plus 1, since their scores start at 1 while the array
  // starts at 0.
  return (
    <>
      <Sample
        title={pick('Luz del día', 'Light of the day')}
        rule={pick(
          'El fondo de todas las pantallas: el cielo depende de la hora; el color y la forma de las lomas, de la sección.',
          'The background of every screen: the sky depends on the hour, the colour and shape of the hills on the section.',
        )}
      >
        <Row>
          {HOURS.map((hour) => (
            <Named key={hour} name={clock(hour)}>
              <GroundWindow hour={hour} land={section} width={90} height={64} />
            </Named>
          ))}
        </Row>
      </Sample>
      <Sample
        title={pick('Tipos', 'Type')}
        rule={pick('Lexend, en pocos tamaños y pesos.', 'Lexend, in few sizes and weights.')}
      >
        {Object.entries(typography).map(([name, style]) => (
          <View key={name} style={styles.type}>
            <Words as={name as keyof Typography} lines={1} style={styles.grow}>
              {name.startsWith('numeric') ? '1,284' : pick('Un día de luz', 'A day of light')}
            </Words>
            <Words as="caption" tone="tertiary">
              {`${name} ${style.fontSize}/${style.lineHeight}`}
            </Words>
          </View>
        ))}
      </Sample>
      <Sample
        title={pick('Secciones', 'Sections')}
        rule={pick(
          'Tres colores por acento: accent para formas, ink para texto, fill debajo de texto blanco.',
          'Three colours per accent: accent for shapes, ink for text, fill under white text.',
        )}
      >
        {(Object.keys(SECTION_ACCENTS) as SectionId[]).map((id) => {
          const colours = accentColoursOf(SECTION_ACCENTS[id].light, theme);
          // The ink colour writes the section's id, and the cells after it show one colour for
          // each name in USES.
          return (
            <View key={id} style={styles.colours}>
              <Words as="caption" color={colours.ink} lines={1} style={styles.name}>
                {id}
              </Words>
              {USES.map((use) => (
                <View key={use} style={[styles.colour, { backgroundColor: colours[use] }]} />
              ))}
            </View>
          );
        })}
      </Sample>
      <Sample title={pick('Áreas', 'Areas')} rule="from, to, soft, ink, vivid, fill">
        {Object.entries(colors.modules).map(([name, module]) => (
          <View key={name} style={styles.colours}>
            <Words as="caption" color={module.ink} lines={1} style={styles.name}>
              {name}
            </Words>
            {Object.entries(module).map(([key, colour]) => (
              <View key={key} style={[styles.colour, { backgroundColor: colour }]} />
            ))}
          </View>
        ))}
        <Row>
          {MOOD_COLOURS.map(({ c }, level) => (
            <MoodFace key={c} score={level + 1} size={34} />
          ))}
          {Object.values(MACRO).map((colour) => (
            <View key={colour} style={[styles.dot, { backgroundColor: colour }]} />
          ))}
        </Row>
      </Sample>
      <Sample
        title={pick('Colores', 'Colours')}
        rule={pick(
          'Cada texto tiene un contraste de al menos 4.5 a 1 con su fondo.',
          'Every text has a contrast of at least 4.5 to 1 with its background.',
        )}
      >
        <View style={styles.swatches}>
          {plain.map(([name, colour]) => (
            <Swatch key={name} name={name} colour={colour} />
          ))}
        </View>
      </Sample>
    </>
  );
}

/**
 * In the colour rows the name has a fixed width and each cell has flex 1, so the cells share the
 * rest equally and line up between rows with the same number of cells. A dot is round because its
 * radius, 13, is half its side; change the two together.
 */
const styles = StyleSheet.create({
  type: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  grow: { flex: 1 },
  small: { fontSize: 9, lineHeight: 12 },
  swatches: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs },
  swatch: { width: 90, padding: 6, borderRadius: radius.sm, borderWidth: StyleSheet.hairlineWidth },
  colours: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  name: { width: 84 },
  colour: { flex: 1, height: 26, borderRadius: 8 },
  dot: { width: 26, height: 26, borderRadius: 13 },
});
