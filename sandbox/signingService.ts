import { Hono } from 'hono'
import { page } from './promotions.ts'
import { openStep } from './world/signing.ts'

/** Stands in for the outside signing service: whoever opens a page there has done what it is for. */
export const signingService = new Hono().get('/:step', context => {
  const step = openStep(context.req.param('step'))
  return step ? context.html(page(step.title, step.take())) : context.notFound()
})
