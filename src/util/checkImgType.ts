/** Whether the platform shows a file as a picture. By its own list: a ".JPEG" or ".gif" counts as a document. */
export function checkImgType(fileName: string): boolean {
  return /\.(jpg|jpeg|png|GIF|JPG|PNG|webp|svg|tiff)$/.test(fileName)
}
