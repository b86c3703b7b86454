import { getApplication, getStore, hasApplication, isServer } from '@/core/application'
import { type BuildConfig, buildConfig } from '@/core/config'
import { failureText } from '@/core/failureText'
import { mobileAppVersion } from '@/core/mobileAppVersion'
import type { DeviceInfo } from '@/native/device'
import { getAppVersionHeader, stringifyHeaders } from '../clients/headers'
import { lateAnswerText } from '../clients/lateAnswerText'
import { saysMissing } from '../saysMissing'
import { hideQueries } from './hideQueries'

export interface LogEntry {
  message?: string
  type?: 'error' | 'warn' | 'info'
  code?: number | string
  method?: string
  url?: string
  /** What the failed call was given; never a password, a code or a token. */
  body?: object | null
  /** The module and the action. */
  tags?: string[] | null
  referrer?: string
}

interface ElkLogRecord extends Required<LogEntry> {
  deviceInfo: Partial<DeviceInfo> | null
  mobileAppVersion?: string
  versionName: string
  isMobile: boolean
  isServer: boolean
}

type ServerLogSink = (record: ElkLogRecord, userIp: string) => void
let writeServerLog: ServerLogSink = record => console.error(JSON.stringify(record))

/** Where records go that are made while a page is rendered: the web server takes them directly. */
export function setServerLogSink(sink: ServerLogSink) {
  writeServerLog = sink
}

export async function sendLogRecord(entry: LogEntry) {
  const { message = '', type = 'error', code = 0, method = '', url = '', body, tags = null, referrer = '' } = entry
  if (message.includes(lateAnswerText)) return
  // What fails on a page that its customer has left, or that took too long, fails for that reason.
  if (hasApplication() && getApplication().context?.deadline?.aborted) return
  const store = hasApplication() ? getStore() : undefined
  const config = store?.state.config ?? buildConfig
  const { isMobileApp } = config
  const isMobile = store?.getters['client-device/isMobile'] ?? false
  const record = hideQueries({
    message,
    type: isNoError(message, body) ? 'info' : type,
    code,
    method,
    url,
    body: { ...body, applicationType: getTypeApplication(config) },
    tags,
    deviceInfo: isServer ? null : isMobileApp ? await getDeviceInfo() : getBrowserInfo(),
    mobileAppVersion: isMobileApp ? mobileAppVersion : undefined,
    versionName: config.versionName,
    isMobile,
    isServer,
    referrer,
  })
  if (isServer) return writeServerLog(record, store?.getters['user/getServerIp'] ?? '')

  const request = {
    method: 'POST',
    headers: stringifyHeaders({
      Accept: 'application/json',
      'Content-Type': 'application/json',
      'x-app-version': getAppVersionHeader(config) || undefined,
    }),
  }
  const { endpoint } = config.logger
  if (!isMobileApp) return sendKeptAlive(endpoint, { ...request, body: JSON.stringify(record) })
  const { http } = await import('@/native/http')
  return http.request({ ...request, url: endpoint, data: record })
}

/** Bytes that the browser is sending now for pages that may be left meanwhile. */
let keptAlive = 0

/** The record arrives even if the customer is leaving the page. Browsers refuse that beyond 64 KB at a time. */
async function sendKeptAlive(endpoint: string, call: RequestInit & { body: string }) {
  const { size } = new Blob([call.body])
  if (keptAlive + size > 65_536) return fetch(endpoint, call)
  keptAlive += size
  try {
    return await fetch(endpoint, { ...call, keepalive: true })
  } finally {
    keptAlive -= size
  }
}

/** A lost connection or an address that doesn't exist isn't the shop's fault. */
const isNoError = (message: string, body?: { error?: unknown } | null) =>
  /Network Error|Request aborted/.test(message) || saysMissing(message) || saysMissing(failureText(body?.error))

const getTypeApplication = ({ isIosApp, isAndroidApp }: BuildConfig) =>
  isIosApp ? 'iosApp' : isAndroidApp ? 'androidApp' : 'web'

const getBrowserInfo = () => ({ platform: navigator.platform, manufacturer: navigator.vendor, isVirtual: false })

/** What the phone says of itself; asked until it has answered once. */
let phoneInfo: Partial<DeviceInfo> | undefined
async function getDeviceInfo() {
  try {
    phoneInfo ??= await askPhone()
    return phoneInfo
  } catch (failure) {
    console.error('Problem with getting device info', failure)
    return null
  }
}

async function askPhone() {
  const { device } = await import('@/native/device')
  const info = await device.getInfo()
  const { name, model, platform, operatingSystem, osVersion, manufacturer, isVirtual, webViewVersion } = info
  return { name, model, platform, operatingSystem, osVersion, manufacturer, isVirtual, webViewVersion }
}
