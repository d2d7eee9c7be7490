export type { SysAttachment } from '../upload'
