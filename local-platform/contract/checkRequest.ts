import { HTTPException } from 'hono/http-exception';
import { type core, literal, object, record, strictObject, string, ZodType } from 'zod';
import type { Endpoint } from './Endpoint.ts';
import { noValue, text } from './shapes.ts';

/** The parts of a request that the contract describes. */
interface Request {
  /** The values of the `:name` parts of the path. */
  path: Record<string, string>;
  query: Record<string, string>;
  headers: Record<string, string>;
  /** Null if the request has no body. */
  body: unknown;
}

const contentTypes = {
  json: 'application/json',
  form: 'application/x-www-form-urlencoded',
  multipart: 'multipart/form-data',
};

const common = { currency: literal('CNY'), lang: literal('en') };
const headersOf = {
  app: {
    ...common,
    'x-client-version': text,
    authorization: string()
      .regex(/^Bearer [\w.-]+$/)
      .optional(),
  },
  // This client has no token, but always sends the header.
  messaging: { ...common, authorization: literal('Bearer null') },
  // Sent before the app knows its version and the user.
  updater: common,
};

function schemaOf({ query = {}, body = noValue, type, client }: Endpoint) {
  return strictObject({
    path: record(string(), text),
    query: query instanceof ZodType ? query : strictObject(query),
    headers: object({
      ...headersOf[client ?? 'app'],
      'content-type': string().startsWith(contentTypes[type ?? 'json']),
    }),
    body: body instanceof ZodType ? body : strictObject(body),
  });
}

/** Thrown if a request of the app doesn't match the contract. */
export class BrokenContract extends HTTPException {}

/** Throws `BrokenContract` if the request differs from the endpoint's description. */
export function checkRequest(name: string, endpoint: Endpoint, request: Request): void {
  const { error } = schemaOf(endpoint).safeParse(request, { reportInput: true });
  if (!error) return;
  const faults = flatten(error.issues).map(({ path, message, input }) => {
    const value = input === undefined ? '' : `: ${JSON.stringify(input).slice(0, 100)}`;
    return `${path.join('.')}: ${message}${value}`;
  });
  throw new BrokenContract(400, { message: `${name} breaks the contract.\n${faults.join('\n')}` });
}

/** If a request can have several forms, only the errors of the most similar one are useful. */
const flatten = (issues: readonly core.$ZodIssue[]): core.$ZodIssue[] =>
  issues.flatMap((issue) => {
    if (issue.code !== 'invalid_union') return issue;
    const [closest = [issue]] = issue.errors
      .map((errors) => flatten(errors).map((error) => ({ ...error, path: [...issue.path, ...error.path] })))
      .sort((one, other) => one.length - other.length);
    return closest;
  });
