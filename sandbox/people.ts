const families = [...'赵钱孙李周吴郑王冯陈褚卫蒋沈韩杨朱秦尤许']
const givenNames = '伟,芳,娜,敏,静,建国,洋,艳,秀英,杰,磊,桂兰,志强,雨欣,子轩,勇,Anna Maria'.split(',')

/** People who are on the platform with a space of their own, and would like to work for the noodle house. */
export const applicants = Array.from({ length: 120 }, (_, index) => ({
  id: 101 + index,
  username: `cook${101 + index}`,
  mobile: `137${String(10_000_000 + index * 7919)}`,
  name: families[index % families.length]! + givenNames[index % givenNames.length]!,
  logo: index % 3 ? `samples/cooks/${index % 4}` : '',
}))

/** A user on the way into a merchant's space: by its QR code (type 0), or invited (type 1). */
export type Application = {
  processId: string
  merchantId: string
  userUid: string
  type: 0 | 1
  /** 0 waits, 1 was accepted, 2 was rejected. */
  approStatus: 0 | 1 | 2
}

const application = (id: number, type: 0 | 1, approStatus: 0 | 1 | 2): Application => ({
  processId: `a${id}`,
  merchantId: '1001',
  userUid: `u${id}`,
  type,
  approStatus,
})

/** A hundred wait for an answer, the others have got one. The newest come first. */
export const sampleApplications = (): Application[] => [
  ...applicants.map(({ id }, index) => application(id, 0, index < 100 ? 0 : 2)),
  application(5, 0, 1),
  application(3, 1, 1),
  application(2, 1, 1),
]
