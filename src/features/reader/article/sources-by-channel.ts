import type { ArticleDataInfo } from './article-data';

export type MultiSourceData = Partial<
  Pick<ArticleDataInfo, 'channels' | 'entry_info_channel_id_map' | 'related_resource'>
>;

/** Groups the source articles of a multi-source article by channel. */
export function sourcesByChannel({
  channels = [],
  entry_info_channel_id_map: channelOf = {},
  related_resource = [],
}: MultiSourceData) {
  return channels.map((channel) => ({
    channel,
    articles: related_resource.filter(({ entry_id = '' }) => {
      const channelId = channelOf[entry_id];
      return channelId && channelId === channel.channel_id;
    }),
  }));
}
