interface NamedDaily {
  id?: string;
  title?: string;
  articleCount?: number;
}

/** A briefing in analytics events. */
export const dailyEntity = ({ id = '', title = '', articleCount }: NamedDaily = {}) => ({
  entity_type: 'daily',
  entity_id: id,
  daily_id: id,
  entity_title: title,
  article_num: articleCount,
});
