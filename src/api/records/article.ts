/** A text of the platform: an agreement, a policy, news. */
export interface Article {
  title?: string
  /** `content` is HTML */
  articleContent?: { content?: string } | null
}
