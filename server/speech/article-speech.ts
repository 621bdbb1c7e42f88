import { toJson } from '../to-json';
import { chaptersOf, isShort } from '../world/article-text';
import { leadOf } from '../world/dailies';
import { paragraphsOf, sentencesOf } from '../world/document';
import type { Article } from '../world/records';
import { stripHighlights } from '../world/text';

import { estimateDuration, SAMPLE_RATE, textToSpeech } from './voice';

const ENGLISH_PARAGRAPHS = 3;

/** The sentences that are read out for an article, with their `<hl>` tags. */
function spokenSentences(article: Article): string[] {
  const { abstract, viewpoints, source } = article;
  const paragraphs = () => paragraphsOf(chaptersOf(article));
  if (source?.foreign) {
    const texts = paragraphs()
      .slice(0, ENGLISH_PARAGRAPHS)
      .map(({ text }) => text);
    return [article.title, ...texts].flatMap((text) => text.split(/(?<=[.!?]["”’]?) /));
  }
  const texts = isShort(article) ? paragraphs().map(({ text }) => text) : [abstract, ...viewpoints];
  return [leadOf(article), ...texts.flatMap(sentencesOf)];
}

/** The estimated duration in milliseconds. */
export const playTimeOf = (article: Article) =>
  spokenSentences(article).reduce(
    (sum, sentence) => sum + estimateDuration(stripHighlights(sentence)),
    0,
  );

/**
 * The speech as it is streamed: first all sentences as text, then the audio of one sentence at a
 * time.
 */
export async function* speechPackets(article: Article): AsyncGenerator<string> {
  const sentences = spokenSentences(article);
  const packet = (content: object) => toJson({ code: 0, msg: 'ok', ...content });
  yield packet({
    estimated_duration: playTimeOf(article),
    format: 'mp3',
    sample_rate: SAMPLE_RATE,
    content: sentences,
  });
  let end = 0;
  for (const sentence of sentences) {
    const content = stripHighlights(sentence);
    const { mp3, milliseconds } = await textToSpeech(content);
    const piece = {
      clip_start: Math.round(end),
      clip_end: Math.round(end + milliseconds),
      content,
      audio_base64: Buffer.from(mp3).toString('base64'),
    };
    end += milliseconds;
    yield packet({ data: { voice_to_text_infos: [piece] } });
  }
  yield '[DONE]';
}
