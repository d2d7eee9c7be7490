/** Whether a file is a picture, by the end of its name or address. */
export function checkImgType(fileName: string): boolean {
  return /\.(jpe?g|png|gif|webp|svg|tiff)(\?.*)?$/i.test(fileName)
}
