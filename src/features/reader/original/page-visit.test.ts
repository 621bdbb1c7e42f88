import { PageVisit } from './page-visit';

const PAGE_URL = 'https://a.cn/story?id=1';

const onNotFound = jest.fn();

/** Returns a loaded page in which a passage is being searched for. */
function openPage() {
  const visit = new PageVisit(onNotFound);
  visit.show(PAGE_URL, true);
  visit.locate(true);
  visit.loadStarted(PAGE_URL);
  visit.progressed(1);
  return visit;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[string, number, (visit: PageVisit) => void]>([
  ['nothing else happens', 1, () => {}],
  ['the passage is found after all', 0, (visit) => visit.locateFinished(true)],
  ['the page reloads', 0, (visit) => visit.loadStarted(PAGE_URL)],
  ['the page is closed', 0, (visit) => visit.show(PAGE_URL, false)],
  ['another passage is requested', 0, (visit) => visit.locate(true)],
  ['the page reports it twice', 1, (visit) => visit.locateFinished(false)],
])('reports a missing passage after two seconds; if %s: %i times', (_, times, then) => {
  const visit = openPage();
  visit.locateFinished(false);
  jest.advanceTimersByTime(1900);
  expect(onNotFound).not.toHaveBeenCalled();
  then(visit);
  jest.advanceTimersByTime(3000);
  expect(onNotFound).toHaveBeenCalledTimes(times);
});

test.each<[string, (visit: PageVisit) => void]>([
  ['the page is still loading', (visit) => visit.progressed(0.4)],
  ['the user has opened another site', (visit) => visit.loadStarted('https://b.cn/')],
  ['the page has failed', (visit) => visit.loadFailed()],
  ['no passage was requested', (visit) => visit.locate(false)],
])("doesn't report a missing passage if %s", (_, before) => {
  const visit = openPage();
  before(visit);
  visit.locateFinished(false);
  jest.runAllTimers();
  expect(onNotFound).not.toHaveBeenCalled();
});

test('shows the error of a failed page until another page loads', () => {
  const visit = openPage();
  const failed = () => visit.store.getState().failed;
  visit.httpFailed({ url: 'https://a.cn/picture.png', status: 404 });
  expect(failed()).toBe(false);
  visit.httpFailed({ url: PAGE_URL, status: 404 });
  expect(failed()).toBe(true);
  visit.loadStarted(PAGE_URL);
  expect(failed()).toBe(true);
  visit.httpFailed({ url: 'https://a.cn/next', status: 500 });
  visit.loadStarted('https://a.cn/next');
  expect(failed()).toBe(true);
  visit.loadStarted('https://a.cn/last');
  expect(failed()).toBe(false);
});

test('stores only http(s) URLs for the browser', () => {
  const visit = openPage();
  const navigateTo = (url: string) => {
    visit.navigated({ url, canGoBack: true });
    return visit.store.getState().shownUrl;
  };
  expect(navigateTo('https://b.cn/next')).toBe('https://b.cn/next');
  expect(navigateTo('market://details?id=x')).toBe('');
  expect(navigateTo('sms:10086')).toBe('');
});

test('reloads a page on reopening if it failed or the user had followed a link', () => {
  const visit = openPage();
  const reopen = () => {
    visit.show(PAGE_URL, false);
    visit.show(PAGE_URL, true);
    return visit.store.getState();
  };
  visit.navigated({ url: 'https://a.cn/story#end', canGoBack: true });
  expect(reopen()).toMatchObject({ reloads: 0, canGoBack: true });
  visit.navigated({ url: 'https://a.cn/other', canGoBack: true });
  expect(reopen()).toMatchObject({ reloads: 1, shownUrl: PAGE_URL, canGoBack: false });
  visit.loadFailed();
  expect(reopen()).toMatchObject({ reloads: 2, failed: false });
});
