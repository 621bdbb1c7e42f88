/*
 * Defines article templates about consumer technology: folding phones, solid-state batteries, used
 * devices, open source and satellite messaging. A story is a self-contained set in which any of
 * its points can be combined with any choice of its slot values, so no point may rely on another
 * having been read first. Both halves of a point draw on the same choice, which keeps headline and
 * body in agreement. The battery story, second in the array, is the one with `english`, so that
 * field has to be looked for on each story rather than expected on the first.
 */
import type { Story } from './story';

/**
 * The first point of the open-source story names `{who}` in both title and text; a separate pick
 * for each would credit the project to two people. Units follow a fixed split: `price` and `km`
 * values include theirs, as in 1000公里, so the text adds none, while `n` is a bare number and the
 * sentence supplies 秒, 元 or %. `english` entries match `points` by position and contain no marks,
 * so reordering one list means reordering the other. The battery `figure` of 90% restates 九成 in
 * point four and "nine good cells out of ten" in its English counterpart.
 */
export const tech: Story[] = [
  {
    name: '折叠屏降价之后',
    hook: '价格跌破心理关口，维修和应用适配成了新考题',
    slots: {
      price: ['四千元', '五千元', '六千元'],
      part: ['铰链', '内屏', '电池', '屏幕保护膜'],
      n: '15-48',
    },
    points: [
      [
        '折叠屏跌到{price}，谁在买单',
        '渠道数据显示，<hl>三十岁以下用户占比升至{n}%</hl>。他们更看重自拍和分屏，而不是商务身份。',
      ],
      [
        '折叠屏用一年，{part}最先出问题吗',
        '维修店统计了近千台送修手机，{part}故障占{n}%。<hl>进灰比折叠次数更伤机器</hl>。',
      ],
      [
        '应用适配：折叠屏最后一公里',
        '不少应用在展开后只是把界面拉宽。设计师建议<hl>让第二块区域承担新任务</hl>，例如边看边记。',
      ],
      [
        '换一次{part}要多少钱',
        '记者走访发现，不同品牌报价相差近三倍。购买时<hl>顺手加一份碎屏保障</hl>，往往比事后维修划算。',
      ],
      [
        '三折还是两折，工程师怎么选',
        '多一道折痕，就多一份厚度和重量。一位结构工程师说，<hl>口袋的大小决定了形态的上限</hl>。',
      ],
      [
        '直板手机会被取代吗',
        '折叠屏增速很快，但仍只占市场的一小部分。分析认为，{price}档将<hl>决定它是潮流还是主流</hl>。',
      ],
    ],
    quote: '真正好用的新形态，会让人忘记它曾经很新。',
    figure: ['20 万次', '新一代铰链的标称折叠寿命'],
  },
  {
    name: '固态电池量产倒计时',
    hook: '从实验室到生产线，还差稳定的良率',
    slots: {
      maker: ['远航动力', '蓝石能源', '启明电芯', '川流新能'],
      km: ['800公里', '900公里', '1000公里'],
      n: '12-45',
    },
    points: [
      [
        '{maker}下线首批固态电池样品',
        '样品能量密度比现有产品高{n}%，理论续航可达{km}。<hl>小批量装车测试将在冬季开始</hl>。',
      ],
      [
        '续航{km}之后，充电焦虑会消失吗',
        '长续航减少了充电次数，但假期高速排队仍会发生。<hl>补能速度</hl>与网点密度同样重要。',
      ],
      [
        '固态电池的难题，藏在一层薄薄的界面里',
        '电解质与电极接触不稳，会让寿命迅速衰减。{maker}尝试用柔性涂层，<hl>把循环次数提高了{n}%</hl>。',
      ],
      [
        '良率每提升一点，成本就降一截',
        '试产线上，合格率仍是最大变量。业内估算，<hl>良率超过九成才具备大规模装车的条件</hl>。',
      ],
      [
        '低温测试现场：零下三十度，固态电池表现如何',
        '在漠河的测试场，{maker}的样品保留了大部分电量。工程师更关心的是<hl>冷启动时的放电能力</hl>。',
      ],
      [
        '现在买电动车，要不要等固态电池',
        '首批产品多半先用于高端车型。对通勤用户来说，<hl>按眼下的需要选择更稳妥</hl>。',
      ],
    ],
    quote: '电池行业没有奇迹，只有一次次把良率往上推。',
    figure: ['90%', '大规模装车前需要达到的良率'],
    english: [
      [
        'First solid-state battery samples leave the pilot line',
        'The cells store noticeably more energy than today’s packs. Road tests in a small fleet begin this winter.',
      ],
      [
        'Will a 1,000-kilometre range end charging anxiety?',
        'Fewer stops help, but holiday queues remain. Charging speed and coverage matter just as much.',
      ],
      [
        'The hard part of solid-state batteries is a thin interface',
        'Poor contact between electrolyte and electrode shortens life. A flexible coating may hold it together.',
      ],
      [
        'Every point of yield takes money off the battery bill',
        'Analysts say that mass adoption needs more than nine good cells out of ten.',
      ],
      [
        'At minus thirty, solid-state cells face their real exam',
        'Samples kept most of their charge in the far north, though cold starts still worry the engineers.',
      ],
      [
        'Should you wait for a solid-state car?',
        'The first packs will go into expensive models. Commuters are better served by what exists today.',
      ],
    ],
  },
  {
    name: '旧手机的第二次生命',
    hook: '以旧换新火热，二手电子产品开始讲究“成色”与“清白”',
    slots: {
      place: ['华强北', '中关村', '郑州', '义乌'],
      item: ['手机', '平板', '笔记本电脑'],
      n: '20-70',
    },
    points: [
      [
        '一台旧{item}，在{place}会经历什么',
        '检测、清除数据、分级，整个流程不到{n}分钟。<hl>电池健康度</hl>往往决定最后的价格。',
      ],
      [
        '卖掉旧{item}之前，先做这三件事',
        '退出账号、加密后恢复出厂设置、取出存储卡。<hl>单纯删除照片并不安全</hl>。',
      ],
      [
        '二手{item}为什么越来越抢手',
        '新品更新变慢，旧款性能依然够用。平台数据显示，<hl>九成新{item}成交量增长{n}%</hl>。',
      ],
      [
        '{place}的验机师：我只相信仪器',
        '有人换过屏幕，有人进过水。验机师用70项检测给出报告，<hl>让买卖双方少一些争吵</hl>。',
      ],
      [
        '旧{item}改造指南：相框、监控与记事板',
        '退役{item}还能继续发光。给它换块电池，再装一个轻量应用，<hl>成本不到一杯奶茶</hl>。',
      ],
      [
        '回收一吨旧{item}，能提炼出多少金属',
        '电子废弃物被称为城市矿山。正规拆解不仅回收贵金属，<hl>也避免了有害物质进入土壤</hl>。',
      ],
    ],
    quote: '最环保的手机，是你手里已经有的那一台。',
    figure: ['70 项', '一台二手手机上架前的检测数量'],
  },
  {
    name: '开源社区里的年轻人',
    hook: '一行代码、一条文档，也能成为走向世界的起点',
    slots: {
      project: ['图形编辑器', '天气插件', 'C++ 日志库', '输入法', '笔记软件'],
      who: ['大二学生陈一鸣', '产品经理苏禾', '退休教师老方', '高中生林知夏'],
      n: '12-80',
    },
    points: [
      [
        '{who}的第一个开源{project}',
        '{who}利用周末完成第一版，三个月收到{n}位陌生人的改进建议。<hl>被需要，是坚持更新的理由</hl>。',
      ],
      [
        '不会写代码，也能参与开源{project}',
        '翻译文档、整理问题、制作图标，都算贡献。维护者说，<hl>清楚的说明书比新功能更稀缺</hl>。',
      ],
      [
        '开源{project}的维护者，为什么累了',
        '用户催促更新，却很少有人分担。社区开始<hl>轮值处理问题</hl>，并设立每月“安静周”。',
      ],
      [
        '公司依赖开源{project}，该怎样回馈',
        '除了捐款，开放工程师的工作时间更有用。一次修复，<hl>能让{n}个下游项目同时受益</hl>。',
      ],
      [
        '一个漏洞，惊动了半个{project}圈子',
        '漏洞从发现到修复只用了十九小时。参与者复盘时认为，<hl>提前写好的应急清单</hl>起了大作用。',
      ],
      [
        '把{project}的贡献写进简历，面试官怎么看',
        '招聘者更愿意看讨论记录：如何提问，如何接受意见。<hl>协作能力在那里无法伪装</hl>。',
      ],
    ],
    quote: '开源最动人的地方，是陌生人认真地读了你的代码。',
    figure: ['19 小时', '一次严重漏洞从发现到修复的时间'],
  },
  {
    name: '卫星直连手机',
    hook: '没有信号的山谷里，消息也能发出去',
    slots: {
      place: ['川西', '罗布泊', '秦岭', '阿里', '可可西里'],
      user: ['徒步队', '巡护员', '自驾游客', '科考队'],
      n: '14-52',
    },
    points: [
      [
        '在{place}，{user}用手机发出了第一条卫星短信',
        '一条短信从按下到送达用了{n}秒。<hl>抬头对准天空</hl>，仍是使用时最重要的动作。',
      ],
      [
        '普通手机连卫星，靠的是什么',
        '新一代卫星把天线做得更大，手机不必加装外设。<hl>代价是带宽有限</hl>，先保证文字和定位。',
      ],
      [
        '卫星通信的资费，{user}用得起吗',
        '运营商推出按次计费，常去{place}的{user}每月花费约{n}元。<hl>紧急求助则全部免费</hl>。',
      ],
      [
        '一次发生在{place}的救援，快了三个小时',
        '走失者通过卫星消息发出坐标。救援队说，<hl>准确的位置比洪亮的声音更有用</hl>。',
      ],
      [
        '天上的基站多了，会不会太拥挤',
        '近地轨道的卫星数量快速增加。天文学家呼吁<hl>降低反光并共享轨道数据</hl>，减少干扰和碰撞风险。',
      ],
      [
        '下一步：在{place}打一通视频电话',
        '测试网络已经支持语音，视频仍需等待。工程师预计，<hl>两三年内可实现低清通话</hl>。',
      ],
    ],
    quote: '所谓覆盖全国，应该也包括没有人烟的地方。',
    figure: ['3 小时', '一次山地救援因卫星定位提前的时间'],
  },
];
