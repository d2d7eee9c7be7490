import { CapacitorHttp } from '@capacitor/core'
import { TIMEOUT } from '@/config/settings'
import { isNative } from './platform'

/**
 * In the app the platform is another origin for the web view, so requests go through the phone's own client.
 * A request without an answer fails with `NoAnswer`.
 */
export class NoAnswer extends Error {
  readonly timedOut: boolean

  constructor(message: string, timedOut: boolean) {
    super(message)
    this.timedOut = timedOut
  }
}

export interface HttpAnswer { status: number; body: unknown }

type Request = { method?: string; headers?: Record<string, string>; body?: string | FormData }

export async function send(url: string, { method = 'POST', headers = {}, body }: Request): Promise<HttpAnswer> {
  if (isNative && !(body instanceof FormData)) return sendNative(url, method, headers, body)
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

async function sendNative(url: string, method: string, headers: Record<string, string>, data?: string): Promise<HttpAnswer> {
  try {
    const answer = await CapacitorHttp.request({
      url, method, headers, data, responseType: 'text', connectTimeout: TIMEOUT, readTimeout: TIMEOUT,
    })
    return { status: answer.status, body: typeof answer.data === 'string' ? read(answer.data) : answer.data }
  }
  catch (failure) {
    const message = failure instanceof Error ? failure.message : ''
    throw new NoAnswer(message, /time(d)? ?out/i.test(message))
  }
}

function read(text: string): unknown {
  try {
    return JSON.parse(text)
  }
  catch {
    return text
  }
}
