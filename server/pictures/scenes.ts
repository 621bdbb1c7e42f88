import type { Random } from '../random';

import { hsl } from './color';

export const WIDTH = 1200;
export const HEIGHT = 675;

/** Returns the SVG of a cover's foreground, in colours around `hue`. */
export type Scene = (random: Random, hue: number) => string;

const round = (value: number) => Math.round(value * 10) / 10;
const circle = (x: number, y: number, r: number, fill: string, attributes = '') =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${round(r)}" fill="${fill}" ${attributes}/>`;
const rect = (x: number, y: number, w: number, h: number, fill: string, attributes = '') =>
  `<rect x="${round(x)}" y="${round(y)}" width="${round(w)}" height="${round(h)}" fill="${fill}" ${attributes}/>`;
const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/** A soft mountain ridge across the image, filled down to the lower edge. */
function ridge(random: Random, base: number, height: number, steps: number): string {
  const points = Array.from({ length: steps + 1 }, (_, i) => ({
    x: (WIDTH / steps) * i,
    y: base - random.next() * height,
  }));
  const [first] = points;
  let path = `M0 ${HEIGHT}L0 ${round(first?.y ?? base)}`;
  points.slice(1).forEach((point, i) => {
    const before = points[i] ?? point;
    const middle = round((before.x + point.x) / 2);
    path += `C${middle} ${round(before.y)} ${middle} ${round(point.y)} ${round(point.x)} ${round(point.y)}`;
  });
  return `${path}L${WIDTH} ${HEIGHT}Z`;
}

const mountains: Scene = (random, hue) =>
  circle(random.int(250, 950), random.int(150, 260), random.int(46, 84), hsl(46, 90, 86)) +
  times(
    5,
    (i) =>
      `<path d="${ridge(random, 400 + i * 62, 190 - i * 22, 5 + i)}" fill="${hsl(hue, 40, 62 - i * 11)}"/>`,
  );

const sea: Scene = (random, hue) => {
  const x = random.int(300, 900);
  return (
    circle(x, 330, 96, hsl(44, 90, 84)) +
    rect(0, 360, WIDTH, 315, hsl(hue, 44, 40)) +
    times(11, (i) => {
      const width = random.int(60, 260) + i * 12;
      return rect(
        x - width / 2 + random.int(-30, 30),
        378 + i * 26,
        width,
        7,
        hsl(44, 80, 84),
        `rx="3.5" opacity="${0.75 - i * 0.05}"`,
      );
    }) +
    `<path d="${ridge(random, 372, 64, 4)}" fill="${hsl(hue, 42, 26)}" opacity="0.35"/>`
  );
};

const city: Scene = (random, hue) =>
  times(3, (layer) =>
    times(16, (i) => {
      const height = random.int(110, 330) - layer * 34;
      const x = i * 78 - layer * 22;
      const fill = hsl(hue, 36, 56 - layer * 15);
      const windows =
        layer < 2
          ? ''
          : times(Math.floor(height / 34), (row) =>
              times(3, (column) =>
                random.chance(0.4)
                  ? rect(
                      x + 11 + column * 18,
                      HEIGHT - height + 16 + row * 30,
                      9,
                      14,
                      hsl(46, 88, 78),
                    )
                  : '',
              ),
            );
      return rect(x, HEIGHT - height, 66, height, fill, 'rx="4"') + windows;
    }),
  );

const network: Scene = (random, hue) => {
  const nodes = Array.from({ length: 26 }, () => ({
    x: random.int(60, 1140),
    y: random.int(50, 625),
    r: random.int(5, 22),
  }));
  const lines = nodes.flatMap((from, i) =>
    nodes
      .slice(i + 1)
      .filter((to) => Math.hypot(to.x - from.x, to.y - from.y) < 230)
      .map((to) => `M${from.x} ${from.y}L${to.x} ${to.y}`),
  );
  return (
    `<path d="${lines.join('')}" stroke="${hsl(hue, 60, 88)}" stroke-width="2" opacity="0.45"/>` +
    nodes.map(({ x, y, r }) => circle(x, y, r, hsl(hue + random.int(-20, 40), 70, 84))).join('')
  );
};

const orbits: Scene = (random, hue) => {
  const x = random.int(420, 780);
  return (
    times(60, () =>
      circle(
        random.int(0, WIDTH),
        random.int(0, HEIGHT),
        random.int(1, 3),
        '#fff',
        'opacity="0.6"',
      ),
    ) +
    times(4, (i) => {
      const radius = 150 + i * 82;
      const angle = random.next() * Math.PI * 2;
      const planet = circle(
        x + Math.cos(angle) * radius,
        337 + Math.sin(angle) * radius * 0.42,
        random.int(12, 34),
        hsl(hue + i * 24, 68, 74),
      );
      return `<ellipse cx="${x}" cy="337" rx="${radius}" ry="${round(radius * 0.42)}" fill="none" stroke="#fff" stroke-width="2" opacity="0.35"/>${planet}`;
    }) +
    circle(x, 337, 78, hsl(40, 86, 78))
  );
};

