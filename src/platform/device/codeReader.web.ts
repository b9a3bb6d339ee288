import reader from 'zxing-wasm/reader/zxing_reader.wasm'

/** The browser's code reader, which comes with expo-camera, takes its program from the app's own site, not from the internet. */
export async function prepareCodeReader(): Promise<void> {
  const { prepareZXingModule } = await import('barcode-detector')
  prepareZXingModule({ overrides: { locateFile: () => reader } })
}
