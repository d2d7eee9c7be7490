import { CapacitorHttp } from '@capacitor/core'
import { TIMEOUT } from '@/config/settings'
import { isNative, platform } from './platform'

/** Why a request failed that got no answer at all. */
export class NoAnswer extends Error {
  readonly timedOut: boolean

  constructor(message: string, timedOut: boolean) {
    super(message)
    this.timedOut = timedOut
  }
}

export interface HttpAnswer { status: number; body: unknown }

type Request = { method?: string; headers?: Record<string, string>; body?: string | FormData }

/**
 * Sends a request, which fails with `NoAnswer`. To an app's web view the platform is another origin, so there the
 * phone's own client sends it.
 */
export async function send(url: string, { method = 'POST', headers = {}, body }: Request): Promise<HttpAnswer> {
  if (isNative) return sendNative(url, method, headers, body)
  const control = new AbortController()
  let timedOut = false
  const timer = setTimeout(() => {
    timedOut = true
    control.abort()
  }, TIMEOUT)
  try {
    const answer = await fetch(url, { method, headers, body, signal: control.signal })
    return { status: answer.status, body: read(await answer.text()) }
  }
  catch (failure) {
    // A browser's own words ("Failed to fetch") help nobody in a steel yard.
    throw new NoAnswer(timedOut ? String(failure) : '', timedOut)
  }
  finally {
    clearTimeout(timer)
  }
}

/** Fetches a record. Anything else, an error page included, is a failure. */
export async function getJson<T>(url: string, method = 'GET'): Promise<T> {
  const { status, body } = await send(url, { method })
  if (status !== 200 || !body || typeof body !== 'object') throw new Error(`No record at ${url}, status ${status}`)
  return body as T
}

export interface Upload {
  /** the form field that carries the file */
  field: string
  headers?: Record<string, string>
  /** further fields of the form */
  fields?: Record<string, string>
}

/** Sends a file as a form does. */
export function uploadFile(url: string, file: File, { field, headers, fields = {} }: Upload): Promise<HttpAnswer> {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  form.append(field, file)
  return send(url, { headers, body: form })
}

async function sendNative(url: string, method: string, headers: Record<string, string>, body?: string | FormData): Promise<HttpAnswer> {
  const content = body instanceof FormData
    ? { data: await formEntries(body), dataType: 'formData' as const, headers: { ...headers, 'content-type': 'multipart/form-data' } }
    : { data: body, headers }
  try {
    const answer = await CapacitorHttp.request({
      url, method, ...content, responseType: 'text', connectTimeout: TIMEOUT, readTimeout: TIMEOUT,
    })
    return { status: answer.status, body: typeof answer.data === 'string' ? read(answer.data) : answer.data }
  }
  catch (failure) {
    const message = failure instanceof Error ? failure.message : ''
    throw new NoAnswer(message, /time(d)? ?out/i.test(message))
  }
}

/** The phone's client takes a form as a list, its files as Base64. */
function formEntries(form: FormData) {
  return Promise.all([...form].map(async ([key, value]) => typeof value === 'string'
    ? { type: 'string', key, value }
    : {
        type: 'base64File', key, value: await base64(value),
        fileName: headerText(value.name), contentType: value.type || 'application/octet-stream',
      }))
}

/** A file's name as a form's header takes it. Android writes one byte a character, so it gets the bytes as characters. */
function headerText(name: string): string {
  const quoted = name.replace(/["\r\n]/g, encodeURIComponent)
  return platform === 'android' ? String.fromCharCode(...new TextEncoder().encode(quoted)) : quoted
}

function base64(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '')
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

function read(text: string): unknown {
  try {
    return JSON.parse(text)
  }
  catch {
    return text
  }
}
