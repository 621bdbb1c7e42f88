import type { ChannelCategory } from '@/services/api/types/channels';

export type Interest = Pick<ChannelCategory, 'category' | 'name'>;

/** Converts the selected interests to route parameters for the next step. */
export const toRouteParams = (interests: Interest[]) => ({
  interests: interests.map(({ category }) => category).join(','),
  interestNames: interests.map(({ name }) => name).join(','),
});

export function readRouteParams(params: {
  interests?: string;
  interestNames?: string;
}): Interest[] {
  const names = params.interestNames?.split(',') ?? [];
  return (params.interests?.split(',') ?? [])
    .map((id, index) => ({ category: id ? Number(id) : NaN, name: names[index] ?? '' }))
    .filter(({ category }) => !Number.isNaN(category));
}
