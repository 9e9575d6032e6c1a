/*
 * Builds a heading that opens and closes the content below it. The item holds the state, and
 * changes to the content or to its being open end in `refresh`, which derives from them the
 * header's icon and spoken text and whether the body is hidden. A tap on the header comes back
 * through `expandToggle`, which changes `expanded` and so leads to `refresh` and then the "change"
 * event. The content goes into the body the first time it has to show and stays there while
 * closed, until `content` itself is replaced.
 */
import { stripOutHtmlTags } from '#framework/message'
import { Component } from '#screen/component'
import { Container, type Items } from '#screen/container'
import { flag, number, text, value, type Wording, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { fill } from '#screen/template'
import { getIconWithClass, type IconName } from '../../icons'
import { shownAndSpoken } from '../../spoken'
import { sourceComponent, trackUserAction } from '../../user-action'
import { AbstractButton } from '../button/abstract-button'
import '../layout/sheet.css'
import './content.css'

/** The head of something that opens. */
export class ConcertinaButton extends AbstractButton.with({
  picture: wording(),
  titleText: wording(),
  detailsText: wording(),
  icon: value<IconName>(),
  iconScreenReaderText: text(),
  /** Null where there is nothing to open: then it is only a title. */
  expanded: flag(),
}) {
  static override readonly template = html`
    <div class="ccl-concertina-button">
      <span shows="picture"></span>
      <span class="ccl-concertina-button-texts">
        <span shows="titleText" class="ccl-concertina-button-title"></span>
        <span shows="detailsText" class="ccl-concertina-button-details"></span>
      </span>
      <span ref="icon" role="img" class="ccl-concertina-button-icon" hidden></span>
    </div>`

  updateIcon(icon: IconName | null): void {
    fill(this.part('icon'), getIconWithClass(icon))
  }

  updateIconScreenReaderText(text: string | null): void {
    this.attribute('aria-label', text, this.part('icon'))
  }

  /**
   * True and false are written out as "true" and "false" on a button, while null takes both the
   * attribute and the role away, so that a plain title isn't announced as something to press.
   */
  updateExpanded(expanded: boolean | null): void {
    this.attribute('aria-expanded', expanded === null ? null : String(expanded))
    this.setRole(expanded === null ? null : 'button')
  }
}

/** A title that opens and closes what stands below it. Fires "change" (item). */
export class ConcertinaItem extends Component.with({
  titleText: wording(),
  titleScreenReaderText: text(),
  titleLevel: number(),
  detailsText: wording(),
  /** What analytics read instead of the title. */
  omnitureComponentText: text(),
  /** Made when it is first opened. */
  content: value<Items>(),
  expanded: flag(false),
  alwaysExpanded: flag(false),
  clickContentToClose: flag(false),
  openIconScreenReaderText: text('Select for more information'),
  closeIconScreenReaderText: text('Select to hide more information'),
}) {
  static override readonly template = html`<div class="item ccl-sheet"><div ref="heading"></div></div>`

  protected readonly header = ConcertinaButton.create()
  private readonly body = Container.create({ cls: 'ccl-concertina-content', hidden: true })

  protected override prepare(): void {
    this.own(this.header, this.part('heading'))
    this.own(this.body)
    this.header.on('tap', () => this.expandToggle())
    // These clicks don't pass through the header, so `disabled` has to be checked here as well. A
    // click within a link, button or input is left to that control and doesn't close the item.
    this.listen(this.body.element, 'click', (event) => {
      if (
        this.getClickContentToClose() &&
        !this.getDisabled() &&
        !(event.target as Element).closest('a, button, input')
      )
        this.expandToggle()
    })
  }

  get canExpandAndCollapse(): boolean {
    return this.getContent() !== null && !this.getAlwaysExpanded()
  }

  /** What a tap does. Only an opening is reported. */
  expandToggle(): void {
    if (!this.canExpandAndCollapse) return
    this.setExpanded(!this.getExpanded())
    // Code that calls `setExpanded` itself opens the item without a report to analytics.
    if (this.getExpanded()) this.trackExpandedAction()
  }

  protected trackExpandedAction(): void {
    const text = stripOutHtmlTags(this.getOmnitureComponentText() ?? this.getTitleText())
    trackUserAction(sourceComponent.Concertina, 'reveal', text)
  }

  override updateDisabled(disabled: boolean): void {
    this.header.setDisabled(disabled)
  }

  updateTitleText(text: Wording | null): void {
    this.header.setTitleText(shownAndSpoken(text, text && this.getTitleScreenReaderText()))
  }

  updateTitleScreenReaderText(): void {
    this.updateTitleText(this.getTitleText())
  }

  updateDetailsText(text: Wording | null): void {
    this.header.setDetailsText(text)
  }

  updateTitleLevel(level: number | null): void {
    this.attribute('role', level === null ? null : 'heading', this.part('heading'))
    this.attribute('aria-level', level, this.part('heading'))
  }

  updateContent(): void {
    // `refresh` fills only an empty body, so the old items must go first or they would stay in
    // place of the new content.
    this.body.removeAll()
    this.refresh()
  }

  updateExpanded(): void {
    this.refresh()
    this.fire('change', this)
  }

  updateAlwaysExpanded(): void {
    this.refresh()
  }

  updateOpenIconScreenReaderText(): void {
    this.refresh()
  }

  updateCloseIconScreenReaderText(): void {
    this.refresh()
  }

  /**
   * `expanded` keeps its value while there is no content, so an item that was left open shows new
   * content at once.
   */
  protected get showsContent(): boolean {
    return this.getContent() !== null && (this.getExpanded() || this.getAlwaysExpanded())
  }

  /**
   * With content and `expanded` false, the header gets "plus_outlined" and false; once open,
   * "minus_outlined" and true. With `alwaysExpanded`, or without content, icon and `expanded` are
   * both null and the header is a plain title.
   */
  protected refresh(): void {
    const open = this.getExpanded()
    const opens = this.canExpandAndCollapse
    this.element.classList.toggle('ccl-expandable', opens)
    this.header.apply({
      expanded: opens ? open : null,
      icon: opens ? (open ? 'minus_outlined' : 'plus_outlined') : null,
      iconScreenReaderText: open ? this.getCloseIconScreenReaderText() : this.getOpenIconScreenReaderText(),
    })
    if (this.showsContent && !this.body.itemList.length) this.body.updateItems(this.getContent())
    this.body.setHidden(!this.showsContent)
  }
}
