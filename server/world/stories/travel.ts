/*
 * Lists article templates for slow trains, cool summer towns, village newcomers, solo hikes and
 * islands in a single exported array. A slot takes one of two forms, and its type tells them
 * apart: an array offers its entries as they stand, while a string is read as a numeric range.
 * Wrapping a range in brackets would still compile but would put text such as 12-41 into the
 * sentence. Importers share the same array object, and nothing freezes it, so text should be
 * filled into a new string instead of being written back into a story.
 */
import type { Story } from './story';

/**
 * The summer-town story has no `n`, and none of its points uses `{n}`; adding that mark to a text
 * there needs a slot as well. Its key `do` is a reserved word but is allowed as a property name.
 * The hiking range `8-24` has bounds of different lengths, so they must be compared as numbers: as
 * text, "8" sorts after "24". Some figures restate a point in another notation, so a search for
 * the digits misses the pair: 14:00 is 下午两点 in the first hiking point, and 30 分钟 is 半小时 in the
 * fourth island point.
 */
export const travel: Story[] = [
  {
    name: '坐慢火车去旅行',
    hook: '时速不到八十公里，却停在最有人情味的小站',
    slots: {
      line: ['成昆线', '滨绥线', '南疆线', '湘黔线'],
      see: ['沿途的小站', '山谷里的村庄', '站台上的早市', '车窗外的日落'],
      n: '12-41',
    },
    points: [
      [
        '坐上{line}慢火车，用一天看完{see}',
        '车票只要{n}元，沿途几乎站站都停。<hl>窗子能够打开</hl>，风和方言一起进来。',
      ],
      [
        '{line}上的移动集市',
        '村民带着蔬菜和鸡蛋上车，车厢一头成了摊位。<hl>列车长认识大半的乘客</hl>。',
      ],
      [
        '第一次坐慢火车，带什么好',
        '热水杯、薄毯和现金最实用。想看到{see}，<hl>尽量选择靠近山谷的一侧</hl>。',
      ],
      [
        '绿皮车为什么没有消失',
        '对沿线居民来说，它是上学和看病的交通工具。<hl>票价多年没有上涨</hl>。',
      ],
      [
        '{line}小站的一位值班员',
        '每天只有两趟车停靠，他把站台种成了花园。<hl>旅客下车拍照，他就帮忙看行李</hl>。',
      ],
      [
        '慢火车旅行的三条线路',
        '除了{line}，还可以试试沿江和草原线路。<hl>提前确认返程车次</hl>，别让浪漫变成滞留。',
      ],
    ],
    quote: '快车带你到达远方，慢车让你看见中途。',
    figure: ['80 公里/小时', '慢火车的最高时速'],
    english: [
      [
        'A slow train, an open window and a whole valley',
        'The ticket costs little and the train stops everywhere. Wind and local talk come in together.',
      ],
      [
        'The market that travels by rail',
        'Villagers board with vegetables and eggs, and one end of the carriage turns into stalls.',
      ],
      [
        'What to pack for a day on a slow train',
        'A warm cup, a thin blanket and some cash go a long way. Choose the valley side.',
      ],
      [
        'Why the old green trains are still running',
        'For people along the line they are the way to school and to the doctor, at fares that have hardly moved.',
      ],
      [
        'The stationmaster who planted a garden',
        'Two trains stop each day. Between them he looks after flowers, and after the bags of visitors.',
      ],
      [
        'Three slow routes worth a long weekend',
        'Follow a river, cross the grassland, and check the last train back before you fall in love.',
      ],
    ],
  },
  {
    name: '避暑小城地图',
    hook: '不必远行，高铁三小时内就有二十多度的夏天',
    slots: {
      city: ['六盘水', '利川', '承德', '安顺', '张家口'],
      do: ['徒步', '骑行', '越野跑'],
    },
    points: [
      [
        '{city}的夏天，夜里要盖薄被',
        '七月平均气温只有22度左右，适合{do}。<hl>提前半个月订房</hl>，价格更平稳。',
      ],
      [
        '在{city}住一个月要花多少钱',
        '租房、买菜和交通加起来，比酒店度假省一半。<hl>离菜市场近的房子</hl>往往最舒服。',
      ],
      ['{do}新手，先从{city}开始', '路线成熟，坡度也不大。<hl>午后多有阵雨</hl>，早晨出发更稳妥。'],
      [
        '避暑客多了，{city}的水电够用吗',
        '旺季人口几乎翻倍。当地鼓励错峰用水，<hl>民宿也安装了节水设备</hl>。',
      ],
      [
        '跟着本地人吃：{city}的三顿饭',
        '早晨喝汤，中午吃粉，傍晚去河边烤土豆。<hl>别跟着排行榜走</hl>，看哪家坐满老人。',
      ],
      [
        '带父母去{city}避暑，行程怎么排',
        '每天只安排一件事，留出午休。住处<hl>有电梯、离医院近</hl>，比网红装修更重要。',
      ],
    ],
    quote: '真正的度假，是第二天没有闹钟。',
    figure: ['22°C', '避暑小城七月的舒适气温'],
  },
  {
    name: '古村落里的新居民',
    hook: '修房、种菜、开小店，他们没有把乡村当背景',
    slots: {
      place: ['婺源', '松阳', '黔东南', '川西坝子', '闽北'],
      job: ['木匠', '咖啡师', '插画师', '民宿主人', '陶艺师'],
      n: '11-38',
    },
    points: [
      [
        '{job}搬到{place}的第三年',
        '她租下老屋，花了{n}天修屋顶。<hl>学会和雨季相处</hl>，才算真正住下来。',
      ],
      [
        '修一座{place}老屋，钱花在哪里',
        '看不见的排水和电路最费钱。{job}提醒，<hl>先住四季再改格局</hl>。',
      ],
      [
        '新居民来了，村里人怎么想',
        '有人欢迎，也有人担心租金上涨。{place}成立议事会，<hl>把停车和噪声写进约定</hl>。',
      ],
      [
        '在{place}开店，淡季怎么办',
        '{job}把课程和订单搬到线上，冬天接待周边学校。<hl>不只依赖游客</hl>，小店才更稳。',
      ],
      [
        '老手艺遇上年轻{job}',
        '村里的师傅教竹编，年轻人负责设计和销售。<hl>第一批作品卖出{n}件</hl>，师傅又收了徒弟。',
      ],
      [
        '去古村旅行，怎样不打扰别人',
        '不进私人院落，不拿晾晒的东西当道具。拍人之前，<hl>先打一声招呼</hl>。',
      ],
    ],
    quote: '乡村不是用来逃离城市的，它有自己的日子。',
    figure: ['4 季', '改造老屋前，建议先住满的时间'],
  },
  {
    name: '一个人的周末徒步',
    hook: '路线越近，越要认真准备',
    slots: {
      place: ['徽杭古道', '武功山', '香山', '梧桐山', '秦岭步道'],
      item: ['登山杖', '头灯', '雨衣', '离线地图', '保温毯'],
      n: '8-24',
    },
    points: [
      [
        '周末去{place}，新手能走完吗',
        '全程约{n}公里，前半段爬升较多。<hl>下午两点还没到中点</hl>，就应考虑原路返回。',
      ],
      [
        '背包里最容易忘的是{item}',
        '救援队回顾多次求助，发现{item}常被当成多余的重量。<hl>天气变化从不提前通知</hl>。',
      ],
      [
        '一个人徒步，怎样留下安全记录',
        '把路线、预计返回时间和紧急联系人发给朋友。<hl>超过两小时未回复</hl>，再启动求助。',
      ],
      [
        '在{place}，垃圾应该带到哪里',
        '果皮也会影响野生动物。志愿者建议准备密封袋，<hl>带回有分类桶的城镇</hl>。',
      ],
      [
        '徒步鞋买大半码，是真的吗',
        '下坡时脚会前移，留出空间能减少磨伤。<hl>试鞋最好选在傍晚</hl>，脚会稍微胀一些。',
      ],
      [
        '走完{place}后，如何恢复',
        '补水、吃一顿正常的饭，第二天慢走二十分钟。<hl>疼痛固定在一点</hl>时，不要继续训练。',
      ],
    ],
    quote: '能按时回头的人，才会再次出发。',
    figure: ['14:00', '未过中点就该考虑返程的时间'],
  },
  {
    name: '海岛旅行的另一面',
    hook: '淡季的渔港、菜场和船期，比海景房更值得了解',
    slots: {
      island: ['嵊泗', '平潭', '涠洲岛', '长岛', '东山岛'],
      food: ['虾酱', '海菜包', '鱼丸', '紫菜饼'],
      n: '13-47',
    },
    points: [
      [
        '淡季去{island}，海面更安静',
        '房价比旺季低{n}%，码头也不再拥挤。<hl>出发前确认船期</hl>，大风会让行程多出一天。',
      ],
      [
        '{island}的早晨，从一勺{food}开始',
        '渔民收网后直接到小店吃饭。跟着他们点，<hl>往往最新鲜也最便宜</hl>。',
      ],
      [
        '海边垃圾从哪里来',
        '志愿者在{island}捡到浮标、饮料瓶和包装袋。<hl>三分之一来自很远的河流</hl>。',
      ],
      [
        '在{island}学认潮汐',
        '退潮后可以赶海，但要留意涨潮时间。<hl>提前半小时上岸</hl>，不要背对海浪。',
      ],
      [
        '岛上医生的船',
        '遇到急诊，患者需要坐船转院。新的远程诊室启用后，<hl>{n}%的常见问题能在岛上解决</hl>。',
      ],
      [
        '带走{island}的回忆，不必带走贝壳',
        '空贝壳也是小生物的家。摄影师建议<hl>录一段海浪声</hl>，它不会占用行李。',
      ],
    ],
    quote: '海岛不是一张照片，它也要上班、上学和看病。',
    figure: ['30 分钟', '涨潮前应提前离开滩涂的时间'],
  },
];
