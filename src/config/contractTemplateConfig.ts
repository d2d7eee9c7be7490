/** The platform's contract template types. */
export const CONTRACT_TEMPLATE_TYPE_ENUM = {
  purchaseContractTemplate: 1,
  saleContractTemplate: 2,
  ladingTemplate: 3,
  purchaseSettleTemplate: 5,
  saleSettleTemplate: 6,
  outStockTemplate: 11,
  billwayContractTemplate: 20,
  auctionContractTemplate: 23,
  /** the agreement to reverse invoicing */
  invoiceTemplate: 30,
} as const
