/** The little markup that an AI writes: one block a line, and what is emphasised within it. */
export type MarkdownBlock =
  | { type: 'h'; level: number; text: string }
  | { type: 'bullet'; text: string }
  | { type: 'num'; num: string; text: string }
  | { type: 'p'; text: string }
  | { type: 'space' };

/** Plain, italic, code or bold. */
export type InlineRun = { k: 't' | 'i' | 'c' | 'b'; v: string };

const textOf = (value: unknown) => (value == null ? '' : String(value));

function blockOf(line: string): MarkdownBlock {
  const heading = /^(#{1,6})\s+(.*)$/.exec(line);
  if (heading) return { type: 'h', level: heading[1]!.length, text: heading[2]! };
  const bullet = /^\s*[-•*]\s+(.*)$/.exec(line);
  if (bullet) return { type: 'bullet', text: bullet[1]! };
  const numbered = /^\s*(\d{1,2})[.)]\s+(.*)$/.exec(line);
  if (numbered) return { type: 'num', num: numbered[1]!, text: numbered[2]! };
  return line ? { type: 'p', text: line } : { type: 'space' };
}

/** Several blank lines make one gap. Those at the beginning and the end make none. */
export function parseBlocks(text: unknown): MarkdownBlock[] {
  const blocks = textOf(text)
    .split(/\r\n?|\n/)
    .map((line) => blockOf(line.trimEnd()));
  const isGap = (block?: MarkdownBlock) => !block || block.type === 'space';
  const kept = blocks.filter((block, at) => block.type !== 'space' || !isGap(blocks[at - 1]));
  return isGap(kept.at(-1)) ? kept.slice(0, -1) : kept;
}

/** Removes the asterisks that are left once all emphasis has been read. */
export const stripInlineMarks = (text: unknown): string => textOf(text).replaceAll('*', '');

/** Cuts a text into what a pattern finds, read by `found`, and the parts between, read by `rest`. */
function split(
  text: string,
  pattern: RegExp,
  found: (match: RegExpExecArray) => InlineRun,
  rest: (part: string) => InlineRun[],
) {
  const runs: InlineRun[] = [];
  let from = 0;
  for (const match of text.matchAll(pattern)) {
    runs.push(...rest(text.slice(from, match.index)), found(match));
    from = match.index + match[0].length;
  }
  return [...runs, ...rest(text.slice(from))].filter(({ v }) => v);
}

const plain = (part: string): InlineRun[] => [{ k: 't', v: stripInlineMarks(part) }];

const italicAndCode = (part: string) =>
  split(
    part,
    /([*_])([^*_\n]+?)\1|`([^`]+)`/g,
    ([, , italic, code]) => (code === undefined ? { k: 'i', v: italic! } : { k: 'c', v: code }),
    plain,
  );

export const parseInline = (text: unknown): InlineRun[] =>
  split(
    textOf(text),
    /(\*\*|__)([\s\S]+?)\1/g,
    ([, , bold]) => ({ k: 'b', v: stripInlineMarks(bold) }),
    italicAndCode,
  );
