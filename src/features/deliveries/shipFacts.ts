import type { DeliveryVehicle } from '@/api/records/delivery'
import { type Fact, fact, wide } from '@/components/records'
import { vehicleColours } from '@/config/appConfig'
import { getLabelName } from '@/util/utils'
import { colourCode } from './vehicles'

/** Facts about a vehicle and its driver for the seller, whose yard checks both. */
export const driverFacts = ({ vehicleNo, vehicleColour, driver, phone, idCard }: DeliveryVehicle): Fact[] => [
  fact('车牌号：', vehicleNo),
  fact('车牌颜色：', getLabelName(colourCode(vehicleColour), vehicleColours)),
  fact('司机姓名：', driver),
  fact('联系方式：', phone),
  wide('司机身份证号：', idCard),
]
