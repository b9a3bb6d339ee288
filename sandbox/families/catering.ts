/*
 * Hands out upload tokens, the address of the storage host and the pages of the legal texts.
 */
import type { Family } from '../answers'
import { originOf, ports } from '../settings'

export const catering: Family = {
  'GET /catering/image/getUploadToken': ({ world }) => {
    // Kept in the world as well as returned, so it can be recognised later.
    const token = world.newId()
    world.uploadTokens.add(token)
    return { token }
  },
  'GET /catering/public/getQiniuHost': () => originOf(ports.storage),
  'GET /catering/public/privacyPolicy/get': () => ({ agreementUrl: 'pages/privacy' }),
  'GET /catering/public/getUserAgreement': () => ({ agreementUrl: 'pages/agreement' }),
}
