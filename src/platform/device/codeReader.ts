/** On a phone the system reads the codes. */
export const prepareCodeReader = async (): Promise<void> => {}
