/*
 * Collects what a new account of the space may do and sends it in one of two ways: as the approval
 * of an application if the route brings a processId, otherwise as an invitation. The form has two
 * sources that are merged at every render: role and remarks are read from the route's params, the
 * rest from local state. The type has to be chosen first, since role and scope depend on it and
 * are dropped when it changes. A user without the needed right is sent back, and submit refuses as
 * well.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { Switch } from '@/components/forms/Switch'
import { useAction } from '@/components/hooks/useAction'
import { useRight } from '@/components/hooks/useRight'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { Auth } from '@/core/auth'
import { goBack, navigate, type ScreenProps } from '@/core/navigation'
import { actionSheet2, tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { OrgTypeEnum } from '@/services/employees'
import { hasToken } from '@/services/http/tokens'
import { merchantAgreeUserApply, merchantInviteUserJoin } from '@/services/spaceUsers'

import { type AccountType, accountTypes, findGap, rightsOf, type SpaceUserForm } from './spaceUserForm'

/**
 * What a form holds before anything is chosen, and what it falls back to when the type changes.
 */
const emptyScope = { scopeKeys: [], recipeEditKeys: [], store: undefined, getsReports: false }

/** Makes a user of the platform an account of the current merchant space: what it may do, and where. */
export function CreateSpaceUser({ route }: ScreenProps<'CreateSpaceUser'>) {
  const { account = '', phone = '', processId, userUid, username, name, mobile, remarks = '', role, onAnswer } = route.params
  const navigation = useNavigation()
  const [filled, setFilled] = useState<Omit<SpaceUserForm, 'role' | 'remarks'>>(emptyScope)
  // A role without an id counts as none chosen, so the form can still be found incomplete.
  const form: SpaceUserForm = { ...filled, role: role?.roleId ? role : undefined, remarks }
  const { type, store, scopeKeys, recipeEditKeys, getsReports } = form
  // Builds on the latest state, because the pickers call it from other screens, through a callback
  // made in an earlier render. Spreading that render's values instead could undo newer choices.
  const fill = (fields: Partial<SpaceUserForm>) => setFilled((old) => ({ ...old, ...fields }))

  const missingRight = useMissingRight(Boolean(processId))

  const chooseType = () =>
    actionSheet2({
      title: translate('选择账号类型'),
      buttons: accountTypes.map((choice) => ({
        title: translate(choice.title),
        selected: choice.type === type,
        // Choosing the current type again does nothing, so role and scope survive it.
        onPress: () => choice.type !== type && setType(choice.type),
      })),
    })
  const setType = (chosen: AccountType) => {
    setFilled({ ...emptyScope, type: chosen })
    // The role lives in the params, out of reach of setFilled; without this line a role of the old
    // type would stay. setParams merges, so the other params are kept.
    navigation.setParams({ role: undefined } as never)
  }
  /** Role and scope depend on the type. */
  const withType = (open: (chosen: AccountType) => void) => () => (type ? open(type) : tip(translate('请先选择账号类型')))

  const { run, running } = useAction({ cover: 'page', sends: true })
  function submit() {
    // The first problem wins: the missing right, then a missing user, then a gap in the form.
    const problem = missingRight ?? (userUid ? findGap(form) : '用户信息异常')
    // A missing userUid has always set a problem, so the "!" holds; naming it here also tells
    // TypeScript that it is set further down.
    if (problem || !userUid) return tip(translate(problem!))
    const rights = rightsOf(form)
    // Empty strings fall through like missing values: with no name and the username "noodle", the
    // name sent is "noodle" too.
    const person = { userUid, mobile: mobile || phone, name: name || username || account, username: username || account }
    return run(async (wait) => {
      // An approval names the application alone, while an invitation has to say who the person is.
      const adding = processId ? merchantAgreeUserApply({ processId, ...rights }) : merchantInviteUserJoin({ ...person, ...rights })
      // onAnswer runs after a failure as well as a success, so whoever opened the screen hears of
      // both. A failure then skips the message and the way back, and the form stays open.
      await wait(adding.finally(onAnswer))
      tip(translate('添加成功'))
      goBack()
    })
  }

  return (
    <Page
      scrolls
      header={<CustomHeader title={translate('添加空间账号')} />}
      contentStyle={styles.content}
      footer={<Button type="linearGradient" title={translate('确认添加')} disabled={running} onPress={submit} />}
    >
      <FormRows>
        <FormRow label={translate('账号名称')} value={account} />
        <FormRow label={translate('手机号')} value={phone} />
      </FormRows>
      <FormRows>
        <FormRow
          isRequired
          label={translate('选择账号类型')}
          value={type && translate(accountTypes.find((choice) => choice.type === type)!.title)}
          placeholder={translate('请选择')}
          onPress={chooseType}
        />
        <FormRow
          isRequired
          label={translate('选择角色')}
          value={form.role?.roleName}
          placeholder={translate('请选择')}
          onPress={withType((orgType) =>
            navigate('SelectRole', { initValue: { roleId: form.role?.roleId ?? '', orgType }, backRouteName: 'CreateSpaceUser' }),
          )}
        />
        {type === OrgTypeEnum.Store ? (
          <FormRow
            isRequired
            label={translate('账号管理门店')}
            value={store?.orgName}
            placeholder={translate('请选择')}
            onPress={() =>
              navigate('SelectShopOfSub', {
                orgItem: store ?? { orgId: '', orgName: '' },
                // Replaces the store as a whole, so id and name cannot come from different
                // choices.
                onChange: (orgId, orgName) => fill({ store: { orgId, orgName } }),
              })
            }
          />
        ) : (
          <FormRow
            isRequired
            label={translate('账号管理范围')}
            value={scopeKeys.length ? translate('已设定') : ''}
            placeholder={translate('请选择')}
            onPress={withType(() =>
              navigate('OrgSelectWayPage', {
                keys: scopeKeys,
                recipeEditKeys,
                // Both lists are stored in one step, since they are chosen together and the next
                // visit starts from both.
                onChange: (keys, editKeys) => fill({ scopeKeys: keys, recipeEditKeys: editKeys }),
              }),
            )}
          />
        )}
        {type === OrgTypeEnum.Merchant && (
          <FormRow isRequired label={translate('是否接收数据推送')}>
            <Switch checked={getsReports} onChange={(checked) => fill({ getsReports: checked })} />
          </FormRow>
        )}
      </FormRows>
      <FormRows>
        <FormRow
          label={translate('备注')}
          value={remarks}
          placeholder={translate('请填写备注内容')}
          onPress={() =>
            navigate('SpaceUserRemarkInput', {
              initValue: remarks,
              title: translate('填写备注'),
              placeholder: translate('请填写备注内容'),
            })
          }
        />
      </FormRows>
    </Page>
  )
}

/** Closes the screen as soon as the user lacks the right that it needs, and tells which. */
function useMissingRight(isApplication: boolean): string | undefined {
  // Approving an application and adding somebody by hand need different rights.
  const right = isApplication ? Auth.我的空间扫码审核用户 : Auth.我的空间手动添加用户
  const isAllowed = useRight(right)
  const missing = isAllowed ? undefined : isApplication ? '暂无审核权限' : '暂无添加权限'
  const isFocused = useIsFocused()
  // The focus counts because goBack acts on the screen in front: if the right is lost while a
  // picker is open, leaving waits until this screen is shown again.
  useEffect(() => {
    // Who signs out loses all rights, and is shown "Login".
    if (!missing || !isFocused || !hasToken()) return
    tip(translate(missing))
    goBack()
  }, [missing, isFocused])
  // Returned even when the effect stays quiet, so that submit can refuse on its own.
  return missing
}

const styles = StyleSheet.create({
  content: { gap: 12, padding: 12 },
})
