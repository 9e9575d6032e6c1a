/*
 * Builds the tree of what is on view once, as the module loads: card stack and lightbox in a slide
 * container, with the form mask beside it.
 */
import { LightboxContainer } from '#ccl/component/layout/lightbox-container'
import { formMask } from '#ccl/globals'
import { CardStack } from '#screen/card-stack'
import { Container } from '#screen/container'
import { SlideContainer } from './slide-container'
import { createSlideMenu } from './slide-menu'
import { titlebarHandlers } from './titlebar-handlers'
import './root-view.css'

/**
 * The same two instances go into the tree and into `stage`.
 */
const main = CardStack.create()
const lightbox = LightboxContainer.create()
export const slideContainer = SlideContainer.create({ menu: createSlideMenu, items: [main, lightbox] })

/** Where screens stand. */
export const stage = { main, sub: lightbox.cards, subWrapper: lightbox }

/** Everything that members see. */
export const rootView = Container.create({
  cls: 'root-view',
  items: [slideContainer, formMask],
})
rootView.viewController = titlebarHandlers
