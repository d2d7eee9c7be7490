/** The fixed filters of the shop centre and the shop pages: places of delivery and breeds of scrap steel. */
export const SHOP: Readonly<Record<'factoryList' | 'categoryList', readonly string[]>> = {
  factoryList: [
    '石家庄市',
    '唐山市',
    '邯郸市',
    '保定市',
    '沧州市',
    '邢台市',
    '廊坊市',
    '承德市',
    '张家口市',
    '衡水市',
    '秦皇岛市',
  ],
  categoryList: [
    '重型折旧废钢',
    '中型折旧废钢',
    '小型折旧废钢',
    '轻薄料折旧废钢',
    '折旧废钢打包块',
    '折旧废钢破碎料',
    '涂镀折旧废钢',
  ],
}
