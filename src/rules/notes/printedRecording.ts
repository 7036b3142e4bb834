import { readDate, secondsText } from '#/core/days';
import { readText, textOr } from '#/core/read';
import { escapeHtml, facts } from '#/core/text';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { fmtTime, writeDate } from '#/i18n/time';
import type { Recording, RecordingSegment } from './record';
import { recordingName, speakerIndex, speakerLabel } from './recording';

const VOICES = ['#0F766E', '#0E7490', '#155E63', '#0B5A53', '#1397B0', '#475569'];

const STYLE = `
* { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact }
body { margin: 28px 30px; font-family: system-ui, sans-serif; font-size: 14px; line-height: 1.55; color: #1E293B; background: #fff }
.brand { display: flex; align-items: center; gap: 10px; font-weight: 700; color: #0F766E }
.badge { display: grid; place-items: center; width: 30px; height: 30px; border-radius: 8px; color: #fff; background: linear-gradient(135deg, #0F766E, #22D3EE) }
.kicker { margin: 22px 0 0; font-size: 11px; letter-spacing: 1px; text-transform: uppercase; color: #94A3B8 }
h1 { margin: 2px 0; font-size: 26px; line-height: 1.25; font-weight: 800 }
.meta, .made { margin: 0; font-size: 12px; color: #64748B }
h2 { margin: 24px 0 10px; padding-bottom: 6px; font-size: 13px; font-weight: 800; letter-spacing: 1px; text-transform: uppercase; color: #0F766E; border-bottom: 1px solid #E2E8F0; break-after: avoid }
h3 { margin: 14px 0 4px; font-size: 11px; letter-spacing: 1px; text-transform: uppercase; color: #64748B }
.summary { padding: 14px 16px; border-radius: 14px; background: #F3F8F7 }
p { margin: 0 0 8px; overflow-wrap: anywhere }
ul { margin: 0; padding: 0; list-style: none }
li { margin: 0 0 4px; padding-left: 20px; text-indent: -20px }
li::before { content: '●'; display: inline-block; width: 20px; text-indent: 0; font-size: 9px; color: #0F766E }
.tasks li::before { content: '☐'; font-size: 14px; color: inherit }
.topics { margin-top: 12px }
.topics span { display: inline-block; margin: 0 6px 6px 0; padding: 3px 10px; border-radius: 20px; font-size: 12px; font-weight: 700; color: #0B5A53; background: #DCEFEB }
.turn { padding: 10px 0; border-bottom: 1px solid #E2E8F0; break-inside: avoid }
.turn:last-child { border-bottom: 0 }
.voice { display: flex; align-items: center; gap: 8px; margin-bottom: 4px; font-weight: 700 }
.voice b { display: grid; place-items: center; width: 20px; height: 20px; border-radius: 50%; font-size: 11px; color: #fff }
.none { font-style: italic; color: #94A3B8 }
footer { margin-top: 28px; text-align: center; font-size: 11px; color: #94A3B8 }`;

const write = (value: unknown): string => escapeHtml(readText(value) ?? '');
const day = (date: Date): string => writeDate(date, { day: 'numeric', month: 'long', year: 'numeric' });

const list = (title: string, items: readonly string[], look = ''): string =>
  items.length
    ? `<h3>${write(title)}</h3><ul class="${look}">${items.map((item) => `<li>${write(item)}</li>`).join('')}</ul>`
    : '';

function summaryPart({ summary }: Recording): string {
  if (!summary) return '';
  const parts = [
    summary.summary && `<p>${write(summary.summary)}</p>`,
    list(t('voiceNotes.keyPoints'), summary.keyPoints),
    list(t('voiceNotes.actionItems'), summary.actionItems, 'tasks'),
    summary.topics.length &&
      `<div class="topics">${summary.topics.map((topic) => `<span>${write(topic)}</span>`).join('')}</div>`,
  ].filter(Boolean);
  return parts.length
    ? `<h2>${write(t('voiceNotes.summary'))}</h2><div class="summary">${parts.join('')}</div>`
    : '';
}

function turn({ speaker, text }: RecordingSegment): string {
  const label = speakerLabel(speaker, 'recorderPdf.speaker');
  const colour = VOICES[speakerIndex(speaker) % VOICES.length];
  const name = label
    ? `<div class="voice" style="color:${colour}"><b style="background:${colour}">${/\d+/.exec(label)?.[0] ?? '•'}</b>${write(label)}</div>`
    : '';
  return `<div class="turn">${name}${write(text)}</div>`;
}

function transcriptPart({ segments = [], transcript, multiSpeaker }: Recording): string {
  if (segments.some(({ speaker }) => readText(speaker) !== null) || (multiSpeaker && segments.length))
    return segments.map(turn).join('');
  const lines = segments.length ? segments.map(({ text }) => text) : transcript.split(/\n+/).filter(Boolean);
  return lines.length
    ? lines.map((line) => `<p>${write(line)}</p>`).join('')
    : `<p class="none">${write(t('voiceNotes.noTranscript'))}</p>`;
}

/** A recording as a page to be printed, with everything it needs in itself. */
export function buildRecordingHtml(recording: Recording, now: Date = new Date()): string {
  const { createdAt, durationSec } = recording;
  const made = readDate(createdAt);
  const length = secondsText(durationSec);
  const meta = facts(
    made ? facts(day(made), fmtTime(made)) : textOr(createdAt),
    `${t('recorderPdf.duration')}: ${length}`,
  );
  return `<!doctype html><html lang="${getLang()}"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${write(recordingName(recording))}</title><style>${STYLE}</style></head><body>
<div class="brand"><span class="badge">✓</span>${write(t('brand.name'))}</div>
<p class="kicker">${write(t('recorderPdf.kicker'))}</p><h1>${write(recordingName(recording))}</h1>
<p class="meta">${write(meta)}</p><p class="made">${write(t('recorderPdf.generatedOn', { date: day(now) }))}</p>
${summaryPart(recording)}<h2>${write(t('voiceNotes.transcript'))}</h2>${transcriptPart(recording)}
<footer>${write(t('recorderPdf.footer'))}</footer></body></html>`;
}
