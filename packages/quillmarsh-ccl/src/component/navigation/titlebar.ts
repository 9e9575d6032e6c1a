import { Component, type Config } from '#screen/component'
import { flag, text, value, type Wording, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { fill, write } from '#screen/template'
import { getIconWithClass, type IconName } from '../../icons'
import { pushBanner } from './push-banner'
import './titlebar.css'
import { TitlebarButton } from './titlebar-button'

type ButtonConfig = Config<TitlebarButton>
type ButtonRule = () => ButtonConfig | null

/** The buttons that screens call by name, filled at launch. A name without an entry gives no button. */
export const namedButtons: Record<string, ButtonConfig | ButtonRule> = {}

/** While the screen makes room for a banner, a tap would hit something else than the member meant. In milliseconds. */
const REVEAL = 400

/** The bar at the top of a screen: where the member is, the way back, and news that came meanwhile. */
export class Titlebar extends Component.with({
  /** Without one, the society's sign stands there. */
  title: wording(),
  titleScreenReaderText: text(),
  icon: value<IconName | null>('qmx_village'),
  subtitle: wording(),
  subtitleScreenReaderText: text(),
  /** By name, as it is, or as a rule that decides when the bar is made. */
  leftBtn: value<string | ButtonConfig | ButtonRule | null>('back'),
  leftBtnScreenReaderText: text(),
  rightBtn: value<string | ButtonConfig | ButtonRule>(),
  /** Tells the next page view which of its buttons led there. */
  sendNavigationData: flag(false),
  hairline: flag(true),
  /** The current step and the number of steps. While there are any, they take the place of the subtitle. */
  stepTracker: value<readonly number[]>([0, 0]),
  useStepsForSubtitle: flag(true),
}) {
  static override readonly template = html`
    <header class="ccl-titlebar">
      <div class="tb-bar">
        <div ref="left" class="tb-left"></div>
        <div class="tb-middle">
          <h1 ref="heading" class="tb-title" aria-label="Quillmarsh"><span ref="logo" class="tb-logo"></span><span shows="title"></span></h1>
          <div ref="subtitle" role="text" class="tb-subtitle"></div>
        </div>
        <div ref="right" class="tb-right"></div>
      </div>
      <div ref="steps" class="tb-steps"><div ref="progress"></div></div>
      <div ref="news"><button ref="banner" type="button" class="ccl-titlebar-banner" hidden></button></div>
    </header>`

  leftButton: TitlebarButton | null = null
  rightButton: TitlebarButton | null = null

  protected override initialize(): void {
    super.initialize()
    this.listen(this.part('banner'), 'click', () => pushBanner.fire('tap'))
    this.until(pushBanner.on('change', () => this.painted && this.announce()))
    this.on('painted', () => {
      // The way back takes one tap at a time, until the screen is on view again.
      this.leftButton?.setDisabled(false)
      this.refreshBanner()
    })
  }

  updateTitle(title: Wording | null): void {
    this.part('logo').hidden = Boolean(title)
    this.updateTitleScreenReaderText(this.getTitleScreenReaderText())
  }

  updateTitleScreenReaderText(spoken: string | null): void {
    this.attribute('aria-label', spoken ?? (this.getTitle() ? null : 'Quillmarsh'), this.part('heading'))
  }

  updateIcon(icon: IconName | null): void {
    write(this.part('logo'), getIconWithClass(icon))
  }

  updateSubtitle(): void {
    const [step, steps] = this.getStepTracker() as [number, number]
    fill(
      this.part('subtitle'),
      steps && this.getUseStepsForSubtitle() ? `Step ${step} of ${steps}` : this.getSubtitle(),
    )
  }

  updateUseStepsForSubtitle(): void {
    this.updateSubtitle()
  }

  updateSubtitleScreenReaderText(spoken: string | null): void {
    this.attribute('aria-label', spoken, this.part('subtitle'))
  }

  normaliseStepTracker(tracker: readonly number[] | null): readonly number[] {
    const [step = 0, steps = 0] = tracker?.length === 2 && tracker[1]! > 0 ? tracker : []
    return [Math.max(step, 0), steps]
  }

  updateStepTracker([step, steps]: [number, number]): void {
    this.part('steps').hidden = steps === 0
    this.part('progress').style.width = `${(step / steps) * 100}%`
    this.updateSubtitle()
  }

  updateHairline(hairline: boolean): void {
    this.element.classList.toggle('tb-hairline', hairline)
  }

  normaliseLeftBtn(button: unknown): ButtonConfig | null {
    return buttonFor(button)
  }

  normaliseRightBtn(button: unknown): ButtonConfig | null {
    return buttonFor(button)
  }

  updateLeftBtn(button: ButtonConfig | null): void {
    this.leftButton?.destroy()
    this.leftButton = button && this.own(this.createButton(button), this.part('left'))
    this.updateLeftBtnScreenReaderText(this.getLeftBtnScreenReaderText())
  }

  updateLeftBtnScreenReaderText(spoken: string | null): void {
    if (spoken) this.leftButton?.setScreenReaderText(spoken)
  }

  updateRightBtn(button: ButtonConfig | null): void {
    this.rightButton?.destroy()
    this.rightButton = button && this.own(this.createButton(button), this.part('right'))
  }

  private createButton(button: ButtonConfig): TitlebarButton {
    return TitlebarButton.create({ sendNavigationData: this.getSendNavigationData(), ...button })
  }

  /** Said at once when it comes, but not again by every screen that shows it. */
  private announce(): void {
    if (pushBanner.currentNotification && this.part('banner').hidden) this.holdTaps()
    this.part('news').role = 'alert'
    this.refreshBanner()
  }

  private refreshBanner(): void {
    const banner = this.part('banner')
    const { currentNotification: news, count } = pushBanner
    banner.hidden = !news
    write(
      banner,
      html`${news?.title && html`<strong>${news.title}</strong>`}
        ${news?.message && html`<span>${news.message}</span>`}
        ${count > 1 && html`<small>Notification 1 of ${count}</small>`}`,
    )
  }

  private holdTaps(): void {
    const hold = new AbortController()
    const { signal } = hold
    const swallow = (event: Event) => {
      event.stopPropagation()
      // Nobody else would keep a link from taking the place of the application.
      event.preventDefault()
    }
    window.addEventListener('click', swallow, { capture: true, signal })
    this.after(REVEAL, () => hold.abort())
    this.until(() => hold.abort())
  }
}

declare module '#framework/external' {
  interface TitlebarConfig extends Config<Titlebar> {}
}

/** What stands there: a name may give no button in this place. */
export function buttonFor(button: unknown): ButtonConfig | null {
  const found = typeof button === 'string' ? namedButtons[button] : (button as ButtonConfig | ButtonRule | null)
  return (typeof found === 'function' ? found() : found) ?? null
}

/** Makes the bar that a screen asks for with its `titlebar`. */
export function createTitlebar(config: Config<Titlebar>): Titlebar {
  return Titlebar.create({ docked: 'top', ...config })
}
