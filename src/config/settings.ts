/** Addresses, keys and texts that differ between installations. Their values come from the `.env` files. */

const env = import.meta.env

/** Development and sandbox builds use the server that they were loaded from. */
const onOwnOrigin = env.MODE !== 'production'

export const HOST: string = onOwnOrigin ? location.host : env.VITE_HOST

export const Domain = onOwnOrigin ? location.origin : `https://${HOST}`
export const Command_Url = `${Domain}/platform/api`
export const Attachment_Domain = `${Domain}/platform/api/attachment`
export const Id_Auth_Domain = `${Domain}/platform/api/baidu/ocr/idCardOcr`
export const License_Auth_Domain = `${Domain}/platform/api/baidu/ocr/businessLicenseOcr`
export const Version_Url = `${Domain}/app/version.json`
export const Certify_Template_Url = `${Domain}/platform/api/certify/downTemplate`
export const Placeholder_Picture = `${Domain}/img/product.fc48990b.png`
export const Privacy_Url = `${Domain}/#/privacy`
export const Protocol_Url = `${Domain}/#/protocol`
/** The map service's web API; the sandbox has a small one of its own. */
export const Map_Url = onOwnOrigin ? `${Domain}/sandbox/map` : 'https://restapi.amap.com/v3'
export const WSS_URL = `${Domain.replace(/^http/, 'ws')}/platform/api`

export const DESKey: string = env.VITE_DES_KEY
export const appId: string = env.VITE_APP_STORE_ID
export const MAP_KEY: string = env.VITE_MAP_KEY
export const PUSH_PLUGIN: string = env.VITE_PUSH_PLUGIN
export const UPDATE_KEY: string = env.VITE_UPDATE_KEY

// Texts of the about and contact pages.
export const COPYRIGHT: string = env.VITE_COPYRIGHT
export const REGISTRATION_NUMBER: string = env.VITE_REGISTRATION_NUMBER
export const REGISTRATION_AUTHORITY: string = env.VITE_REGISTRATION_AUTHORITY
export const FIRM_ADDRESS: string = env.VITE_FIRM_ADDRESS
export const FIRM_EMAIL: string = env.VITE_FIRM_EMAIL
export const OFFICE_PHONE: string = env.VITE_OFFICE_PHONE
export const ADMINISTRATION_PHONE: string = env.VITE_ADMINISTRATION_PHONE
export const MARKETING_PHONE: string = env.VITE_MARKETING_PHONE

/** Milliseconds, for requests, socket connections, uploads and downloads. */
export const TIMEOUT = 60_000

export const APP_NAME = '翠岚汇'
