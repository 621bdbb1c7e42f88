import type { NovelFormLength } from '@/services/api/types/articles';

const CHARACTERS_PER_MINUTE = 500;

const toMinutes = (characters = 0) => Math.ceil(characters / CHARACTERS_PER_MINUTE);

/** Estimates the reading time of the original and of each AI-generated text, in whole minutes. */
export function estimateReading(length: NovelFormLength = {}) {
  const originalMinutes = toMinutes(length.resource_content_length);
  const modes = [
    { name: '智能速览', icon: 'atom', characters: length.description_length },
    { name: '要点透视', icon: 'puzzlepiece.fill', characters: length.smart_outline_length },
    { name: '文章拆解', icon: 'list.number', characters: length.novel_form_content_length },
  ] as const;
  const rows = modes
    .filter(({ characters }) => characters)
    .map(({ name, icon, characters }) => {
      const estimatedTime = toMinutes(characters);
      return { name, icon, estimatedTime, savedTime: Math.max(0, originalMinutes - estimatedTime) };
    });
  return {
    originalMinutes,
    rows,
    maxSavedTime: Math.max(0, ...rows.map(({ savedTime }) => savedTime)),
  };
}
