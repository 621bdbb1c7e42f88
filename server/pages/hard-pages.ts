import { ACCEPT_SCRIPTS } from './accept-scripts';

/** An outside page that makes it hard to find a passage, and the passage as the article cites it. */
interface HardPage {
  title: string;
  body: string;
  /** The contents of the cited positions. */
  cites: string[];
  /** The text that is to be highlighted. */
  passage: string;
  policy?: string;
}

const TIDE = '潮间带的生物每天要经历两次干湿交替，它们靠关紧外壳留住水分。';
const CRAB = '招潮蟹在退潮后出洞觅食，涨潮前一刻钟回到洞里，并用泥团把洞口堵上。';
const CLOCK = '把它们移到没有潮汐的水槽里，这个节律仍会保持五到七天。';
const ENGLISH = 'Intertidal communities recover within three seasons once trampling is restricted.';

const paragraph = (text: string) => `<p>${text}</p>`;

/** Paragraphs of everyday text, no two alike. */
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

const later = (script: string, ms: number) =>
  `<script>setTimeout(() => {${script}}, ${ms})</script>`;

export const HARD_PAGES: Record<string, HardPage> = {
  'inline-tags': {
    title: '一句话散在许多标签里',
    body: `${filler(20)}<p>潮间带的<b>生物</b>每天要<a href="#x">经历<i>两次</i></a>干湿<span>交替</span>，它们靠
      关紧<em>外壳</em>留住水分。</p>${filler(20, 20)}`,
    cites: [TIDE],
    passage: TIDE,
  },
  contents: {
    title: '目录和摘要里都有同样的字',
    body: `<ol><li>招潮蟹的作息</li><li>没有潮汐的水槽</li></ol><p>摘要：${CRAB}</p>
      <h2>观察地点</h2>${filler(4)}
      <h2>招潮蟹的作息</h2><p>${CRAB}</p><p>${CLOCK}</p><h2>没有潮汐的水槽</h2>${filler(20, 20)}`,
    cites: ['<h2>招潮蟹的作息</h2>', CRAB, CLOCK],
    passage: `招潮蟹的作息${CRAB}${CLOCK}`,
  },
  late: {
    title: '正文来得晚',
    body: `<p>目录：招潮蟹的作息</p><div id="text">加载中</div>${later(
      `text.innerHTML = ${JSON.stringify(`${filler(30)}<h2>招潮蟹的作息</h2><p>${CRAB}</p>`)}`,
      1500,
    )}`,
    cites: ['招潮蟹的作息', CRAB],
    passage: `招潮蟹的作息${CRAB}`,
  },
  table: {
    title: '答案在表格里',
    body: `${filler(20)}<table><tr><th>物种</th><th>耐旱时间</th><th>分布高度</th></tr>
      <tr><td>藤壶</td><td>九天左右</td><td>高潮线附近</td></tr>
      <tr><td>紫贻贝</td><td>两天左右</td><td>中潮线以下</td></tr></table>${filler(20, 20)}`,
    cites: ['<td>紫贻贝</td><td>两天左右</td><td>中潮线以下</td>'],
    passage: '紫贻贝两天左右中潮线以下',
  },
  widths: {
    title: '全角与半角',
    body: `${filler(20)}<p>他说:"ＲＯＶ　在 １２０ 米处拍到了新种（暂名‘灰礁海葵’）……"</p>${filler(20, 20)}`,
    cites: ["他说：“ROV 在 120 米处拍到了新种(暂名'灰礁海葵')......”"],
    passage: '他说:"ＲＯＶ　在 １２０ 米处拍到了新种（暂名‘灰礁海葵’）……"',
  },
  'soft-hyphens': {
    title: 'Words that may break',
    body: `${filler(20)}<p>Inter&shy;tidal com&shy;mu&shy;ni&shy;ties re&shy;cov&shy;er with&shy;in three
      sea&shy;sons once tramp&shy;ling is re&shy;strict&shy;ed. A cafe&#x301; reopened.</p>${filler(20, 20)}`,
    cites: [`${ENGLISH} A café reopened.`],
    passage: `${ENGLISH} A café reopened.`,
  },
  hidden: {
    title: '看不见的副本在前',
    body: `<div style="display:none">${paragraph(TIDE)}</div>
      <template><p>${TIDE}</p></template><p style="visibility:hidden">${TIDE}</p>
      ${filler(20)}<p>${TIDE}</p>${filler(20, 20)}`,
    cites: [TIDE],
    passage: TIDE,
  },
  scroller: {
    title: '页面自己不滚动',
    body: `<style>html, body { height: 100%; overflow: hidden }
      main { height: 100%; overflow: auto; scroll-behavior: smooth }</style>
      ${filler(30)}<p>${TIDE}</p>${filler(30, 30)}`,
    cites: [TIDE],
    passage: TIDE,
  },
  interrupted: {
    title: '图片和广告插在中间',
    body: `${filler(20)}<p>${TIDE}</p><figure><svg width="300" height="120"></svg>
      <figcaption>图 3：退潮后的礁石</figcaption></figure><p>${CRAB}</p><aside>推荐阅读</aside>
      <p>${CLOCK}</p>${filler(20, 20)}`,
    cites: [TIDE, CRAB, CLOCK],
    passage: `${TIDE}图 3：退潮后的礁石${CRAB}推荐阅读${CLOCK}`,
  },
  redrawn: {
    title: '页面画了两遍',
    body: `<div id="text">${filler(20)}<p>${TIDE}</p>${filler(20, 20)}</div>
      ${later('text.innerHTML = text.innerHTML', 1200)}`,
    cites: [TIDE],
    passage: TIDE,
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
  policy: {
    title: '不许外来样式',
    policy: "style-src 'none'",
    body: `${filler(20)}<p>先看背景。${TIDE}${CRAB}再看结论。</p>${filler(20, 20)}`,
    cites: [TIDE, CRAB],
    passage: `${TIDE}${CRAB}`,
  },
  rewritten: {
    title: '原文改过几个字',
    body: `${filler(20)}<p>${TIDE}编者补充了一句。${CLOCK}</p>${filler(20, 20)}`,
    cites: [`${TIDE}这一句后来删掉了。${CLOCK}`],
    passage: `${TIDE.slice(0, -1)}${CLOCK.slice(0, -1)}`,
  },
  long: {
    title: '一百万字节',
    body: `${filler(4700)}<p>${TIDE}</p><p>${CRAB}</p>${filler(2400, 4700)}`,
    cites: [TIDE, CRAB],
    passage: `${TIDE}${CRAB}`,
  },
};

export const hardPage = ({ title, body, policy }: HardPage) => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
${policy ? `<meta http-equiv="Content-Security-Policy" content="${policy}">` : ''}
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
${ACCEPT_SCRIPTS}
<style>
  :root { color-scheme: light dark } body { margin: 0; font: 17px/1.8 sans-serif }
  main { box-sizing: border-box; padding: 20px }
</style>
</head>
<body><main><h1>${title}</h1>${body}</main></body>
</html>`;
