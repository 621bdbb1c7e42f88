export const TYPEWRITER_SAMPLE =
  '我是一名 AI 行业创业者，产品刚上线但增长缓慢，想知道如何用低成本获取第一批种子用户。';

/** The label of each button, and the beginning of the sentence that it inserts. */
export const QUICK_INPUT_TEMPLATES = [
  ['我的人设是...', '我是一名'],
  ['手头项目有...', '我正在做'],
  ['最近在思考...', '我最近在学习的技能有：'],
  ['想要学着做...', '我想要学着做'],
  ['眼前挑战是...', '眼前挑战是'],
  ['近期小目标...', '近期小目标'],
] as const;

/** The next state of the typing animation, and the delay before it in milliseconds. */
export function nextTypingState(length: number, isErasing: boolean) {
  const isComplete = length === TYPEWRITER_SAMPLE.length;
  if (isErasing && length > 0) return { length: length - 1, isErasing, delay: 40 };
  if (isErasing) return { length: 1, isErasing: false, delay: 500 };
  if (isComplete) return { length: length - 1, isErasing: true, delay: 1500 };
  return { length: length + 1, isErasing, delay: length === 0 ? 300 : 80 };
}
