/** Scenes that show at a glance which side is up, 400 wide and high. */
const scenes = [
  // A wok over the fire.
  `<rect width="400" height="400" fill="#FCE8CF"/>
  <rect y="286" width="400" height="114" fill="#8A5A3C"/><rect y="286" width="400" height="10" fill="#A87250"/>
  <rect x="118" y="246" width="164" height="44" rx="8" fill="#4A4F57"/>
  <path d="M150 250Q138 222 160 206Q164 222 176 214Q182 196 200 184Q216 198 222 214Q236 222 240 206Q262 222 250 250Z" fill="#F5762A"/>
  <path d="M176 250Q172 230 188 222Q200 208 212 222Q228 230 224 250Z" fill="#FFD04F"/>
  <path d="M84 146H316Q302 214 200 214T84 146Z" fill="#2F343B"/>
  <path d="M312 148L374 118L380 130L320 166Z" fill="#2F343B"/><path d="M344 133L374 118L380 130L350 145Z" fill="#B9783F"/>
  <path d="M98 146Q120 112 160 122Q188 92 222 118Q262 104 302 146Z" fill="#7DB85A"/>
  <circle cx="150" cy="136" r="13" fill="#E8503A"/><circle cx="208" cy="130" r="14" fill="#F8C443"/><circle cx="256" cy="136" r="12" fill="#E8503A"/>
  <path d="M150 92Q134 74 150 56T150 22M200 84Q184 66 200 48T200 14M250 92Q234 74 250 56T250 22" fill="none" stroke="#FFFFFF" stroke-width="9" stroke-linecap="round"/>`,
  // A small restaurant in the evening.
  `<rect width="400" height="400" fill="#2E4372"/>
  <circle cx="294" cy="74" r="30" fill="#FFE9A8"/><circle cx="306" cy="66" r="26" fill="#2E4372"/>
  <g fill="#FFF3CF"><circle cx="104" cy="78" r="4"/><circle cx="176" cy="42" r="3"/><circle cx="232" cy="88" r="3"/><circle cx="64" cy="140" r="3"/></g>
  <rect y="322" width="400" height="78" fill="#56607A"/>
  <rect x="76" y="158" width="248" height="166" fill="#E9CDA6"/><path d="M60 160L96 112H304L340 160Z" fill="#B4402F"/>
  <path d="M76 160H324V186Q303 202 282 186Q262 202 241 186Q221 202 200 186Q179 202 159 186Q138 202 118 186Q97 202 76 186Z" fill="#F5F0E6"/>
  <path d="M118 160H159V186Q138 202 118 186ZM200 160H241V186Q221 202 200 186ZM282 160H324V186Q303 202 282 186Z" fill="#E0573F"/>
  <rect x="206" y="214" width="62" height="110" fill="#7A4B2F"/><circle cx="258" cy="272" r="5" fill="#F5C95B"/>
  <rect x="98" y="214" width="84" height="62" fill="#FFDD85"/><path d="M140 214V276M98 245H182" stroke="#7A4B2F" stroke-width="6"/>
  <path d="M298 200V216M298 246V258" stroke="#F5C95B" stroke-width="4"/><ellipse cx="298" cy="231" rx="15" ry="17" fill="#E23B2E"/>`,
  // Tea by the window.
  `<rect width="400" height="400" fill="#DDE9DF"/>
  <rect x="112" y="34" width="176" height="148" rx="6" fill="#FFFFFF"/><rect x="122" y="44" width="156" height="128" fill="#A9D8F2"/>
  <circle cx="240" cy="80" r="20" fill="#FFD65C"/><path d="M122 172V140Q160 104 196 140Q232 118 278 148V172Z" fill="#7FBF76"/>
  <path d="M200 44V172" stroke="#FFFFFF" stroke-width="8"/>
  <rect y="292" width="400" height="108" fill="#C08A5A"/><rect y="292" width="400" height="10" fill="#D6A575"/>
  <path d="M108 214Q108 202 122 202H206Q220 202 220 214Q236 292 196 294H132Q92 292 108 214Z" fill="#3F7F8C"/>
  <path d="M216 232Q246 226 250 200L264 204Q262 256 222 262Z" fill="#3F7F8C"/><path d="M108 222Q64 220 70 252T112 272" fill="none" stroke="#3F7F8C" stroke-width="12"/>
  <path d="M126 202Q164 176 202 202Z" fill="#2F6470"/><circle cx="164" cy="184" r="9" fill="#F2B33D"/>
  <path d="M268 254H336Q334 294 302 294T268 254Z" fill="#FFFFFF"/><path d="M334 262Q356 260 350 276T326 282" fill="none" stroke="#FFFFFF" stroke-width="7"/>
  <path d="M290 240Q280 228 290 216M312 240Q302 228 312 216" fill="none" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round"/>`,
  // A boat on a lake.
  `<rect width="400" height="400" fill="#FFE3C2"/><circle cx="262" cy="112" r="40" fill="#FF9B5E"/>
  <path d="M0 240L92 104L158 196L214 132L320 240L400 190V260H0Z" fill="#7E9CB8"/><path d="M92 104L70 137L90 146L104 132L116 137ZM214 132L196 153L212 160L232 151Z" fill="#FFFFFF"/>
  <rect y="238" width="400" height="162" fill="#4F93B8"/>
  <path d="M40 270H120M270 262H350M60 352H150M250 366H340M190 384H240" stroke="#86BDD8" stroke-width="6" stroke-linecap="round"/>
  <path d="M196 296V168L280 280Z" fill="#FFFFFF"/><path d="M186 296V196L138 284Z" fill="#F3D9B8"/><path d="M191 300V158" stroke="#7A4B2F" stroke-width="7"/>
  <path d="M118 298H286Q272 342 236 342H164Q130 342 118 298Z" fill="#B4402F"/><path d="M118 298H286L282 310H122Z" fill="#D9614A"/>`,
]

/** A scene turned against the clock, so that turning it by the same angle sets it upright. */
export const drawCaptcha = (angle: number) => `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400">
<g transform="rotate(${-angle} 200 200)">${scenes[angle % scenes.length]}</g></svg>`
