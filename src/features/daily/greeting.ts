const GREETING = '很高兴见到你 👋 小芯已查看';
const SUBSCRIPTIONS = '你订阅频道';

/** The greeting in three parts. The middle one links to the user's subscriptions. */
export const greetingPieces = (sectionNames: string) =>
  [
    GREETING,
    SUBSCRIPTIONS,
    `的更新内容，整理出日报，包括${sectionNames}等几个版块。一起来看看吧！`,
  ] as const;