const chart: Scene = (random, hue) => {
  let level = random.int(380, 470);
  const points = Array.from({ length: 13 }, (_, i) => {
    level = Math.max(120, Math.min(540, level + random.int(-74, 50)));
    return { x: i * 100, y: level };
  });
  const line = points.map(({ x, y }) => `${x} ${y}`).join('L');
  return (
    times(5, (i) => rect(0, 120 + i * 105, WIDTH, 1.5, '#fff', 'opacity="0.22"')) +
    points
      .map(({ x, y }) =>
        rect(x - 26, y + 46, 52, HEIGHT, hsl(hue, 48, 70), 'rx="6" opacity="0.34"'),
      )
      .join('') +
    `<path d="M${line}" fill="none" stroke="${hsl(hue + 36, 90, 84)}" stroke-width="9" stroke-linejoin="round"/>` +
    points.map(({ x, y }) => circle(x, y, 11, '#fff')).join('')
  );
};

const leaves: Scene = (random, hue) =>
  times(22, (i) => {
    const size = random.int(90, 230);
    const fill = hsl(hue + random.int(-18, 22), 40, 34 + (i % 6) * 8);
    const transform = `translate(${random.int(-20, 1220)} ${random.int(120, 700)}) rotate(${random.int(-70, 70)})`;
    return `<g transform="${transform}"><path d="M0 0C${size / 2} ${-size / 3} ${size / 2} ${-size} 0 ${-size * 1.4}C${-size / 2} ${-size} ${-size / 2} ${-size / 3} 0 0Z" fill="${fill}"/><path d="M0 0V${-size * 1.2}" stroke="#fff" stroke-width="2" opacity="0.3"/></g>`;
  });

const books: Scene = (random, hue) => {
  let x = 40;
  let shelf = '';
  while (x < 1140) {
    const width = random.int(34, 78);
    const height = random.int(240, 400);
    const fill = hsl(hue + random.pick([-30, 0, 0, 24, 48]), 44, random.int(34, 72));
    shelf += rect(x, 570 - height, width, height, fill, 'rx="4"');
    shelf += rect(x + width * 0.25, 570 - height + 34, width * 0.5, 8, '#fff', 'opacity="0.6"');
    x += width + 4;
  }
  return (
    shelf + rect(0, 570, WIDTH, 22, hsl(hue, 34, 24)) + rect(0, 592, WIDTH, 83, hsl(hue, 34, 32))
  );
};

const bowls: Scene = (random, hue) =>
  times(5, (i) => {
    const x = 130 + i * 240 + random.int(-24, 24);
    const y = random.int(230, 460);
    const radius = random.int(110, 160);
    return (
      circle(x + 8, y + 14, radius, hsl(hue, 40, 20), 'opacity="0.25"') +
      circle(x, y, radius, hsl(hue, 30, 92)) +
      circle(x, y, radius * 0.8, hsl(hue + random.int(-20, 50), 62, random.int(52, 68))) +
      times(7, () => {
        const angle = random.next() * Math.PI * 2;
        const distance = random.next() * radius * 0.55;
        return circle(
          x + Math.cos(angle) * distance,
          y + Math.sin(angle) * distance,
          random.int(8, 24),
          hsl(hue + random.int(-50, 90), 66, 66),
        );
      })
    );
  });

const track: Scene = (random, hue) =>
  rect(0, 0, WIDTH, HEIGHT, hsl(hue, 44, 44)) +
  times(8, (i) => {
    const radius = 860 - i * 88;
    return `<circle cx="${random.int(120, 124)}" cy="720" r="${radius}" fill="${hsl(hue, 48, 50 - (i % 2) * 5)}" stroke="#fff" stroke-width="6" stroke-opacity="0.75"/>`;
  });

const arches: Scene = (random, hue) =>
  times(6, (i) => {
    const x = i * 210 - 20 + random.int(-8, 8);
    const height = random.int(300, 480);
    const top = HEIGHT - height;
    const arch = (inset: number, fill: string) =>
      `<path d="M${x + inset} ${HEIGHT}V${top + 90}A${90 - inset} ${90 - inset} 0 0 1 ${x + 180 - inset} ${top + 90}V${HEIGHT}Z" fill="${fill}"/>`;
    return times(4, (ring) => arch(ring * 20, hsl(hue + ring * 10, 46, 78 - ring * 15)));
  });

const SCENES: Record<string, Scene[]> = {
  ai: [network, orbits],
  tech: [network, city, orbits],
  finance: [chart, city],
  business: [city, chart],
  science: [orbits, mountains],
  health: [leaves, sea],
  culture: [arches, books],
  travel: [mountains, sea],
  food: [bowls, leaves],
  sports: [track, mountains],
  education: [books, arches],
  life: [leaves, arches, sea],
};
const ALL_SCENES = [...new Set(Object.values(SCENES).flat())];

export function sceneFor(subject: string, random: Random): Scene {
  return random.pick(SCENES[subject] ?? ALL_SCENES);
}
