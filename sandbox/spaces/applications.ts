import { applicants } from '../accounts/samples'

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
