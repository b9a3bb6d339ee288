/*
 * Supplies the sandbox's courses: the directory tree, the lessons and one user's reading history.
 * `sampleLessons` turns each row of `samples` into a lesson whose id is its place in the list,
 * counted from 1, and `sampleStudies` refers to lessons by those ids. Rows run from newest to
 * oldest, so a higher id means an older course. A row put in anywhere but at the end renumbers all
 * that follow, and the tables keyed by id, the likes and the collections then point at other
 * courses.
 */
import { chance } from '../frame/chance'
import { HOUR } from '../frame/spans'
import type { World } from '../frame/world'
import { type Dish, dishes } from '../storage/samplePictures'
import { firstStart, hostile, platingAtlas, shortArticle } from './articles'
import { palettes, type Scene } from './pictures'
import type { Directory, Lesson, Study } from './records'

/**
 * With no children, `child.length` is 0 and spreading 0 adds nothing, so a leaf has no `child` key
 * at all rather than an empty list.
 */
const directory = (id: number, index: number, name: string, ...child: Directory[]): Directory => ({
  id,
  index,
  name,
  ...(child.length && { child }),
})

/** Not in the order of `index`, as the platform keeps them. */
export const sampleDirectories = (): Directory[] => [
  directory(
    2,
    2,
    '清洁保养',
    directory(22, 2, '定期保养', directory(221, 1, '整机'), directory(222, 2, '易耗件')),
    directory(21, 1, '日常清洁', directory(212, 2, '调料管路'), directory(211, 1, '锅体')),
  ),
  directory(5, 5, '平台公告'),
  directory(
    1,
    1,
    '设备使用',
    directory(12, 2, '投料机', directory(122, 2, '校准'), directory(121, 1, '装料')),
    directory(11, 1, '炒菜机', directory(113, 3, '故障处理'), directory(111, 1, '安装开机'), directory(112, 2, '日常操作')),
  ),
  directory(4, 4, '门店经营', directory(41, 1, '人员与安全'), directory(42, 2, '数据与成本')),
  directory(
    3,
    3,
    '菜谱制作',
    directory(32, 2, '菜品示范', directory(321, 1, '热炒'), directory(322, 2, '主食')),
    directory(31, 1, '编写菜谱', directory(311, 1, '入门'), directory(312, 2, '进阶')),
  ),
]

/** The title, the directory, the cover, and either the whole article or its steps, parted by "；", with the thing to mind. */
type Sample = [title: string, path: string, cover: Scene | Dish, content: string, warning?: string]

/**
 * A path names each directory from the top down, so "2/21/211/" must match ids nested that way in
 * `sampleDirectories`. It may also end higher up, as "5/" does. A row without a warning holds a
 * finished article; with one, its content is split into steps.
 */
