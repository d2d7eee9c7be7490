/**
 * Types a virtual module; a top-level import here would turn the declaration into an augmentation.
 */
declare module 'virtual:answer-forms' {
  const forms: import('./inForm').Forms
  export default forms
}
