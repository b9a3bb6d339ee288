import { Text } from '@/components/basics/Text'

/** Without a colour it has that of the text around it. */
export type Piece = { text: string; color?: string }

/** Stands inside a `Text`. */
export const ColouredPieces = ({ pieces }: { pieces: Piece[] }) =>
  pieces.map(({ text, color }, at) =>
    color ? (
      <Text key={at} style={{ color }}>
        {text}
      </Text>
    ) : (
      text
    ),
  )
