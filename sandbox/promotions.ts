/*
 * Serves a picture, a main page and a page of rules for each record in `promotions`, found by the
 * name in the address. `picture` draws the banner from the record's title, line and two colours,
 * while `page` wraps a title and some content in plain HTML.
 */
import { Hono } from 'hono'
import { promotions } from './world/news.ts'

/**
 * Derived from the records, so it follows when their fields change.
 */
type Promotion = (typeof promotions)[number]

/** The ends of a bundle of bars. */
const bars = [0, 1, 2, 3]
  .flatMap(row =>
    [0, 1, 2, 3, 4, 5, 6].map(bar => `<circle cx="${660 + bar * 38 + (row % 2) * 19}" cy="${190 + row * 34}" r="17"/>`),
  )
  .join('')

const picture = ({ title, line, colours: [dark, light] }: Promotion): string => `
  <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 930 372" font-family="sans-serif" fill="#fff">
    <linearGradient id="ground"><stop stop-color="${dark}"/><stop offset="1" stop-color="${light}"/></linearGradient>
    <path fill="url(#ground)" d="M0 0h930v372H0z"/>
    <g fill="#fff" opacity=".16"><path d="M600 372 760 0h60L660 372z"/>${bars}</g>
    <text x="56" y="170" font-size="68" font-weight="700">${title}</text>
    <text x="58" y="236" font-size="32" opacity=".9">${line}</text>
  </svg>`

/** A plain page outside the app. */
export const page = (title: string, content: string): string => `<!doctype html>
  <html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
  <body style="margin:24px;font:16px/1.7 sans-serif"><h1 style="font-size:24px">${title}</h1>${content}</body></html>`

/** Stands in for the outside pages that the home tab's pictures lead to. */
export const outsidePages = new Hono().get('/:name/:part', context => {
  const { name, part } = context.req.param()
  const promotion = promotions.find(each => each.name === name)
  if (!promotion) return context.notFound()
  if (part === 'picture.svg') return context.body(picture(promotion), 200, { 'content-type': 'image/svg+xml' })
  // A part other than `picture.svg` or `rules` gets the main page. Its link is relative, so it
  // leads from `/name/anything` to `/name/rules`.
  return context.html(
    part === 'rules'
      ? page('活动规则', `<p>${promotion.rules}</p>`)
      : page(promotion.title, `<p>${promotion.text}</p><p><a href="rules">查看活动规则</a></p>`),
  )
})
