import { Hono } from 'hono'
import { page } from './promotions.ts'
import { openStep } from './world/signing.ts'

/** Replaces the outside signing service. Opening one of its pages already completes that step. */
export const signingService = new Hono().get('/:step', context => {
  const step = openStep(context.req.param('step'))
  return step ? context.html(page(step.title, step.take())) : context.notFound()
})
