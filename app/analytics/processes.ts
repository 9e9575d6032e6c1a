import type { AnalyticsData } from '#phone/external'
import { present } from './records'

/** Something a member does over several pages, such as a payment to somebody new. */
interface Process {
  readonly name: string
  /** Its data is reported, its name never. */
  readonly silent: boolean
  data: AnalyticsData
  /** Its start has been reported. */
  started: boolean
  /** True, or how it ended. */
  completed: boolean | string
}

/** The newest last. */
let stack: Process[] = []

const latest = (name: string) => stack.filter((process) => process.name === name).at(-1)

export const processes = {
  /** Starting the newest process again only replaces its data. */
  startProcess(name: string, data: AnalyticsData = {}, silent = false): void {
    const top = stack.at(-1)
    if (top?.name === name) top.data = data
    else stack.push({ name, silent, data, started: false, completed: false })
  },

  completeProcess(name: string, outcome?: string): void {
    const process = latest(name)
    if (process) process.completed ||= outcome || true
  },

  /** Forgets a process that was reported and has not ended. */
  cancelProcess(name: string): void {
    const process = latest(name)
    if (process?.started && !process.completed) stack = stack.filter((other) => other !== process)
  },

  /** Changes some of its data; a key whose value is null is removed. */
  updateProcessData(name: string, data: AnalyticsData): void {
    const process = latest(name)
    if (!process) return
    const all = Object.entries({ ...process.data, ...data })
    process.data = Object.fromEntries(all.filter(([, value]) => value !== null && value !== undefined))
  },
}

/** What a report says about the processes. Those that have ended are forgotten with it. */
export function reportProcesses(): AnalyticsData {
  const named = stack.filter((process) => !process.silent)
  const [starting, running, ended] = [
    named.filter(({ started }) => !started),
    named.filter(({ completed }) => !completed),
    named.filter(({ completed }) => completed),
  ]
  const report = {
    ...Object.assign({}, ...stack.map(({ data }) => data)),
    ...present({
      'tpx.qmx_servicing.qmx_process': running.at(-1)?.name,
      'tpx.qmx_servicing.qmx_process_start': starting.map(({ name }) => name).join(','),
      'tpx.qmx_servicing.qmx_process_complete': ended.map(nameAndOutcome).join(','),
    }),
  }
  stack = stack.filter(({ completed }) => !completed)
  for (const process of stack) process.started = true
  return report
}

const nameAndOutcome = ({ name, completed }: Process) => (completed === true ? name : `${name}:${completed}`)
