import { Mp3Frames } from './mp3-frames';
import { mp3 } from './test-audio-library';

const ascii = (text: string) => [...text].map((letter) => letter.charCodeAt(0));

test('finds frames however the data is split, and skips tags and info frames', () => {
  // The tag contains bytes that look like a frame.
  const tag = [...ascii('ID3'), 4, 0, 0, 0, 0, 1, 10, ...mp3(1).slice(0, 138)];
  const infoFrame = mp3(1);
  infoFrame.set(ascii('Info'), 13);
  const data = new Uint8Array([...tag, ...infoFrame, ...mp3(2), 0, 0, ...tag, ...mp3(3)]);
  for (const size of [1, 7, 157, data.length]) {
    const frames = new Mp3Frames();
    for (let at = 0; at < data.length; at += size) frames.append(data.slice(at, at + size));
    expect([frames.count, frames.sampleRate, frames.samplesPerFrame]).toEqual([5, 22050, 576]);
    expect(frames.join(1, 5)).toEqual(mp3(4));
  }
});

test('a frame needs all previous frames that hold its 511 bytes, however small they are', () => {
  // At 8 kbit/s, 13 of a frame's 26 bytes are audio data, or 11 if it has a checksum.
  const silent = [0xff, 0xf3, 0x10, 0xc0, ...new Uint8Array(22)];
  const frames = new Mp3Frames();
  frames.append(new Uint8Array([...Array.from({ length: 60 }, () => silent).flat(), ...mp3(10)]));
  const needed = [-3, 20, 60, 69].map((frame) => frames.firstFrameFor(frame));
  expect(needed).toEqual([0, 0, 13, 65]);
});
