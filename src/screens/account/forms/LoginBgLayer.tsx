import { Image, StyleSheet } from 'react-native'

/** The warm light at the top of the pages on which a stay begins. */
export const LoginBgLayer = () => <Image source={require('@/assets/pictures/login_bg.png')} resizeMode="stretch" style={styles.layer} />

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, width: '100%', height: 280, pointerEvents: 'none' },
})
