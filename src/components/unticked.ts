/** A warning for the question before sending: names the lines that the user has changed, but not ticked. */
export function untickedNotice<Line extends { isChecked: unknown }>(
  lines: readonly Line[],
  isEdited: (line: Line, index: number) => boolean,
): string {
  const names = lines.flatMap((line, index) => (!line.isChecked && isEdited(line, index) ? `物资${index + 1}` : []))
  return names.length ? `${names.join('、')}已修改但未勾选，不会提交。` : ''
}
