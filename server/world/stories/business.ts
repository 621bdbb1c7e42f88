/*
 * Gathers article templates on trade and work, from brands selling abroad and four-day weeks to
 * factory skills, farm produce and bulk shopping. Each story keeps its points beside the slot
 * values they need, so it can be edited without touching another story. Facts come in two kinds:
 * those behind a `{...}` mark vary between articles, while those written out in the text stay
 * fixed and can be quoted elsewhere in the story. Only the first story carries `english`, so code
 * that reads this array must cope with that field being undefined.
 */
import type { Story } from './story';

/**
 * Every `figure` here repeats a number written out in one of its story's points, so the two must
 * change together: 39% is the cut in meetings in the first point of the second story, and 4 天 is
 * the delivery time in the third point of the first. That delivery time also appears as "fifteen
 * days to four" in the matching `english` entry, a third place to edit. Slots are not tied to each
 * other, so each pairing has to read well: in the fourth story, four `item` values and five
 * `place` values give 20 pairs, such as 陕北苹果 from `{place}{item}`.
 */
export const business: Story[] = [
  {
    name: '国产品牌出海第二程',
    hook: '从卖货到建团队，出海企业开始学习当地的慢功夫',
    slots: {
      market: ['东南亚', '中东', '拉美', '东欧'],
      item: ['小家电', '户外用品', '玩具', '电动两轮车'],
      n: '14-57',
    },
    points: [
      [
        '{item}在{market}热销，第一批店长从哪里来',
        '公司把招聘交给当地团队，总部只保留两名协调人。<hl>本地店长的留任率高出{n}%</hl>。',
      ],
      [
        '做{market}生意，别把国内爆款原样搬过去',
        '插头、尺码和包装语言都要重做。一家{item}企业<hl>删掉一半功能</hl>后，退货率明显下降。',
      ],
      [
        '{market}的仓库，比广告更重要',
        '消费者最在意到货时间。就近备货让{item}配送<hl>从十五天缩短到四天</hl>，好评随之增加。',
      ],
      [
        '出海{item}公司的合规课',
        '环保标签、数据保护和劳动合同各有要求。法务建议<hl>在首单之前完成清单</hl>，而不是被罚后补救。',
      ],
      [
        '一位外派经理在{market}的三年',
        '她学会先喝茶、再谈合同，也学会在节日前留出余地。<hl>信任没有加急服务</hl>。',
      ],
      [
        '品牌出海，售后怎样跟得上',
        '企业把常见故障拍成短视频，并在{market}培训维修伙伴。<hl>首次解决率提高{n}%</hl>。',
      ],
    ],
    quote: '出海不是把货运出去，而是把信任建起来。',
    figure: ['4 天', '就近备货后的平均配送时间'],
    english: [
      [
        'Chinese brands abroad are hiring local shop managers first',
        'Head offices keep only a small liaison team, and locally led stores hold on to staff far longer.',
      ],
      [
        'Bestsellers at home rarely travel unchanged',
        'Plugs, sizes and packaging all need rework. One maker cut half the features and saw returns fall.',
      ],
      [
        'For new markets, a warehouse beats a billboard',
        'Stock kept nearby shortened delivery from fifteen days to four, and reviews improved with it.',
      ],
      [
        'The compliance homework before the first overseas order',
        'Labels, data rules and contracts differ by country. Lawyers suggest finishing the list before shipping.',
      ],
      [
        'Three years abroad taught one manager to slow down',
        'Tea comes before contracts, she says, and trust has no express service.',
      ],
      [
        'After-sales service decides whether a brand stays',
        'Short repair videos and trained local partners solve more problems at the first attempt.',
      ],
    ],
  },
  {
    name: '四天工作制试点',
    hook: '少上一天班，会议和加班也得一起变少',
    slots: {
      trade: ['软件公司', '设计工作室', '制造企业', '咨询公司'],
      city: ['珠海', '宁波', '大连', '南昌'],
      n: '11-39',
    },
    points: [
      [
        '{city}一家{trade}试行四天班，半年后怎样',
        '员工满意度上升，产出没有下降。最明显的变化是<hl>会议减少了39%</hl>。',
      ],
      [
        '四天工作制，客户找不到人怎么办',
        '团队采用轮休，保证每天都有人值守。<hl>把紧急与不紧急分开</hl>，是先立下的规矩。',
      ],
      [
        '{trade}主管：我担心的事情没有发生',
        '他原以为效率会下滑，结果交接更清楚了。<hl>限制时间，反而逼出了优先级</hl>。',
      ],
      [
        '多出来的一天，人们用来做什么',
        '看病、陪孩子、睡觉排在前三。只有{n}%的人选择兼职，<hl>休息本身就是答案</hl>。',
      ],
      [
        '不是每家{trade}都适合',
        '排班密集的岗位需要增加人手。研究建议<hl>先从隔周试行开始</hl>，再决定是否推广。',
      ],
      [
        '工资不变、时间变短，账怎么算得过来',
        '{city}这家企业把离职、招聘和病假成本也算进去，<hl>总支出与往年基本持平</hl>。',
      ],
    ],
    quote: '时间变少以后，我们才知道哪些会根本不用开。',
    figure: ['39%', '试点团队减少的会议时长'],
  },
  {
    name: '工厂里的新手艺人',
    hook: '机器人上岗后，懂机器的老师傅更抢手了',
    slots: {
      city: ['佛山', '常州', '东莞', '株洲'],
      work: ['焊接', '注塑', '打磨', '装配', '质检'],
      n: '13-62',
    },
    points: [
      [
        '{city}的{work}车间，机器人与老师傅搭班',
        '机器人负责重复动作，老师傅处理缝隙和误差。<hl>返工率下降了{n}%</hl>。',
      ],
      [
        '三十岁转行做{work}机器人调试',
        '培训四个月后，他能独立排除常见故障。<hl>听得懂机器的异响</hl>，比会写代码更先派上用场。',
      ],
      [
        '年轻人不愿进厂，{city}工厂改变了什么',
        '除了涨工资，宿舍改成单间，排班提前一周公布。<hl>留任三个月以上的新人增加{n}%</hl>。',
      ],
      [
        '老师傅的经验，能写进系统吗',
        '工程师把{work}声音和手势录成数据。难点在于，<hl>很多判断连师傅自己也说不清</hl>。',
      ],
      [
        '一条{work}产线的改造账单',
        '最贵的不是设备，而是停产调试。企业选择<hl>先改一个工位</hl>，验证后再复制。',
      ],
      [
        '职校生的{work}课，企业先来出题',
        '学校按真实订单布置任务，企业师傅每周到校。<hl>毕业前已有{n}%的学生签约</hl>。',
      ],
    ],
    quote: '自动化不是让人离开车间，而是让人离开重复。',
    figure: ['4 个月', '转行学习设备调试的平均周期'],
  },
  {
    name: '农产品的新包装',
    hook: '好东西走出产地，先要让人看懂、放心、愿意再买',
    slots: {
      item: ['苹果', '梨', '山楂', '红枣'],
      place: ['陕北', '晋南', '豫西', '鲁中', '甘肃'],
      n: '12-58',
    },
    points: [
      [
        '{place}的{item}，换了包装就卖贵了吗',
        '新包装印上采摘日期和农户姓名，运输破损下降{n}%。<hl>信任比漂亮更值钱</hl>。',
      ],
      [
        '返乡青年把{place}{item}做成礼盒',
        '她没有追求大单，而是每批只做五百份。<hl>提前预订让农户敢于减少农药</hl>。',
      ],
      [
        '直播间卖{item}，热闹之后留下什么',
        '一场直播卖出半年的产量，却带来大量售后。合作社现在<hl>按日限量</hl>，先保证品质。',
      ],
      [
        '一箱{item}从{place}到城市的四十八小时',
        '预冷、分级、装车，每一步都影响口感。<hl>最后十公里的温度</hl>常常最难控制。',
      ],
      [
        '{item}分级之后，小果也有了去处',
        '大果进礼盒，小果做成果干或酱料。<hl>农户总收入增长{n}%</hl>，浪费也少了。',
      ],
      [
        '给{item}起名字，是一门生意经',
        '带上村名和山名，消费者更容易记住。专家提醒，<hl>地理标志不能随意使用</hl>。',
      ],
    ],
    quote: '把土地的故事讲清楚，价格自然会说话。',
    figure: ['48 小时', '一箱鲜果从枝头到餐桌的时间'],
  },
  {
    name: '会员店与量贩生意',
    hook: '大包装、少选择，人们却愿意为省心付费',
    slots: {
      item: ['纸巾', '牛奶', '冷冻食品', '零食', '洗衣液'],
      city: ['成都', '武汉', '南京', '青岛'],
      n: '15-49',
    },
    points: [
      [
        '{city}会员店排队，大家到底在买什么',
        '购物车里出现最多的是{item}。店方只保留少量品类，<hl>让顾客少做选择</hl>。',
      ],
      [
        '大包装的{item}真的更便宜吗',
        '折算单价后，大包装平均便宜{n}%。但如果过期丢掉三分之一，<hl>便宜就变成了浪费</hl>。',
      ],
      [
        '拼单买{item}，邻居成了新朋友',
        '{city}一个小区建起分装群，每周六在楼下交接。<hl>省钱之外，还多了人情</hl>。',
      ],
      [
        '供货商眼中的会员店：量大，也更严格',
        '一款{item}要经过多轮盲测才能上架。<hl>连续两个月评分下滑</hl>，就会被替换。',
      ],
      [
        '会员费值不值？用这张表算一算',
        '把一年购买次数乘以每次节省额，再减去路费。<hl>每月去不到一次</hl>，多半不划算。',
      ],
      [
        '超市也开始做减法',
        '{city}多家超市把品类压缩49%，货架更宽，补货更快。顾客说，<hl>终于不用在{item}前站半天</hl>。',
      ],
    ],
    quote: '选择太多的时候，替顾客拒绝也是一种服务。',
    figure: ['49%', '部分超市压缩的商品种类'],
  },
];