const samples: Sample[] = [
  ['每日洗锅与养锅', '2/21/211/', 'washing', '锅温降到 60℃ 以下再洗；运行自动洗锅，用软布擦净锅沿；烘干后抹一层薄油', '不要用钢丝球。'],
  [
    '投料不准时如何校准',
    '1/12/122/',
    'dispenser',
    '把量杯放在秤上并清零；在设备详情里选择要校准的调料；出料后填入称得的重量',
    '换了调料品牌就要重新校准。',
  ],
  [
    '番茄炒蛋：蛋嫩汁浓的火候',
    '3/32/321/',
    'tomato-egg',
    '油温 160℃ 下蛋液；蛋液刚凝固就下番茄；中火翻炒 60 秒后调味',
    '番茄出水多时少加 20 克水。',
  ],
  ['出餐装盘图鉴：30 个示例', '3/32/321/', 'prawns', platingAtlas],
  [
    '写出你的第一份菜谱',
    '3/31/311/',
    'phone',
    '填写菜名并选择设备；列出食材和调料的用量；按时间排好步骤后保存',
    '先存为草稿，试炒满意再启用。',
  ],
  [
    '午市高峰连续出餐：一个人照看三台炒菜机的备料与排单方法',
    '1/11/112/',
    'stove',
    '开市前按份称好净菜；三台设备错开一分钟启动；同味型的菜排在同一口锅',
    '换味型之前先洗锅。',
  ],
  [
    '宫保鸡丁标准做法',
    '3/32/321/',
    'kung-pao-chicken',
    '鸡丁上浆后冷藏 20 分钟；小火爆香干辣椒和花椒；大火炒鸡丁，淋汁后下花生',
    '花生最后 10 秒才下锅。',
  ],
  ['看懂每周数据报告', '4/42/', 'chart', '先看烹饪次数的环比；再看各门店的排名；找出中途终止最多的菜', '节假日所在的周不宜直接比较。'],
  ['调料管路的每周冲洗', '2/21/212/', 'dispenser', '取下料盒，换上温水；逐路出料直到水清；排空后装回调料', '水温不要超过 50℃。'],
  ['后厨用电安全须知', '4/41/', 'shield', '每台设备使用独立开关；每月试按一次漏电保护器；收市后断开总电源', '湿手不要碰插头。'],
  ['麻婆豆腐不碎的搅拌设置', '3/32/321/', 'mapo-tofu', '豆腐用盐水焯过；下锅后改用最低速间歇搅拌；分两次勾芡', '不要反转搅拌。'],
  ['第一次开机', '1/11/111/', 'stove', firstStart],
  ['设备连不上网怎么办', '1/11/113/', 'phone', '确认网络是 2.4 GHz；把路由器移近后厨；重新添加设备', '需要网页登录的网络无法使用。'],
  ['旧版面板操作说明', '1/11/112/', 'stove', '按菜单键选菜；旋转旋钮选份数；按下旋钮开始', '仅适用于旧版面板。'],
  ['蛋炒饭粒粒分明', '3/32/322/', 'fried-rice', '米饭冷藏后打散；先炒蛋再下饭；大火高速翻炒 90 秒', '一锅不超过 1.5 千克。'],
  ['给新员工开通账号', '4/41/', 'phone', '让员工扫描空间二维码；同意申请并选择角色；勾选他所在的门店', '员工离职当天就停用账号。'],
  ['更换搅拌铲', '2/22/222/', 'stove', '断电并等锅体冷却；按住卡扣取下旧铲；装上新铲后空转一圈', '铲边磨损超过 2 毫米就该更换。'],
  ['夏季限定菜单活动', '5/', 'green-beans', '在商城领取夏季菜谱；下发到门店设备；上传出品照片', '活动已经结束。'],
  ['液体调料的装料与排气', '1/12/121/', 'dispenser', '核对料盒上的标签；加料不超过上限刻度；出料到管内没有气泡', '带颗粒的酱汁先过滤。'],
  ['干煸四季豆', '3/32/321/', 'green-beans', '四季豆沥干水分；180℃ 煸到表皮起皱；下肉末和芽菜炒香', '四季豆必须熟透。'],
  ['从一份到十份：规格换算', '3/31/312/', 'chart', '复制试炒过的规格；按系数换算用量；试炒后微调时间', '盐和水不能简单按倍数增加。'],
  ['锅底糊了怎么清理', '2/21/211/', 'washing', '加水没过糊斑；小火煮五分钟；用木铲推掉后再洗一遍', '热锅不要直接冲冷水。'],
  ['屏幕提示温度过高', '1/11/113/', 'shield', '停止烹饪并移走食材；检查进风口是否堵塞；冷却十分钟后重新开机', '反复出现时请报修。'],
  ['糖醋里脊挂汁技巧', '3/32/321/', 'sweet-sour-pork', '里脊复炸到酥脆；糖醋汁熬到起大泡；下肉翻匀立即出锅', '挂汁不超过 15 秒。'],
  ['用调料消耗核算成本', '4/42/', 'chart', '导出当月的调料消耗；乘以进货单价；与实际盘点相比较', '差额超过一成时先校准投料机。'],
  ['安装位置与水电要求', '1/11/111/', 'shield', '放在排烟罩正下方；背面离墙 15 厘米；就近预留进水口和地漏', '不要紧挨明火灶。'],
  ['汤面的批量出餐', '3/32/322/', 'noodle-soup', '汤底提前烧开保温；浇头按五份一锅炒好；面条现煮现浇', '浇头存放不超过两小时。'],
  ['每月整机检查清单', '2/22/221/', 'shield', '检查电源线有无破损；拧紧锅体的固定螺丝；试按急停按钮', '检查之前先断电。'],
  ['把菜谱下发到门店', '3/31/311/', 'phone', '选中已启用的菜谱；勾选门店和设备；在设备上确认已同步', '离线的设备联网后才会收到。'],
  ['西兰花炒牛肉', '3/32/321/', 'broccoli-beef', '西兰花焯水 40 秒；牛肉滑油到变色；合炒后勾薄芡', '牛肉要逆着纹路切。'],
  ['粉料受潮结块的处理', '1/12/121/', 'dispenser', '倒出结块的粉料；把料盒洗净晾干；只装当天的用量', '收市后盖紧料盒。'],
  ['烹饪中途暂停与补料', '1/11/112/', 'stove', '按暂停键等搅拌停稳；从锅沿加入食材；按继续键恢复', '暂停太久会影响口感。'],
  ['油烟滤网的清洗', '2/22/221/', 'washing', '抽出滤网；用热碱水浸泡 20 分钟；冲净晾干后装回', '没装滤网不要开机。'],
  ['酸辣土豆丝保持爽脆', '3/32/321/', 'potato-shreds', '土豆丝冲去淀粉；大火快炒 50 秒；出锅前再淋一次醋', '下锅前一定沥干。'],
  ['温度曲线入门', '3/31/312/', 'chart', '热锅阶段用高功率；下料后按目标温度控制；收汁时逐步降低功率', '冷冻食材先解冻。'],
  ['烫伤的预防与急救', '4/41/', 'shield', '出菜时戴隔热手套；烫伤后用流动冷水冲 15 分钟；盖上干净纱布后就医', '不要涂牙膏或酱油。'],
  ['煎饺的加水与收干', '3/32/322/', 'dumplings', '关闭搅拌，小火煎底；加水到饺子的三分之一；水干后再煎 40 秒', '加水时当心热油飞溅。'],
  ['蓝牙锅与电磁炉配对', '1/11/111/', 'phone', '给锅柄充满电；在设备详情里扫描锅；选中后等待提示音', '一次只打开一口锅。'],
  ['更换调料软管', '2/22/222/', 'dispenser', '排空管内的调料；松开卡箍换上新管；排气后重新校准', '软管每三个月更换一次。'],
  ['油焖大虾', '3/32/321/', 'prawns', '剪须开背去虾线；中火煎出虾油；加料汁焖两分钟后收汁', '用低速搅拌，虾头才不会掉。'],
  ['搅拌不转的排查', '1/11/113/', 'stove', '看看有没有骨头卡住；确认搅拌铲装到了位；减少分量再试', '伸手入锅之前先断电。'],
  ['次数套餐的购买与分配', '4/42/', 'phone', '在服务商城选择套餐；付款后打开运行授权；把次数分配给设备', '留意套餐的有效期。'],
  ['小炒杂菌不出水', '3/32/321/', 'mushrooms', '菌菇擦净，不要泡水；先干煸去掉水汽；再放油和蒜片', '盐在出锅前才放。'],
  ['新锅开锅', '2/21/211/', 'washing', '用温水洗去保护油；小火烘干；分三次抹油加热', '开锅时打开排烟。'],
  ['长假停机与复工', '2/22/221/', 'shield', '清空并冲洗调料管路；关水断电，罩上机身；复工时先洗锅再校准', '冬季要排净水管里的水。'],
  ['用文字快速生成步骤', '3/31/312/', 'phone', '按顺序写下做法；写明用量和时间；转换后逐步核对', '生成的步骤要试炒过才能下发。'],
  ['售后服务时间', '5/', 'shield', '每天 8 点到 22 点受理报修；市区 24 小时内上门；节假日照常服务', '报修时请提供设备编号。'],
  ['店长投稿：我的后厨笔记', '5/', 'chart', hostile],
]

