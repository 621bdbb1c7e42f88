/** 1 website, 2 WeChat official account, 3 podcast, 4 RSS. */
export type SourceKind = 1 | 2 | 3 | 4;

export interface ChannelSeed {
  name: string;
  description: string;
  kind: SourceKind;
  host: string;
  /** Publishes articles in English. */
  foreign?: boolean;
}

const channel = (
  kind: SourceKind,
  name: string,
  description: string,
  host: string,
): ChannelSeed => ({ kind, name, description, host });
const foreign = (name: string, description: string, host: string): ChannelSeed => ({
  ...channel(4, name, description, host),
  foreign: true,
});

/** The channels by subject. No real website can have a `.example` domain. */
export const CHANNELS: Record<string, ChannelSeed[]> = {
  ai: [
    channel(1, '智能前沿站', '追踪模型、芯片与智能体的每日进展', 'frontier.example'),
    channel(2, '硅基茶话会', '把 AI 新闻讲给不写代码的人听', 'guiji.example'),
    channel(3, '模型漫谈', '每周一小时，和研究者聊聊论文之外', 'moxing.example'),
    foreign('The Model Room', '海外团队如何训练和使用大模型', 'modelroom.example'),
    channel(2, '提示词小馆', '好用的提问方法和办公实例', 'tishi.example'),
  ],
  tech: [
    channel(1, '数码观察局', '新机、芯片与消费电子深度评测', 'shuma.example'),
    channel(2, '拆机研究所', '把机器拆开，把道理说清', 'chaiji.example'),
    foreign('Circuit Weekly', '来自海外的科技长报道', 'circuit.example'),
    channel(3, '极客下班后', '三个工程师的晚间闲聊', 'geek.example'),
    channel(4, '开源早报', '每天五分钟，读懂开源世界', 'oss-daily.example'),
  ],
  finance: [
    channel(1, '慢钱研究', '给普通家庭的理财常识', 'slowmoney.example'),
    channel(2, '账本与生活', '记录真实收支，分享存钱经验', 'zhangben.example'),
    channel(2, '财经小词典', '用一件小事解释一个经济概念', 'cidian.example'),
    channel(3, '收盘以后', '不预测涨跌，只复盘逻辑', 'shoupan.example'),
    channel(1, '市场温度计', '利率、消费与价格的数据解读', 'wendu.example'),
  ],
  business: [
    channel(1, '商业切片', '从一家公司看懂一个行业', 'qiepian.example'),
    channel(2, '老板没说的事', '经营、管理与失败复盘', 'laoban.example'),
    foreign('Trade Winds', '全球公司与供应链观察', 'tradewinds.example'),
    channel(3, '小店经营学', '对话那些把小生意做久的人', 'xiaodian.example'),
    channel(4, '产业早班车', '制造、物流和出海一线消息', 'chanye.example'),
  ],
  science: [
    channel(1, '万物实验室', '用好懂的语言读最新研究', 'wanwu.example'),
    channel(2, '星空与显微镜', '从宇宙到细胞的奇妙发现', 'xingkong.example'),
    foreign('Curious Matter', '海外科学新闻精选', 'curious.example'),
    channel(3, '一粒沙电台', '一期节目，弄懂一个小问题', 'yilisha.example'),
    channel(2, '自然笔记', '身边的鸟、树和天气', 'ziran.example'),
  ],
  health: [
    channel(2, '白大褂的日常', '临床医生写给家人的健康提醒', 'baidagua.example'),
    channel(1, '健康核查', '逐条查证流传甚广的健康说法', 'hecha.example'),
    channel(3, '慢慢变好', '运动、睡眠与情绪的轻谈话', 'better.example'),
    foreign('Well Enough', '海外医学研究的通俗解读', 'wellenough.example'),
    channel(2, '营养师小厨房', '少油少盐，也可以好吃', 'yingyang.example'),
  ],
  culture: [
    channel(1, '人间书单', '书评、访谈与阅读线索', 'shudan.example'),
    channel(2, '博物馆散步', '每周看懂一件文物', 'sanbu.example'),
    channel(3, '旧故事电台', '声音里的城市与手艺', 'jiugushi.example'),
    foreign('Quiet Galleries', '各地博物馆和艺术现场', 'galleries.example'),
    channel(2, '字里行间', '汉字、排版与日常设计', 'ziliang.example'),
  ],
  travel: [
    channel(1, '慢行地图', '避开人潮的线路与实用信息', 'manxing.example'),
    channel(2, '窗边的座位', '坐火车看中国', 'chuangbian.example'),
    channel(3, '在路上电台', '旅行者、当地人和途中的声音', 'zailushang.example'),
    foreign('Slow Tracks', '海外作者笔下的铁路与远方', 'slowtracks.example'),
    channel(2, '周末不远行', '两天一夜的近郊灵感', 'zhoumo.example'),
  ],
  food: [
    channel(2, '灶台边', '家常菜背后的方法和道理', 'zaotai.example'),
    channel(1, '街头食记', '从早餐摊吃懂一座城', 'shiji.example'),
    channel(3, '吃饱再说', '和厨师、农户边吃边聊', 'chibao.example'),
    channel(2, '面团实验室', '烘焙新手的失败与进步', 'miantuan.example'),
    channel(4, '茶与咖啡之间', '一杯饮料的产地故事', 'chayuka.example'),
  ],
  sports: [
    channel(1, '球场之外', '比赛结果背后的人和城市', 'qiuchang.example'),
    channel(2, '跑者日记', '科学训练，轻松完赛', 'paozhe.example'),
    channel(3, '加时赛', '不抢热点的体育谈话', 'jiashi.example'),
    foreign('Extra Time', '海外运动生活与人物故事', 'extratime.example'),
    channel(2, '通勤骑行社', '骑车上班的装备与路线', 'qixing.example'),
  ],
  education: [
    channel(1, '教育现场', '课堂、家庭和学校的一线报道', 'xianchang.example'),
    channel(2, '给爸妈的信', '少一点焦虑，多一点方法', 'bama.example'),
    channel(3, '课间十分钟', '老师们下课后的真心话', 'kejian.example'),
    foreign('Chalk and Tide', '全球教育实践观察', 'chalk.example'),
    channel(2, '新人上岗', '实习、求职与职场第一年', 'xinren.example'),
  ],
  life: [
    channel(2, '好好住着', '真实家庭的空间改造', 'haohaozhu.example'),
    channel(1, '生活编辑部', '日用、习惯和邻里故事', 'shenghuo.example'),
    channel(3, '周日晚八点', '陪你整理一周的声音', 'zhouri.example'),
    foreign('Small Rooms', '海外生活方式精选', 'smallrooms.example'),
    channel(2, '阳台植物志', '从一盆薄荷开始种花', 'yangtai.example'),
  ],
};
