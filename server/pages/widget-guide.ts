import { textPage } from './html';

const STEPS = [
  ['长按桌面空白处', '进入桌面编辑状态，点按“添加小组件”。'],
  ['找到潮芯', '在小组件列表中搜索或滑动到“潮芯”。'],
  ['选择样式', '“热门专题”随时更新，“潮芯日报”每天早晨送上一份新的日报。'],
  ['放到喜欢的位置', '拖动小组件到桌面，点按其中的条目即可直接阅读。'],
];

export const widgetGuidePage = (theme: string) => {
  const colors =
    theme === 'dark'
      ? '--bg-color:#171717;--text-color:#fff;color-scheme:dark'
      : '--bg-color:#fff;--text-color:#1a1a1a;color-scheme:light';
  const steps = STEPS.map(
    ([title, text], index) =>
      `<li><b>${index + 1}</b><div><strong>${title}</strong><p>${text}</p></div></li>`,
  ).join('');
  return textPage(
    '小组件',
    `<style>
  :root { ${colors} }
  .phone { margin: 16px auto 28px; width: 220px; padding: 18px; border-radius: 28px; background: linear-gradient(160deg, #5b8def, #8a6be8); }
  .phone div { border-radius: 16px; background: #fffffff0; color: #1a1a1a; padding: 12px 14px; font-size: 12px; margin-bottom: 10px; }
  .phone div:last-child { margin: 0 }
  ol { list-style: none; padding: 0 } li { display: flex; gap: 14px; margin: 18px 0 }
  li b { flex: none; width: 26px; height: 26px; border-radius: 13px; text-align: center; line-height: 26px; background: #5b8def; color: #fff; font-size: 14px }
  li p { margin: 2px 0; opacity: 0.7; font-size: 14px }
</style>
<h1>把潮芯放到桌面</h1>
<p>不打开应用，也能看到今天的日报和正在升温的专题。</p>
<div class="phone"><div><strong>潮芯日报</strong><br>今天有 6 个专题值得一读</div><div><strong>热门专题</strong><br>1 开源模型的新一轮竞赛<br>2 夜间经济里的小店<br>3 近视防控从户外开始</div></div>
<ol>${steps}</ol>`,
  );
};