/**
 * Keyed by id, so by place in `samples`: 14 is the manual for the old panel, 18 the summer menu.
 * All other courses are published.
 */
const states: Record<number, Lesson['state']> = { 14: 'deleted', 18: 'withdrawn' }
/**
 * Fixed counts for chosen ids, among them some in the millions; the rest get a drawn number.
 */
const views: Record<number, number> = { 1: 1_286_400, 2: 253_000, 3: 104_200, 12: 23_500_000 }
const UNDATED = 10

export function sampleLessons({ startedAt }: World): Lesson[] {
  // All lessons draw from this one sequence in turn. Most take two numbers, but an id listed in
  // `views` skips the first and the undated one skips the second, so a change to either shifts the
  // draws of every later lesson.
  const next = chance(48_271)
  return samples.map(([title, path, picture, content, warning], at) => {
    const id = at + 1
    const isDish = Object.hasOwn(dishes, picture)
    // A dish uses its own picture. A scene gets a palette by its id, in the form that
    // `coursePicture` reads: course 1 becomes "washing-1", course 5 "phone-0". The remainder stays
    // below the number of palettes, so the index always exists.
    const cover = isDish ? `samples/dishes/${picture}` : `courses/pictures/${picture}-${id % palettes.length}`
    const seen = views[id] ?? Math.round(300 + next() * 40_000)
    // Courses lie 72 hours apart, less up to 48 at random. With draws from 0 to 1, course 1 is 24
    // to 72 hours old and course 2 is 96 to 144, so the spans never overlap and the list stays
    // newest first. Likes and collections follow from the views: 1,286,400 views give 77,184 likes
    // and 25,728 collections.
    return {
      id,
      title,
      path,
      cover,
      html: warning ? shortArticle(cover, content.split('；'), warning, isDish) : content,
      publishTime: id === UNDATED ? null : startedAt - Math.round((id * 72 - next() * 48) * HOUR),
      state: states[id] ?? 'published',
      others: { views: seen, likes: Math.round(seen * 0.06), collections: Math.round(seen * 0.02) },
    }
  })
}

/** "noodle" has read all but the four newest courses, collected 21 and likes 6. */
export function sampleStudies({ accounts }: World): Map<string, Study> {
  // The accounts must be in the world before this runs: without "noodle" the destructuring throws.
  const { userUid } = accounts.find(({ username }) => username === 'noodle')!
  // Counts down from `from`: (32, 21) gives 32 to 12. As higher ids are older, this yields the
  // order that `Study` asks for, oldest first. The views run from the last id down to 5, which
  // leaves courses 1 to 4 unread.
  const idsDown = (from: number, count: number) => Array.from({ length: count }, (_, at) => from - at)
  const study = {
    views: idsDown(samples.length, samples.length - 4),
    likes: new Set([40, 30, 18, 12, 9, 7]),
    collections: new Set(idsDown(32, 21)),
  }
  return new Map([[userUid, study]])
}
