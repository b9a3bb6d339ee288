declare const mark: unique symbol

/** A text in the user's language. The kit shows what it is given, so who calls it passes a source text through `translate`. */
export type Translated = (string & { readonly [mark]: true }) | ''

/** What `translate` takes: anything but what it has made itself. */
export type SourceText = string & { readonly [mark]?: never }
