/*
 * Builds one array of article templates about artificial intelligence: on-device models, office
 * agents, classrooms, data-centre power and synthetic voices. An article takes one point as its
 * title and text, and the `{...}` marks in both are filled from the `slots` of the same story.
 * `hook`, `quote` and `figure` contain no marks, so they read the same whichever point is used.
 * Slot keys are local to a story: `city` lists different towns in the second and third stories.
 * `import type` is erased on compilation, so the import adds no runtime dependency.
 */
import type { Story } from './story';

/**
 * With `job` 报销审核, `city` 杭州 and `n` 30, the first point of the second story gets a title starting
 * 报销审核交给智能体后 and a text in which the time falls from two days to 30分钟. That `{n}` sits inside
 * `<hl>`, so filling has to leave the tags intact. Point four reuses `n` as a percentage, so the
 * range `20-65` must suit both minutes and percent. In the fourth story the `figure` 38% is
 * described as the largest saving and equals the top of `12-38`; raising the range alone would let
 * a text exceed it.
 */
export const ai: Story[] = [
  {
    name: '小模型走进手机和家电',
    hook: '不联网也能用的模型，正在改变设备厂商的算盘',
    slots: {
      size: ['10亿', '30亿', '40亿', '70亿'],
      device: ['手机', '平板', '扫地机器人', '车机', '智能音箱'],
      team: ['清源实验室', '北岸智能', '微澜研究院', '松果科技'],
      n: '18-46',
    },
    points: [
      [
        '{size}参数的模型，跑进了{device}',
        '{team}把{size}参数的模型压缩后放进{device}，<hl>断网时仍能完成问答和摘要</hl>，首字响应缩短到半秒以内。',
      ],
      [
        '{device}厂商为什么抢着做本地模型',
        '本地运行省去了云端调用费用。一家{device}厂商测算，<hl>单台设备每年可节省{n}元</hl>，销量越大越划算。',
      ],
      [
        '隐私成了{device}上小模型的最大卖点',
        '语音和照片不必离开设备，用户更愿意打开智能功能。调查显示，<hl>{n}%的受访者因隐私改变过选择</hl>。',
      ],
      [
        '{team}：量化之后，精度丢在哪里',
        '低比特量化让体积缩小四分之三，但长文本推理最先受损。团队建议<hl>按任务保留关键层的精度</hl>，而不是一刀切。',
      ],
      [
        '内存涨价，{device}上的模型还塞得下吗',
        '模型常驻内存会挤占其他应用。工程师正尝试<hl>按需加载专家模块</hl>，让中端{device}也能流畅运行。',
      ],
      [
        '小模型不是大模型的缩水版',
        '研究者认为，小模型的价值在于专注。用领域数据精调后，它在{n}类日常任务上<hl>与大模型差距不到三个百分点</hl>。',
      ],
    ],
    quote: '把模型做小，不是为了追赶谁，而是为了离人更近。',
    figure: ['75%', '量化后模型体积平均缩小的比例'],
    english: [
      [
        'A pocket-sized model that works with the network off',
        'Engineers squeezed a compact language model into consumer devices, and it keeps answering when the connection drops.',
      ],
      [
        'Why gadget makers are racing to run AI on the device',
        'Running models locally removes the cloud bill, and the savings grow with every unit sold.',
      ],
      [
        'Privacy turns out to be the best argument for small models',
        'People switch on smart features more readily when their voice and photos never leave the device.',
      ],
      [
        'What gets lost when you shrink a model to four bits',
        'Quantisation cuts the size by three quarters, yet long reasoning suffers first. Keeping key layers precise helps.',
      ],
      [
        'Memory, not compute, is the next limit for on-device AI',
        'A resident model crowds out other apps, so teams are learning to load only the parts that a task needs.',
      ],
      [
        'Small models are not just big models made worse',
        'Tuned on one field, a small model can come within a few points of systems a hundred times its size.',
      ],
    ],
  },
  {
    name: '智能体开始替人跑流程',
    hook: '从填表到对账，办公软件里多了一位不下班的同事',
    slots: {
      job: ['报销审核', '合同比对', '订单对账', '客服回访', '招聘初筛'],
      city: ['杭州', '深圳', '苏州', '成都', '武汉'],
      n: '20-65',
    },
    points: [
      [
        '{job}交给智能体后，团队多了什么时间',
        '{city}一家企业让智能体处理{job}，<hl>平均耗时从两天降到{n}分钟</hl>，员工把精力转向例外情况。',
      ],
      [
        '智能体做{job}，出错了谁来负责',
        '法务人员提醒，关键步骤必须留下可追溯的记录。多家公司已规定<hl>金额变动由人最终确认</hl>。',
      ],
      [
        '{city}的中小企业，怎样迈出自动化第一步',
        '顾问建议先选规则清楚、每天重复的环节。从{job}做起，<hl>通常三周就能看到效果</hl>。',
      ],
      [
        '一次{job}实验：智能体卡在了哪里',
        '测试中，智能体在{n}%的任务里停在权限弹窗前。<hl>老系统没有接口，比模型不够聪明更麻烦</hl>。',
      ],
      [
        '别急着买智能体，先把{job}的流程理清',
        '一位运营负责人说，自动化会放大混乱。团队先删掉{job}中三个多余的审批，<hl>效率已经提升了近三成</hl>。',
      ],
      [
        '当同事是智能体：{city}职场新人的一天',
        '新人不再从录入数据开始学习，而是复核结果。<hl>如何培养判断力</hl>，成了主管们新的难题。',
      ],
    ],
    quote: '自动化不会修好一个坏流程，只会让它坏得更快。',
    figure: ['3 周', '从试点到看见效果的常见周期'],
  },
  {
    name: 'AI 进课堂之后',
    hook: '作业怎么留、考试怎么考，老师们正在给出自己的答案',
    slots: {
      subject: ['语文', '数学', '英语', '物理', '历史'],
      city: ['南京', '西安', '长沙', '青岛', '厦门'],
      n: '24-58',
    },
    points: [
      [
        '{city}一所中学的{subject}课，把 AI 请上讲台',
        '老师让学生先找出 AI 答案中的漏洞，再动手改写。<hl>课堂提问次数比过去多了近一倍</hl>。',
      ],
      [
        '学生用 AI 写{subject}作业，禁止还是引导',
        '{city}多所学校把要求写进作业单：可以用，但要<hl>附上提问过程和自己的修改</hl>。',
      ],
      [
        '{subject}老师的备课时间省下来了吗',
        '对{n}位教师的访谈显示，出题和整理资料明显变快，而<hl>核对内容仍占去大量时间</hl>。',
      ],
      [
        '乡村学校的 AI {subject}课，最缺的不是设备',
        '支教教师发现，网络和平板都到位后，<hl>缺少的是持续的教师培训</hl>和适合当地的材料。',
      ],
      [
        '考试变了：{subject}卷里出现了“与 AI 对话”',
        '新题型给出一段人机对话，要求学生判断哪里可信。命题人说，<hl>辨别能力比记忆更值得考查</hl>。',
      ],
      [
        '家长最担心的，是孩子不再自己想',
        '{city}一项调查中，{n}%的家长担心依赖。心理老师建议<hl>先独立思考十分钟，再打开工具</hl>。',
      ],
    ],
    quote: '好的工具应该让学生的问题变多，而不是让答案变快。',
    figure: ['10 分钟', '老师建议的“先自己想”时间'],
  },
  {
    name: '算力账单与绿色机房',
    hook: '训练越来越贵，电费和散热成了新的竞争点',
    slots: {
      place: ['贵州', '内蒙古', '甘肃', '宁夏', '青海'],
      cool: ['液冷', '浸没式冷却', '冷板散热'],
      n: '12-38',
    },
    points: [
      [
        '机房搬到{place}，能省下多少电',
        '{place}气温低、绿电多，新建机房采用{cool}后，<hl>每度算力用电下降约{n}%</hl>。',
      ],
      [
        '{cool}从可选项变成必选项',
        '高密度服务器让传统空调难以招架。运营商表示，{cool}的初期投入更高，但<hl>三年左右可以收回</hl>。',
      ],
      [
        '夜里训练、白天推理：{place}机房的排班表',
        '调度系统把不着急的训练任务挪到绿电富余的时段，<hl>高峰用电因此减少了{n}%</hl>。',
      ],
      [
        '模型公司开始认真读电费单',
        '训练成本里，电力占比逐年上升。财务负责人说，<hl>闲置的显卡比昂贵的显卡更可怕</hl>。',
      ],
      [
        '机房的余热，暖了{place}的一座小镇',
        '服务器排出的热水接入供暖管网，覆盖周边{n}栋居民楼。<hl>居民的取暖费也随之下降</hl>。',
      ],
      [
        '算力够用了吗？一份来自{place}的答卷',
        '区域内机房平均利用率仍有提升空间。专家呼吁<hl>先把已有算力连起来</hl>，再谈新建。',
      ],
    ],
    quote: '未来比拼的不只是谁的模型大，还有谁的电用得聪明。',
    figure: ['38%', '采用新式冷却后最多可节省的用电'],
  },
  {
    name: '语音合成越来越像真人',
    hook: '有声书、客服和导航换了新声音，授权规则也在补课',
    slots: {
      use: ['有声书', '电话客服', '导航播报', '动画配音', '新闻播报'],
      who: ['配音演员周岚', '录音师老秦', '声音设计师许朗', '播客主理人小满'],
      n: '15-60',
    },
    points: [
      [
        '{use}里的声音，你还分得清是谁吗',
        '盲测中，{n}%的听众没能认出合成的{use}。<hl>停顿和换气</hl>，是它变得自然的关键。',
      ],
      [
        '{who}：我把声音授权给了模型',
        '合同写明用途、期限和分成，任何新场景都要另行同意。<hl>声音也应当有使用说明书</hl>。',
      ],
      [
        '十秒录音就能克隆声音，我们如何自保',
        '安全人员建议家人约定一句暗语，涉及转账时<hl>挂断后主动回拨</hl>，不要相信来电中的声音。',
      ],
      [
        '方言{use}回来了',
        '团队采集了{n}种方言的语料，让老人听到熟悉的乡音。<hl>最难的不是发音，而是语气</hl>。',
      ],
      [
        '{use}行业的新分工：真人负责情绪，机器负责长度',
        '制作周期缩短后，录音棚没有变冷清。{who}说，<hl>重头戏仍然需要人来演</hl>。',
      ],
      [
        '合成声音要不要“挂牌”',
        '多个平台开始在{use}中加入可识别的标记。研究者认为，<hl>看不见的水印与清楚的提示缺一不可</hl>。',
      ],
    ],
    quote: '技术可以复制音色，却复制不了一个人为什么停顿。',
    figure: ['10 秒', '克隆一段声音所需的最短录音'],
  },
];
