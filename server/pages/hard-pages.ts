/** A web page in which a cited passage is hard to find. */
interface HardPage {
  title: string;
  body: string;
  /** The contents of the cited positions, as the API returns them. */
  cites: string[];
  /** The text that must be highlighted. */
  passage: string;
}

const TIDE = '潮间带的生物每天要经历两次干湿交替，它们靠关紧外壳留住水分。';
const CRAB = '招潮蟹在退潮后出洞觅食，涨潮前一刻钟回到洞里，并用泥团把洞口堵上。';
const CLOCK = '把它们移到没有潮汐的水槽里，这个节律仍会保持五到七天。';

const paragraph = (text: string) => `<p>${text}</p>`;

/** Paragraphs of ordinary text, all different. */
function filler(count: number, from = 0): string {
  const places = ['东岸', '西湾', '北礁', '南滩', '河口', '外岛'];
  return Array.from({ length: count }, (_, index) => {
    const day = from + index + 1;
    const place = places[day % places.length];
    return paragraph(
      `第 ${day} 天，我们在${place}记录了 ${(day * 7) % 43} 种贝类和 ${(day * 5) % 31} 种藻类，` +
        `水温 ${10 + (day % 15)} 度，风向有变，午后的浪比早晨高出 ${day % 9} 分米。`,
    );
  }).join('\n');
}

export const HARD_PAGES: Record<string, HardPage> = {
  interrupted: {
    title: '图片和广告插在中间',
    body: `${filler(20)}<p>${TIDE}</p><figure><svg width="300" height="120"></svg>
      <figcaption>图 3：退潮后的礁石</figcaption></figure><p>${CRAB}</p><aside>推荐阅读</aside>
      <p>${CLOCK}</p>${filler(20, 20)}`,
    cites: [TIDE, CRAB, CLOCK],
    passage: `${TIDE}图 3：退潮后的礁石${CRAB}推荐阅读${CLOCK}`,
  },
  'one-text': {
    title: '全文是一段没有标签的文字',
    body: `<div style="white-space:pre-wrap">${filler(60).replace(/<\/?p>/g, '')}
${TIDE}
${filler(20, 60).replace(/<\/?p>/g, '')}</div>`,
    cites: [TIDE],
    passage: TIDE,
  },
  verse: {
    title: '只有短句',
    body: `${filler(20)}<p>潮来<br>潮去<br>石上青苔三寸<br>无人数</p>${filler(20, 20)}`,
    cites: ['潮来<br>潮去<br>石上青苔三寸<br>无人数'],
    passage: '潮来潮去石上青苔三寸无人数',
  },
  rewritten: {
    title: '原文改过几个字',
    body: `${filler(20)}<p>${TIDE}编者补充了一句。${CLOCK}</p>${filler(20, 20)}`,
    cites: [`${TIDE}这一句后来删掉了。${CLOCK}`],
    passage: `${TIDE.slice(0, -1)}${CLOCK.slice(0, -1)}`,
  },
};

export const hardPage = ({ title, body }: HardPage) => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  :root { color-scheme: light dark } body { margin: 0; font: 17px/1.8 sans-serif }
  main { box-sizing: border-box; padding: 20px }
</style>
</head>
<body><main><h1>${title}</h1>${body}</main></body>
</html>`;
