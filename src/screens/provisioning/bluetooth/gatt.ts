/** The provisioning service and its characteristics. Scans name the long form; subscriptions and writes the short one. */

export const 蓝牙服务 = '0000F001-0000-1000-8000-00805F9B34FB'
export const notify特征值 = '0000F002-0000-1000-8000-00805F9B34FB'
export const write特征值 = '0000F003-0000-1000-8000-00805F9B34FB'

const shortForm = (uuid: string) => uuid.slice(4, 8)

export const 短蓝牙服务 = shortForm(蓝牙服务)
export const 短notify特征值 = shortForm(notify特征值)
export const 短write特征值 = shortForm(write特征值)
