/*
 * Provides article templates on museums, bookshops, opera, documentaries and lettering as one
 * constant array. The variable parts sit in `slots` and the sentences in `points`, linked only by
 * the key written between braces. The compiler sees both sides as plain strings, so a misspelt
 * mark or a renamed key still type-checks and has to be caught by reading. Titles carry no `<hl>`
 * tags, while each Chinese text has exactly one pair, so a title can be shown as plain text but a
 * body needs its tags handled.
 */
import type { Story } from './story';

/**
 * With `city` 宜兴, `thing` 漆器 and `n` 20, the first point becomes the title 宜兴博物馆的一件漆器，为什么火了 and a
 * text whose highlight ends in 增加20%. Slot values must fit the words around them: `subject` in the
 * fourth story follows 那位, so it has to name a person, and `place` in the last story lists signs
 * and menus rather than towns. The opera story uses `n` both as a percentage and as a count of 万次,
 * which keeps its upper bound below 100. The `english` strings use the curly ’ because a straight
 * one would end the single-quoted literal.
 */
export const culture: Story[] = [
  {
    name: '小城博物馆出圈',
    hook: '没有镇馆之宝，也能让人专程坐三小时火车',
    slots: {
      city: ['宜兴', '大同', '赣州', '荆州', '敦煌'],
      thing: ['陶俑', '漆器', '铜镜', '织锦', '木简'],
      n: '14-59',
    },
    points: [
      [
        '{city}博物馆的一件{thing}，为什么火了',
        '策展人给{thing}配上制作者可能的一天。<hl>观众平均停留时间增加{n}%</hl>。',
      ],
      [
        '看{thing}，别急着拍照',
        '讲解员建议先看器形，再找修补痕迹。<hl>裂缝常常比花纹更会讲故事</hl>。',
      ],
      [
        '{city}把展柜降低了二十厘米',
        '这样孩子和轮椅使用者都能平视展品。馆长说，<hl>方便少数人，最后方便了所有人</hl>。',
      ],
      [
        '修复一件{thing}，需要多少耐心',
        '修复师每天只处理指甲大小的一块。<hl>所有材料都要能被后人取下</hl>，这是行业的约定。',
      ],
      [
        '文创不只有冰箱贴',
        '{city}博物馆按{thing}的纹样做出可以使用的碗和布袋。<hl>日常用得上，才带得走</hl>。',
      ],
      [
        '周末去{city}，用半天读懂一座城',
        '先看博物馆，再走老街，最后去菜市场。<hl>三种时间叠在一起</hl>，旅行就有了厚度。',
      ],
    ],
    quote: '文物不需要我们惊叹，它们只需要被好好看一会儿。',
    figure: ['20 厘米', '展柜降低的高度，也是善意的高度'],
    english: [
      [
        'How a small-town museum won a national audience',
        'The curators told one object’s story through a day in its maker’s life, and visitors stayed longer.',
      ],
      [
        'Look first, photograph later',
        'Start with the shape, then search for repairs. A crack often says more than the pattern.',
      ],
      [
        'The museum that lowered its cases by twenty centimetres',
        'Children and wheelchair users now meet the objects eye to eye, and everybody else likes it too.',
      ],
      [
        'The slow work of putting an ancient object together',
        'Restorers finish a fingernail’s width a day, with materials that later hands can remove.',
      ],
      [
        'Museum shops discover things people use',
        'Bowls and bags with old patterns sell better than magnets, because they earn a place at home.',
      ],
      [
        'Half a day to read an old town',
        'A museum, an old street and the food market show three layers of time in one walk.',
      ],
    ],
  },
  {
    name: '独立书店的慢生意',
    hook: '卖书之外，它们还在经营一个可以久坐的下午',
    slots: {
      city: ['扬州', '大理', '哈尔滨', '绍兴', '桂林'],
      shelf: ['诗歌', '地方志', '绘本', '旧杂志', '推理小说'],
      n: '12-54',
    },
    points: [
      [
        '{city}一家书店，把{shelf}放在了门口',
        '店主说，门口不该只放畅销书。调整后，<hl>{shelf}销量增长{n}%</hl>，也多了聊天的理由。',
      ],
      ['书店靠什么活下去', '咖啡、活动和会员各占一部分，最稳定的是<hl>给单位和学校挑书</hl>。'],
      [
        '读者写下的推荐语，比腰封管用',
        '{city}的店员把手写卡片夹在书里。一张真诚的卡片，<hl>能让一本冷门书卖出{n}册</hl>。',
      ],
      [
        '在书店办一场不卖书的活动',
        '修笔、换旧书、读菜谱，来的人越来越杂。<hl>陌生人愿意坐在一起</hl>，就是书店的意义。',
      ],
      [
        '{shelf}爱好者的隐秘地图',
        '从{city}的巷口到网上书摊，他们交换缺页和旧版信息。<hl>找书的过程也是阅读</hl>。',
      ],
      [
        '关店前夜，读者送来了八十封信',
        '店主原想悄悄告别，却被留言留住。重新谈下租约后，<hl>他把营业时间缩短了两小时</hl>。',
      ],
    ],
    quote: '书店卖的不只是书，还有不被打扰的时间。',
    figure: ['80 封', '读者在关店前夜送来的信'],
  },
  {
    name: '老戏新演',
    hook: '唱腔没变，灯光、节奏和观众席变了',
    slots: {
      opera: ['昆曲', '越剧', '川剧', '豫剧', '粤剧'],
      place: ['小剧场', '园林', '老茶馆', '大学礼堂'],
      n: '16-71',
    },
    points: [
      [
        '{opera}进了{place}，年轻观众坐满前排',
        '演出缩短到七十分钟，字幕加入白话解释。<hl>二十多岁的观众占到{n}%</hl>。',
      ],
      [
        '一位{opera}演员的十年与七分钟',
        '她为一段唱腔练了十年，台上只有七分钟。<hl>水袖落下的时机</hl>，至今仍会失手。',
      ],
      [
        '改编{opera}，什么能改，什么不能动',
        '导演可以删减情节，却保留核心板式。老艺人说，<hl>味道在换气里，不在衣服上</hl>。',
      ],
      [
        '第一次看{opera}，坐哪里最好',
        '中间偏后能看清走位，侧前方适合听乐队。<hl>先读一遍剧情</hl>，会轻松许多。',
      ],
      [
        '{place}里的{opera}，为什么更动人',
        '没有话筒，演员必须更靠近观众。<hl>连一次叹息也听得见</hl>，安静成了最好的布景。',
      ],
      [
        '短视频能救{opera}吗',
        '三十秒的片段带来{n}万次播放，真正买票的人不多。剧团现在<hl>把片段接到完整讲解</hl>，慢慢引路。',
      ],
    ],
    quote: '传统不是不变，而是知道什么不能丢。',
    figure: ['7 分钟', '十年功，落在台上的时长'],
  },
  {
    name: '纪录片里的普通人',
    hook: '没有反转，没有旁白，观众却看哭了',
    slots: {
      subject: ['清洁工', '养蜂人', '夜班司机', '修表匠', '渡口船工'],
      city: ['重庆', '舟山', '延边', '喀什'],
      n: '13-49',
    },
    points: [
      [
        '导演跟拍{subject}三年，只剪出四十分钟',
        '素材超过{n}个小时，最后留下最平常的饭桌和路灯。<hl>生活自己会推进剧情</hl>。',
      ],
      [
        '拍{subject}，先把机器放下',
        '前两个月，导演没有开机，只是帮忙干活。<hl>信任建立后，镜头才不再像镜子</hl>。',
      ],
      [
        '{city}一场放映，主角坐在最后一排',
        '灯亮后，观众认出了那位{subject}。他只说了一句：<hl>“原来我每天走这么多路”</hl>。',
      ],
      [
        '没有旁白的纪录片，怎么看进去',
        '留意重复出现的声音和动作。<hl>它们就是影片的标点</hl>，提示人物的变化。',
      ],
      [
        '被拍摄的人，有权说不吗',
        '团队与{subject}约定，随时可以撤回片段。<hl>成片前先放给本人看</hl>，是最后一道门槛。',
      ],
      [
        '流量之外，纪录片如何找到观众',
        '放映队走进{n}个社区，映后谈常常比影片更长。<hl>人们从别人的故事里认出自己</hl>。',
      ],
    ],
    quote: '镜头最难学会的，是等待。',
    figure: ['40 分钟', '三年素材最终留下的长度'],
  },
  {
    name: '汉字设计复兴',
    hook: '从路牌到菜单，人们重新在意一个字长得好不好看',
    slots: {
      place: ['老街招牌', '地铁站名', '书籍封面', '餐厅菜单'],
      type: ['宋体', '隶书', '手写体', '黑体'],
      n: '12-63',
    },
    points: [
      [
        '{place}换成{type}之后，反而更好认了',
        '设计师没有放大字号，而是拉开间距。<hl>留白让人更快找到信息</hl>。',
      ],
      [
        '设计一套{type}字库，要画多少字',
        '一名设计师每天完成{n}个字，一套常用字库需要数年。<hl>最难的是最简单的“一”</hl>。',
      ],
      [
        '老{place}上的错字，要不要改',
        '有人认为应当纠正，也有人把它视为历史。学者建议<hl>保留原貌，在旁说明</hl>。',
      ],
      [
        '字体侵权，小店主怎样避坑',
        '免费下载不等于免费商用。做{place}前，<hl>保存授权截图和版本</hl>，能省去许多麻烦。',
      ],
      [
        '屏幕上的{type}，为什么看久了累',
        '细横在小字号下容易消失。正文应选择<hl>笔画均匀、字面较大</hl>的字体。',
      ],
      [
        '写一手好字，还重要吗',
        '键盘普及后，手写更像一种停顿。课堂实验发现，<hl>手写笔记的人更擅长转述</hl>。',
      ],
    ],
    quote: '字是文化里最小的房子，我们每天都住在里面。',
    figure: ['6763 个', '一套基础中文字库需要绘制的汉字'],
  },
];
