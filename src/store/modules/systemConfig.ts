import { defineStore } from 'pinia'
import { weightCfg } from '@/config/shared'

/** The platform's settings. */
export const useSystemConfigStore = defineStore('systemConfig', () => ({ weightCfg }))
