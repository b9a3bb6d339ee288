/*
 * Tells the app where stored files live and where to read the agreements, and serves those pages
 * itself. The business answers give paths such as `pages/privacy` without origin or leading slash,
 * and the storage routes of the same path return the HTML. A path must therefore change in both
 * places.
 */
import type { getPrivacyPolicy, getUserAgreement, qiniuConfig } from '@/services/catering'

import { answers, Reply, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { originOf, ports } from '../settings'

/**
 * Title and paragraphs go into the markup as they stand, so a text with `<` or `&` must be written
 * as HTML.
 */
const page = (title: string, paragraphs: string[]) =>
  serves(
    () =>
      new Reply(
        200,
        `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<body style="margin:20px;font:15px/1.8 sans-serif;color:#2c2f34"><h1 style="font-size:20px">${title}</h1>${paragraphs.map((text) => `<p>${text}</p>`).join('')}</body></html>`,
        { 'Content-Type': 'text/html; charset=utf-8' },
      ),
  )

export const catering: Family = {
  business: {
    'GET /catering/public/getQiniuHost': answers<typeof qiniuConfig>(() => originOf(ports.storage)),
    'GET /catering/public/privacyPolicy/get': answers<typeof getPrivacyPolicy>(() => ({ agreementUrl: 'pages/privacy' })),
    'GET /catering/public/getUserAgreement': answers<typeof getUserAgreement>(() => ({ agreementUrl: 'pages/agreement' })),
  },
  storage: {
    'GET /pages/agreement': page('Zerapan 服务协议', [
      '欢迎使用 Zerapan。使用本应用即表示你同意本协议。',
      '你应妥善保管账号与密码，并对账号下的操作负责。',
      '通过本应用购买的运行授权仅限购买它的商家使用。',
    ]),
    'GET /pages/privacy': page('Zerapan 隐私政策', ['我们只收集提供服务所必需的信息。', '你可以随时在“设置”中查看、变更或删除个人信息。']),
    'GET /pages/report-share': page('Zerapan 数据报告', ['每周、每月的经营数据，尽在 Zerapan 商家应用。']),
    'GET /pages/b8eq2t5kruo': page('隐私政策', ['本页适用于从应用商店安装的版本。']),
  },
}
