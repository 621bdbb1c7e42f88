import type { ChannelCategory } from '@/services/api/types/channels';

export type Interest = Pick<ChannelCategory, 'category' | 'name'>;

/** The chosen interests as the next step's route carries them. */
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
