/*
 * Lays out icons and pictures with their names below them, so that one can be looked up by eye.
 * Icons come from the keys of a JSON file, pictures from a list kept by hand. Both are mapped to
 * figures in an html template.
 */
import { Hairline } from '#ccl/component/misc/hairline'
import { Icon } from '#ccl/component/misc/icon'
import { getIconWithClass, type IconColour, type IconName } from '#ccl/icons'
import { createTag } from '#ccl/images'
import names from '#resources/icons.json'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { html } from '#screen/markup'
import type { Section } from './section'

const colours: IconColour[] = ['red-1', 'orange-1', 'positive-positive', 'blue-2', 'grey-4', 'black']
/**
 * Names are split at single blanks later on, so a doubled blank would yield an empty name and a
 * figure without a picture.
 */
const cards = 'dulmere sarnhold ambrith corvane tovrane quenbry pellisk creditcard genericcard goldcreditcard'
const pictures = `${cards} membercreditcard savingscard savings_isas personal_loan account_mortgage card_reader fscs settings`

/**
 * A new icon in the JSON file shows up by itself. Object.keys returns plain strings, hence the
 * cast to IconName.
 */
export const icons: Section = {
  title: 'Icons and pictures',
  examples: {
    'all icons': () =>
      Component.create({
        cls: 'look-grid',
        html: html`${Object.keys(names).map(
          (name) => html`<figure>${getIconWithClass(name as IconName)}<figcaption>${name}</figcaption></figure>`,
        )}`,
      }),
    colours: () =>
      Container.create({
        layout: 'horizontal',
        items: colours.map((colour) => Icon.create({ icon: 'large_icon_info', iconCls: 'ccl-icon-60', colour })),
      }),
    pictures: () =>
      Component.create({
        cls: 'look-grid look-pictures',
        html: html`${pictures
          .split(' ')
          .map(
            (name) =>
              html`<figure>${createTag(name, { width: '96px', height: '64px' })}<figcaption>${name}</figcaption></figure>`,
          )}`,
      }),
    hairline: () => Hairline.create(),
  },
}
