import { businessRequest } from './http/businessRequest'

export type OrgDeviceCount = { orgId: string; deviceNum: number }

export const getOrgTreeDevices = () => businessRequest<OrgDeviceCount[] | null>('/catering-report/web/merchantOrgExtra/findList')
