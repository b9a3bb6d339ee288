/*
 * Builds a standalone SVG picture of a machine from its model name. Each model has a fragment of
 * shapes drawn on the same 240 by 240 canvas, and drawMachine puts the chosen fragment into an svg
 * element over a faint ground shadow. The fragments aren't images by themselves: they rely on that
 * wrapper for the namespace and the size.
 */
import type { Model } from './records'

/**
 * Changing one of these recolours each drawing that uses it. Colours written straight into a path,
 * such as the #E9EDF1 in range and scale, have to be changed where they stand.
 */
const [STEEL, SHADE, DARK, SCREEN, ORANGE] = ['#D5DBE1', '#AAB4BF', '#39424E', '#8FD3F4', '#FF6527']

/**
 * Keyed by Model, so a model added to the products doesn't compile until it has a drawing here.
 * Later shapes cover earlier ones: in wok the dark circle of radius 36 has to follow the steel one
 * of radius 48, or it would be hidden.
 */
const machines: Record<Model, string> = {
  wok: `<path d="M52 196V84a10 10 0 0 1 10-10h14v122zM188 196V84a10 10 0 0 0-10-10h-14v122z" fill="${SHADE}"/>
<rect x="48" y="150" width="144" height="52" rx="8" fill="${STEEL}"/><path d="M120 158v36" stroke="${SHADE}" stroke-width="3"/>
<circle cx="120" cy="108" r="48" fill="${STEEL}"/><circle cx="120" cy="104" r="36" fill="${DARK}"/>
<path d="M98 116q22 16 44 0M120 104V78" fill="none" stroke="${ORANGE}" stroke-width="6" stroke-linecap="round"/>
<path d="M178 74V56" stroke="${SHADE}" stroke-width="6"/><rect x="152" y="28" width="52" height="34" rx="5" fill="${DARK}"/>
<rect x="157" y="33" width="42" height="24" rx="2" fill="${SCREEN}"/>`,
  range: `<rect x="36" y="62" width="168" height="62" rx="8" fill="${SHADE}"/>
<path d="M174 96V50q0-14-16-14t-16 16" fill="none" stroke="${DARK}" stroke-width="6" stroke-linecap="round"/>
<path d="M42 100H198l14 34H28z" fill="#E9EDF1"/><ellipse cx="120" cy="114" rx="64" ry="16" fill="${DARK}"/>
<rect x="28" y="132" width="184" height="56" rx="5" fill="${STEEL}"/><path d="M44 188v14M196 188v14" stroke="${DARK}" stroke-width="10"/>
<rect x="46" y="148" width="52" height="22" rx="3" fill="${SCREEN}"/><circle cx="182" cy="159" r="11" fill="${ORANGE}"/>`,
  stove: `<rect x="48" y="54" width="144" height="84" rx="10" fill="${SHADE}"/>
<path d="M72 68v26M96 68v26M120 68v26M144 68v26M168 68v26" stroke="#F9CF5A" stroke-width="14" stroke-linecap="round"/>
<rect x="36" y="148" width="168" height="48" rx="10" fill="${STEEL}"/><path d="M56 196v7M184 196v7" stroke="${DARK}" stroke-width="14"/>
<path d="M62 114H178q-6 38-58 38t-58-38z" fill="${DARK}"/><path d="M176 118l34-12" stroke="#8C6239" stroke-width="9" stroke-linecap="round"/>
<rect x="54" y="163" width="64" height="19" rx="3" fill="${SCREEN}"/><circle cx="174" cy="172" r="11" fill="${ORANGE}"/>`,
  pot: `<path d="M26 132H170q-6 66-72 66t-72-66z" fill="${DARK}"/><ellipse cx="98" cy="132" rx="72" ry="16" fill="#5B6673"/>
<path d="M166 134l52-22" stroke="#8C6239" stroke-width="14" stroke-linecap="round"/>
<path d="M86 58l26 26-13 12V46l13 12-26 26" fill="none" stroke="#288BFD" stroke-width="6" stroke-linejoin="round" stroke-linecap="round"/>`,
  scale: `<path d="M120 100v66" stroke="${SHADE}" stroke-width="14"/><rect x="68" y="40" width="104" height="68" rx="8" fill="${DARK}"/>
<rect x="76" y="48" width="88" height="52" rx="3" fill="${SCREEN}"/><path d="M90 66h60M90 82h34" stroke="#FFFFFF" stroke-width="7" stroke-linecap="round"/>
<path d="M58 152H182l18 22H40z" fill="#E9EDF1"/><rect x="40" y="172" width="160" height="28" rx="6" fill="${STEEL}"/>
<circle cx="178" cy="186" r="6" fill="${ORANGE}"/>`,
}

/**
 * A string such as 'oven' gives undefined and not an empty picture. The cast is there because the
 * `in` check doesn't narrow a string to Model.
 */
export const drawMachine = (model: string): string | undefined =>
  model in machines
    ? `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240"><ellipse cx="120" cy="204" rx="96" ry="9" fill="#000000" opacity="0.08"/>${machines[model as Model]}</svg>`
    : undefined
