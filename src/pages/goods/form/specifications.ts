import type { SkuArgument } from '../shop/models.ts';
import type { GoodsSpecification, SpecificationArgument } from './models.ts';

/** Goods have one value of each specification, found by its name. */
const isOf =
  ({ specificationName }: GoodsSpecification) =>
  ({ skuArgsName }: SkuArgument) =>
    skuArgsName === specificationName;

/** What is chosen of a specification: the value, and the catalogue's entry for it. */
export function chosenOf(specification: GoodsSpecification, skuData: readonly SkuArgument[]) {
  const value = skuData.find(isOf(specification));
  const argument = specification.specificationArgRspDTOList.find(({ id }) => id === value?.skuArgsId);
  return { text: value?.skuArgsValue ?? '', argument };
}

/** The values of the goods once this one is chosen, or typed where the catalogue leaves it open. */
export function withValue(
  skuData: readonly SkuArgument[],
  specification: GoodsSpecification,
  argument: SpecificationArgument,
  typed = '',
): SkuArgument[] {
  const value = {
    skuArgsId: argument.id,
    skuArgsName: specification.specificationName,
    skuArgsValue: argument.otherFlag ? typed : argument.arguments,
    specificationId: argument.specificationId,
  };
  const isOwn = isOf(specification);
  return skuData.some(isOwn) ? skuData.map((one) => (isOwn(one) ? value : one)) : [...skuData, value];
}

/** The specification whose value is still to be typed. */
export const findUnfilledSpecification = (
  specifications: readonly GoodsSpecification[],
  skuData: readonly SkuArgument[],
) =>
  specifications.find((specification) => {
    const { argument, text } = chosenOf(specification, skuData);
    return argument?.otherFlag && !text.trim();
  });

/** The catalogue knows its own values only: for a typed one it is asked about the entry that lets one type. */
export const catalogueRequest = (
  specifications: readonly GoodsSpecification[],
  skuData: readonly SkuArgument[],
) =>
  specifications.flatMap((specification) => {
    const { argument } = chosenOf(specification, skuData);
    return argument
      ? {
          skuArgsId: argument.id,
          skuArgsName: specification.specificationName,
          skuArgsValue: argument.arguments,
        }
      : [];
  });
export type CatalogueRequest = ReturnType<typeof catalogueRequest>;
