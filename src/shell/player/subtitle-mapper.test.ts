/*
 * Checks how counted characters turn spoken chunks, timed in milliseconds, into subtitle lines
 * timed in seconds.
 */
import { SubtitleMapper } from './subtitle-mapper';

const times = (mapper: SubtitleMapper) =>
  mapper.getAllSections().map(({ clipStart, clipEnd }) => [clipStart, clipEnd]);

test('a section that begins within a chunk starts at the beginning of that chunk', () => {
  const mapper = new SubtitleMapper(['潮汐', '<hl>能量</hl>站']);
  expect(mapper.processChunk(0, 400, '潮')).toBeNull();
  expect(mapper.processChunk(400, 1000, '汐能')).toEqual({
    content: '潮汐',
    clipStart: 0,
    clipEnd: 1,
  });
  expect(times(mapper)).toEqual([
    [0, 1],
    [0, 0],
  ]);
  // Completes the three characters of the second section, whose first one was in the chunk from
  // 400. Later chunks change nothing.
  mapper.processChunk(1000, 1500, '量站');
  expect(mapper.processChunk(1500, 1600, '谢谢')).toBeNull();
  expect(times(mapper)).toEqual([
    [0, 1],
    [0.4, 1.5],
  ]);
});

test('one chunk can complete several sections', () => {
  const mapper = new SubtitleMapper(['潮汐', '能量']);
  mapper.processChunk(200, 800, '潮汐能量');
  expect(times(mapper)).toEqual([
    [0.2, 0.8],
    [0.2, 0.8],
  ]);
});

test('sections without timings share the rest of the estimated duration', () => {
  const mapper = new SubtitleMapper(['一二三', '一二三四五六']);
  mapper.processChunk(0, 300, '一二');
  // The first section has begun but isn't complete, so it is shared out from 0 as well: nine
  // characters over 900 ms give 300 and 600.
  mapper.finalize(900);
  expect(times(mapper)).toEqual([
    [0, 0.3],
    [0.3, 0.9],
  ]);
});
