import { Picture } from '@/components/basics/Picture'

const pictures = {
  official: require('@/assets/pictures/origin_official.png'),
  custom: require('@/assets/pictures/origin_custom.png'),
  temporary: require('@/assets/pictures/origin_temporary.png'),
}
export type Origin = keyof typeof pictures

/** Which library an ingredient is from, if any, can be read from its code. */
export function originOf(code?: string | null): Origin {
  if (code?.startsWith('FF')) return 'custom'
  return /^.{5}(FFFFF|G)/.test(code ?? '') ? 'temporary' : 'official'
}

const size = { width: 16, height: 16 }

export const OriginMark = ({ origin }: { origin: Origin }) => <Picture source={pictures[origin]} style={size} />
