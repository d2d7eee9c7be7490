/*
 * Types the commands for articles and settings; those listed in `Untyped` can be called, but their
 * data and answers stay `unknown`.
 */
import type { Untyped } from '../commandModule'
import type { Article } from '../records/article'

/** News articles and the platform's own settings. */
export interface BasicDataCommands extends Untyped<
  | 'get_global_point_config'
  | 'get_psOrSale_create_order_config'
  | 'sale_over_booking_global_config'
  | 'is_modify_average_weight'
  | 'query_dynamic_column_by_name'
> {
  query_article_detail: { data: { id: number | null }; answer: Article | null }
}
