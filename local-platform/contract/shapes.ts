import { loadEnv } from 'vite';
import { literal, null as nothing, number, strictObject, string, union, type ZodRawShape } from 'zod';

/** Not empty. Code that forgot to check for a missing value would send "null" or "undefined". */
export const text = string()
  .min(1)
  .refine((value) => !['null', 'undefined', 'NaN'].includes(value), 'must not be a missing value');

/** Up to 20 digits. Ids are always texts, because a number can't hold that many digits. */
export const id = string().regex(/^\d{1,20}$/, 'must be an id');
/** An id of the user service, which may also contain letters. */
export const accountId = string().regex(/^(?!null$)[\w-]+$/, 'must be an account id');
export const phone = string().regex(/^1\d{10}$/, 'must be a phone number');

export const date = string().regex(/^\d{4}-\d\d-\d\d$/, 'must be a date as in "2024-05-07"');
export const time = string().regex(
  /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/,
  'must be a time as in "2024-05-07 08:00:00"',
);

/** A whole number as a text. */
export const digits = string().regex(/^\d+$/, 'must consist of digits');
/** Yuan or litres as the user has typed them, such as "7.5", "7." or "". */
export const typedAmount = string().regex(/^\d*\.?\d*$/, 'must be an amount as in "7.5"');

export const emptyText = literal('');
export const noValue = nothing();

/** In degrees (GCJ-02). */
export const position = { lat: number(), lon: number() };
/** In metres. */
export const radius = number().min(1000);

const count = number().int().min(1);
/** Selects a page of a list. The first one has the number 1. */
export const page = { pageNum: count, pageSize: count };

/** A request that has two forms. */
export const either = <One extends ZodRawShape, Other extends ZodRawShape>(one: One, other: Other) =>
  union([strictObject(one), strictObject(other)]);

const env = loadEnv('', process.cwd(), 'APP_');
/** The ids with which the app introduces itself to the services. .env has their values. */
export const businessAppId = literal(env.APP_BUSINESS_APP_ID);
export const userAppId = literal(env.APP_USER_APP_ID);
export const scenesId = literal(env.APP_SCENES_ID);
export const bizRoleId = literal(env.APP_BIZ_ROLE_ID);
export const tenantId = literal(Number(env.APP_TENANT_ID));
export const scope = literal(Number(env.APP_SCOPE));
