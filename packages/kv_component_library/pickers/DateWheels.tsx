import {
  addDays,
  clampDate,
  type DateUnit,
  dateColumns,
  dateOfParts,
  dateParts,
  dateUnits,
} from './dateColumns.ts';
import { type WheelLook, WheelPicker } from './WheelPicker.tsx';

interface DateWheelsProps extends WheelLook {
  /** One wheel for each unit. Units without a wheel keep their value. */
  units: readonly DateUnit[];
  value: Date;
  onChange: (date: Date) => void;
  /** By default three years ago. */
  min?: Date;
  /** By default now. */
  max?: Date;
}

/** Wheels for a day, a month or a time. They contain only valid values between `min` and `max`. */
export function DateWheels(props: DateWheelsProps) {
  const { units, value, onChange, max = new Date(), min = addDays(new Date(), -1095), ...look } = props;
  const bounds = { min, max };
  const date = clampDate(value, bounds);
  const parts = dateParts(date);
  const columns = dateColumns(date, bounds);
  const wheels = units.map((unit) => {
    const column = dateUnits.indexOf(unit);
    const numbers = columns[column] ?? [];
    return { unit, column, numbers, index: numbers.indexOf(parts[column] ?? 0) };
  });

  const turn = (indexes: number[]) => {
    const turned = [...parts];
    wheels.forEach(({ column, numbers }, i) => {
      turned[column] = numbers[indexes[i] ?? 0] ?? 0;
    });
    onChange(dateOfParts(turned, bounds));
  };
  return (
    <WheelPicker
      labels={units}
      columns={wheels.map(({ unit, numbers }) => numbers.map((number) => number + unit))}
      value={wheels.map(({ index }) => index)}
      onChange={turn}
      {...look}
    />
  );
}
