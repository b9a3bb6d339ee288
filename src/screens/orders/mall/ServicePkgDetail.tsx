/*
 * Lets the user choose one pack out of a group and go on to buy it. The route gives the group's id
 * and perhaps a pack picked earlier; the group is loaded by that id, and the chosen pack is worked
 * out from it on each render. The marked choice, the price and the purchase therefore follow one
 * and the same object. The button passes group and pack on to ServiceBuy, where the payment
 * happens. Below come the group's description and its pictures, which load one by one.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { useLoad } from '@/components/hooks/useLoad'
import { useFirstLoadToast } from '@/components/hooks/useLoadingToast'
import { useNews } from '@/components/hooks/useNews'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'
import { usePull } from '@/components/hooks/usePull'
import { useRight } from '@/components/hooks/useRight'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { Auth } from '@/core/auth'
import { EVENT_BACK_ONLINE } from '@/core/eventBus'
import { navigate, type ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { getSize, getSizeByWidth } from '@/services/fileStorage'
import { getRunServerGoodsDetail } from '@/services/orders'

import { cardsStyle } from '../CardList'
import { Choice, Choices } from '../Choice'
import { GoodsTitle } from '../GoodsPicture'
import { runsText, yuanText } from '../texts'

export function ServicePkgDetail({ route }: ScreenProps<'ServicePkgDetail'>) {
  const { id, selectedPkg } = route.params
  const { data: group, loading, failed, reload } = useLoad(getRunServerGoodsDetail, id, { fallback: translate('获取数据失败') })
  useFirstLoadToast(loading)
  const pull = usePull(reload)
  const mayBuy = useRight(Auth.购买授权次数)

  // The mall's choice may be a pack of another group.
  const [wantedId, setWantedId] = useState(selectedPkg?.goodsId)
  // Stays an empty list until the group has arrived, so the page can be drawn before that.
  const packs = group?.pkgGroup ?? []
  // With packs a and b and a wanted id c, this falls back to a. It is undefined only for an empty
  // list. The object comes from the loaded packs and not from the route, so its price is the
  // loaded one, and the comparison pack === chosen marks the right choice.
  const chosen = packs.find(({ goodsId }) => goodsId === wantedId) ?? packs[0]
  // The goodsId in selectedGood is the group's, and the pack travels beside it, because orderFor
  // sends both ids. Without a pack, for example while the group is still loading, a press only
  // brings the tip.
  const buy = () =>
    chosen?.goodsId
      ? navigate('ServiceBuy', { type: 'pkg', selectedGood: { goodsId: id, packageType: group?.packageType }, selectedPkg: chosen })
      : tip(translate('请选择充值包'))

  const pictures = group?.goodsDescImages ?? []
  const title = translate('立即购买')
  return (
    <Page scrolls {...pull} footer={mayBuy && <Button type="linearGradient" title={title} track={{ eventName: title }} onPress={buy} />}>
      <View style={cardsStyle}>
        <FormRows>
          <GoodsTitle kind="pkg" imageKey={group?.imageDetails?.[0]?.image_path} name={group?.goodsName} />
          <View style={styles.packs}>
            <Choices caption={translate('购买次数')}>
              {packs.map((pack) => (
                <Choice key={pack.goodsId} isChosen={pack === chosen} onPress={() => setWantedId(pack.goodsId)}>
                  {runsText(pack.goodsSpecs)}
                </Choice>
              ))}
            </Choices>
          </View>
          <FormRow label={translate('支付金额')}>
            <Text style={styles.price}>{yuanText(chosen?.goodsCurrentPrice)}</Text>
          </FormRow>
        </FormRows>
      </View>
      {failed && !group && <EmptyView type="reload" onReloadPress={reload} />}
      {group?.goodsDesc || pictures.length ? (
        <View style={styles.description}>
          <Text style={styles.heading}>{translate('商品介绍')}</Text>
          {group?.goodsDesc ? <Text style={styles.text}>{group.goodsDesc}</Text> : null}
          {pictures.map((key, index) => (
            <DescriptionPicture key={index} pictureKey={key} />
          ))}
        </View>
      ) : null}
    </Page>
  )
}

/** The page doesn't wait for this picture, which shows once its size is known. */
function DescriptionPicture({ pictureKey }: { pictureKey: string }) {
  const uri = usePictureUrl(pictureKey)
  const [size, setSize] = useState<ReturnType<typeof getSizeByWidth>>()
  const [timesOnline, setTimesOnline] = useState(0)
  // Runs again for a new address and after each return of the connection, so a size that could not
  // be read offline gets another try. The empty rejection handler keeps a failure from becoming an
  // unhandled rejection; a picture without a size simply stays hidden.
  useEffect(() => {
    if (!uri) return
    getSize(uri).then(
      ({ width, height }) => setSize(getSizeByWidth(WIDTH - 32, width, height)),
      () => {},
    )
  }, [uri, timesOnline])
  // The count matters only as a dependency of the effect above: changing it is what makes the size
  // be read again.
  useNews(EVENT_BACK_ONLINE, () => setTimesOnline(timesOnline + 1))
  return uri && size && <Picture source={{ uri }} style={size} />
}

/**
 * The description's padding of 16 on either side makes up the 32 that DescriptionPicture takes off
 * WIDTH, so the two must change together.
 */
const styles = StyleSheet.create({
  packs: { paddingBottom: 16 },
  price: { color: ACCENT_COLOR, fontSize: 18, fontWeight: 'bold' },
  description: { flexGrow: 1, gap: 10, padding: 16, backgroundColor: '#fff' },
  heading: { color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  text: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 22 },
})
