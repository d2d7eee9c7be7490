/**
 * The names of fields that the platform sends, but that no type of the app has. `inForm` collects them, so that
 * `saysTheSame` can leave them out.
 */
export const unknownFields = new Set<string>()
