/** What the servers say, in English for everyone who doesn't read Chinese. Numbers stand as "{}". */
const english: Record<string, string> = {
  用户未注册: 'User not registered',
  账号或密码错误: 'Wrong account or password',
  登录已失效: 'Your login has expired',
  验证码错误: 'Wrong code',
  '验证码已过期，请重新获取': 'The code has expired, please get a new one',
  '请等待 {} 秒后重试': 'Wait {} seconds, then try again',
  '图片验证错误，请重试': 'Wrong angle, please try again',
  '图片验证已失效，请重新获取': 'This picture is no longer valid, please get a new code',
  该手机号未绑定账号: 'No account is linked to this phone number',
  账号已存在: 'This account already exists',
  手机号已存在: 'This phone number already exists',
  旧密码错误: 'Wrong old password',
  '微信登录信息已失效，请重新授权': 'The WeChat login has expired, please authorise again',
  您不在该空间中: 'You are not in this space',
  主账号不能退出自己的商家空间: 'The main account cannot leave its own merchant space',
  '二维码已失效，请刷新后重新扫码': 'The QR code has expired. Refresh it and scan again',
  您已在该空间中: 'You are already in this space',
  '您已申请加入该空间，请等待审核': 'You have already asked to join this space, please wait for the answer',
  该申请已处理: 'This request has already been answered',
  该用户已在空间中: 'This user is already in the space',
  角色不存在: 'This role does not exist',
  无权访问该商家: 'You have no access to this merchant',
  没有该组织的权限: 'You have no permission for this organization',
  没有操作权限: 'You have no permission to do this',
  安装包不存在: 'The update package does not exist',
  组织名称不能为空: 'Please enter a name for the organization',
  门店名称不能为空: 'Please enter a name for the store',
  '组织名称最多{}字': 'The name of an organization has at most {} characters',
  '门店名称最多{}字': 'The name of a store has at most {} characters',
  组织名称已存在: 'An organization with this name already exists',
  门店名称已存在: 'A store with this name already exists',
  门店下不能添加组织或门店: 'Nothing can be added below a store',
  不能移动到自己的下级组织: 'An organization cannot move below itself',
  不能删除顶级组织: 'The top organization cannot be deleted',
}

/**
 * Looks the text up with its number taken out, then puts the number back: '请等待 30 秒后重试' is found
 * under '请等待 {} 秒后重试' and becomes 'Wait 30 seconds, then try again'.
 */
export function inLanguage(text: string, language = 'zh'): string {
  // Without the g flag only the first run of digits becomes "{}". A text without digits is its own
  // key, and a second number would have to stand literally in the key.
  const translated = english[text.replace(/\d+/, '{}')]
  // A text that has no translation comes back unchanged, so a forgotten entry shows up as Chinese
  // and not as an error. Any language that starts with "zh", such as "zh-CN", keeps the original,
  // as does a call without a language.
  return translated === undefined || language.startsWith('zh') ? text : translated.replace('{}', text.match(/\d+/)?.[0] ?? '')
}
