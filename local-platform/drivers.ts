/** Drivers and other people who order at the sites and chat with them. */
export interface Driver {
  id: string;
  /** Id in the messaging service. */
  userId: string;
  userName: string;
  userPhone: string;
  /** 1 = vehicle owner, 2 = fleet captain, 3 = cargo owner. */
  businessType: 1 | 2 | 3;
  /** Number of waybills that a vehicle owner has accepted. */
  waybillCount: number;
  trucks: readonly Truck[];
}

interface Truck {
  truckNumber: string;
  /** 1 = oil, 2 = gas, 3 = methanol, 4 = electricity. */
  powerState: 1 | 2 | 3 | 4;
}

type Row = readonly [name: string, role: 1 | 2 | 3, waybills: number, ...trucks: string[]];

/** The number after each plate is its `powerState`. */
const rows: readonly Row[] = [
  ['赵师傅', 1, 36, '陕A8K326 1'],
  ['马永强', 1, 12, '陕AD07715 4', '陕A2F903 1'],
  ['杨秀兰', 1, 0, '陕K39B62 2'],
  ['高海峰', 2, 0, '晋M58H07 2', '晋M61C28 2', '晋M7E443 1', '晋M90K15 1', '晋M33T86 3', '晋M12P09 1'],
  ['郭建军', 1, 87, '豫C71F95 1'],
  ['孙鹏飞', 2, 0, '陕E2G118 1', '陕E6H207 2'],
  ['何志远', 1, 5, '甘L46D30 1'],
  ['吴丽华', 3, 0, '陕A1X88Y 1'],
  ['欧阳明志', 3, 0],
  ['陕北通达物流有限公司榆林分公司车队', 2, 0, '陕K70A11 2', '陕K70A12 2', '陕K70A13 2'],
  ['田勇', 1, 21, '陕B5C731 1'],
  ['贺文斌', 1, 3, '陕J83L20 2'],
  ['牛志刚', 1, 64, '宁A9N405 1'],
  ['白雪梅', 3, 0, '陕V4R612 4'],
  ['康建平', 1, 18, '陕D27E50 1'],
  ['史学军', 2, 0, '鲁H8U339 1', '鲁H5U128 1'],
  ['雷小龙', 1, 9, '陕C60W74 2'],
  ['任红霞', 1, 2, '陕F1Q586 1'],
  ['薛宝山', 1, 41, '晋J75Z02 2'],
  ['郝俊峰', 1, 7, '蒙K3S917 2'],
  ['冯国强', 2, 0, '陕A6M255 1', '陕A6M257 1'],
  ['段晓东', 1, 15, '豫M48V61 1'],
  ['姚志勇', 3, 0, '陕G9J804 1'],
];

export const drivers: readonly Driver[] = rows.map(
  ([userName, businessType, waybillCount, ...trucks], index) => {
    const id = String(1100000000000000001n + BigInt(index));
    return {
      id,
      userId: `dev_${id}_driver`,
      userName,
      // Uses the number range of the demo accounts, because a tap in the app dials this number.
      userPhone: String(13800000101 + index),
      businessType,
      waybillCount,
      trucks: trucks.map((truck) => {
        const [truckNumber = '', powerState] = truck.split(' ');
        return { truckNumber, powerState: Number(powerState) as Truck['powerState'] };
      }),
    };
  },
);

/** The people who place orders. The others only chat. */
const customers = drivers.slice(0, 8);

/** Returns the driver and the truck for an order. Gas trucks buy gas, diesel trucks everything else. */
export function customerFor(categoryCode: string, number: number) {
  const power = categoryCode === 'LNG' ? 2 : 1;
  const truckOf = ({ trucks }: Driver) =>
    trucks.find(({ powerState }) => powerState === power)?.truckNumber ?? '';
  const fitting = customers.filter(truckOf);
  const driver = fitting[number % fitting.length] as Driver;
  return { ...driver, truckNumber: truckOf(driver) };
}
