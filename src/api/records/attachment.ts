export type { SysAttachment } from '@/util/upload'
