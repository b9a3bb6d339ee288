/*
 * Draws every glyph of the two icon fonts with its name beneath, so a name can be looked up by its
 * shape. The names are read from the glyph tables, so a new glyph appears without a change here.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { iconFontGlyphs, iconGlyphs } from '@/assets/fonts/glyphs'
import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'

import { State } from '../State'

/**
 * Keep each component beside its own table: the cast on the name below switches off the type check
 * that would catch a mix-up.
 */
const sets = [
  { name: 'IconFont: the app’s own', Glyph: IconFont, glyphs: iconFontGlyphs },
  { name: 'Icon: general ones', Glyph: Icon, glyphs: iconGlyphs },
]

export default function Glyphs() {
  return (
    <ScrollView>
      {sets.map(({ name, Glyph, glyphs }) => (
        <State key={name} name={name}>
          <View style={styles.set}>
            {Object.keys(glyphs).map((glyph) => (
              <View key={glyph} style={styles.glyph}>
                <Glyph name={glyph as never} />
                <Text style={styles.name}>{glyph}</Text>
              </View>
            ))}
          </View>
        </State>
      ))}
    </ScrollView>
  )
}

/**
 * Three cells of 33% fill a row, which is why only rowGap is set; a column gap could push the
 * third cell onto the next line.
 */
const styles = StyleSheet.create({
  set: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 16 },
  glyph: { width: '33%', alignItems: 'center', gap: 4 },
  name: { fontSize: 10 },
})
