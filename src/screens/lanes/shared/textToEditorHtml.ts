/** A plain text as the rich-text editor takes it. */
export const textToEditorHtml = (text?: string | null): string => (text ?? '').replace(/\r\n|\n\r|\n|\r/g, '<br>')
