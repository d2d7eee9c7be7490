import { shallowReactive } from 'vue'

/**
 * Opens a sheet to add a record to a list, or to change one of it. `openings` counts the openings: as its key, it gives
 * the sheet a new form each time.
 *
 *     const sheet = useRecordSheet<CompanyContact>()
 *     sheet.open(contact)
 *
 *     <ContactSheet v-if="sheet.openings" :key="sheet.openings" v-model:show="sheet.shown" :contact="sheet.record" />
 */
export function useRecordSheet<Row>() {
  const sheet = shallowReactive({
    openings: 0,
    shown: false,
    record: undefined as Row | undefined,
    open(record?: Row): void {
      Object.assign(sheet, { openings: sheet.openings + 1, shown: true, record })
    },
  })
  return sheet
}
