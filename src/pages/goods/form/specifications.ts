import type { SkuArgument } from '../shop/models.ts';
import type { GoodsSpecification, SpecificationArgument } from './models.ts';

/** Goods have one value for each specification. They are matched by name. */
const isOf =
  ({ specificationName }: GoodsSpecification) =>
  ({ skuArgsName }: SkuArgument) =>
    skuArgsName === specificationName;

/** Returns the selected value of a specification, and the catalogue's entry for it. */
export function chosenOf(specification: GoodsSpecification, skuData: readonly SkuArgument[]) {
  const value = skuData.find(isOf(specification));
  const argument = specification.specificationArgRspDTOList.find(({ id }) => id === value?.skuArgsId);
  return { text: value?.skuArgsValue ?? '', argument };
}

/**
 * Returns the values of the goods after this one was selected. `typed` is the text for a value that the
 * catalogue leaves open.
 */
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

/** Returns a specification for which the user still has to type a value. */
export const findUnfilledSpecification = (
  specifications: readonly GoodsSpecification[],
  skuData: readonly SkuArgument[],
) =>
  specifications.find((specification) => {
    const { argument, text } = chosenOf(specification, skuData);
    return argument?.otherFlag && !text.trim();
  });

/** Returns the values as the catalogue expects them. For a typed value, this is the entry that allows typing. */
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
