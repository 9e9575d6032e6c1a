/** Runs something once after a wait that can be started afresh or called off. */
export class DelayedTask {
  private readonly run: () => void
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(run: () => void) {
    this.run = run
  }

  delay(milliseconds: number): void {
    this.cancel()
    this.timer = setTimeout(this.run, milliseconds)
  }

  cancel(): void {
    clearTimeout(this.timer)
  }
}
