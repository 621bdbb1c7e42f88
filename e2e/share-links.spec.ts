import { expect, test } from './fixtures';

test('a link of each kind opens its content, and back navigation leaves it', async ({
  page,
  client,
}) => {
  const create = async (body: object) => {
    const { data } = await client.call('share/link/create', body);
    return new URL(data.share_url).pathname;
  };
  await page.goto('/');
  const kinds = [
    [{ entry_id: '1', entry_type: 7, channel_id: '2' }, /article-detail\?entryId=1&channelId=2/],
    [{ multi_id: '3', share_scene: 1, first_entry_id: '1' }, /article-detail\?entryId=3/],
    [{ entry_id: '4', entry_type: 53, share_scene: 12 }, /topic-detail\?topic_id=4/],
    [{ entry_id: '5', entry_type: 54, share_scene: 13 }, /daily-detail\?dailyId=5/],
    [{ entry_id: '6', entry_type: 14, share_scene: 10 }, /channel-detail\?channel_id=6/],
    [{ entry_id: '', entry_type: 14, share_scene: 11 }, /channel-list\?share_id=\d+/],
  ] as const;
  for (const [body, address] of kinds) {
    const path = await create(body);
    await page.goto(path);
    await expect(page).toHaveURL(address);
    await page.goBack();
    await expect(page).not.toHaveURL(address);
    await expect(page).not.toHaveURL(new RegExp(path));
  }
  await page.goto('/s/unknown');
  await expect(page.getByRole('tablist')).toBeVisible();
});

test('a share image has four colours, and a double tap saves it once', async ({
  page,
  client,
  server,
}) => {
  const { list } = (await client.call('reading/history/list', { limit: 1 })).data;
  server.control.fail('/api/tidewick/v1/share/link/create', { status: 500 }, 2);
  await page.goto(`/image?entryId=${list[0].entry_id}&entryType=7&shareScene=1`);
  await page.getByRole('button', { name: '重试' }).click();
  const picture = page.getByLabel('分享图片').locator('img').or(page.locator('img[src*="/s/"]'));
  await expect(picture.last()).toHaveAttribute('src', /0\.png$/);
  await page.getByRole('radio', { name: '深蓝' }).click();
  await expect(picture.last()).toHaveAttribute('src', /3\.png$/);

  const downloads: string[] = [];
  page.on('download', (file) => downloads.push(file.suggestedFilename()));
  await page.getByRole('button', { name: '保存图片' }).dblclick();
  await expect(page.getByText('图片已保存到相册')).toBeVisible();
  expect(downloads).toEqual([expect.stringMatching(/^share_\d+\.png$/)]);
});
