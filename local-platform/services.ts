import type { Context, Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';
import { ApiError } from './ApiError.ts';
import { checkRequest } from './contract/checkRequest.ts';
import { contract } from './contract/contract.ts';
import type { Account } from './newAccount.ts';

/** A request as an endpoint receives it. */
interface Call<Caller> {
  /** The account to which the request's token belongs. */
  account: Caller;
  /** The values of the `:name` parts of the path. */
  params: Values;
  /** The query parameters. */
  query: Values;
  /** The JSON or form data. Requests of the app follow the contract, those of tests may not. */
  body: Fields;
  /** The address at which the mock backend was reached, such as "http://127.0.0.1:8080". */
  origin: string;
}

type Values = Readonly<Record<string, string | undefined>>;
export type Fields = Readonly<Record<string, unknown>>;

/**
 * Implements an endpoint of the contract. The result of `handle` becomes `data` in the response. To return an
 * error, throw an `ApiError`.
 */
type Implement<Caller> = (path: string, handle: (call: Call<Caller>) => unknown) => void;

/**
 * The platform's services. Their names match their addresses under /platform:
 *
 *     mall.get('/site/api/sites/:siteId', ({ params }) => …);
 *     api.withoutLogin.post('/v1/sms/checkCode', ({ body }) => …);
 *
 * If two endpoints match a URL, the one declared first is used.
 */
export function services(app: Hono, sessions: ReadonlyMap<string, Account>) {
  const anyone = () => undefined;
  const signedIn = (token: string) => {
    const account = sessions.get(token);
    if (!account) throw new HTTPException(403, { message: 'The login is unknown or has expired.' });
    return account;
  };
  const service = (address: string) => ({
    ...endpoints(app, address, signedIn),
    withoutLogin: endpoints(app, address, anyone),
  });
  return {
    freight: service('/platform/freight'),
    api: service('/platform/api'),
    integration: service('/platform/integration'),
    user: service('/platform/user/user-center'),
    config: service('/platform/config'),
    bff: service('/platform/bff'),
    data: service('/platform/data'),
    settlement: service('/platform/settlement'),
    mall: service('/platform/mall'),
    // These services don't receive the user's token.
    im: endpoints(app, '/platform/im', anyone),
    map: endpoints(app, '/platform/map', anyone),
  };
}

function endpoints<Caller>(app: Hono, address: string, identify: (token: string) => Caller) {
  const implement =
    (method: string): Implement<Caller> =>
    (path, handle) => {
      // Without the pattern of a parameter, as in ":id{\\d+}".
      const name = `${method} ${address}${path}`.replace('/platform', '').replace(/\{.*?\}/g, '');
      const endpoint = contract[name];
      if (!endpoint) throw new Error(`Describe "${name}" in local-platform/contract/, too.`);
      const { success = '0' } = endpoint;

      app.on(method, address + path, async (c) => {
        const account = identify(c.req.header('authorization')?.replace('Bearer ', '') ?? '');
        const json = (content: string) => c.body(content, 200, { 'Content-Type': 'application/json' });
        const [params, query] = [c.req.param(), c.req.query()];
        try {
          const body = await readBody(c);
          if (c.req.header('device') === 'app') {
            checkRequest(name, endpoint, { path: params, query, headers: c.req.header(), body });
          }
          const { origin } = new URL(c.req.url);
          const call = { account, params: given(params), query: given(query), body: fields(body), origin };
          return json(envelope(success, '操作成功', await handle(call)));
        } catch (error) {
          if (!(error instanceof ApiError)) throw error;
          const code = error.code ?? (typeof success === 'string' ? '1' : 1);
          return json(envelope(code, error.message, error.data));
        }
      });
    };
  const [get, post, put] = [implement('GET'), implement('POST'), implement('PUT')];
  return { get, post, put, delete: implement('DELETE') };
}

/** Removes missing values. The app writes them into URLs as "null" or as an empty text. */
function given(values: Record<string, string>): Values {
  return Object.fromEntries(Object.entries(values).filter(([, value]) => value !== '' && value !== 'null'));
}

/** Returns null if the request has no body. */
async function readBody({ req }: Context): Promise<unknown> {
  const type = req.header('content-type') ?? '';
  try {
    if (type.startsWith('multipart/')) return Object.fromEntries(await req.formData());
    const text = await req.text();
    if (!text) return null;
    return type.includes('form') ? Object.fromEntries(new URLSearchParams(text)) : JSON.parse(text);
  } catch {
    throw new ApiError('请求内容无法识别');
  }
}

/** Returns an object inside a request body, or an empty one if the value isn't an object. */
export function fields(value: unknown): Fields {
  return typeof value === 'object' && value ? (value as Fields) : {};
}

/** Some responses contain 19-digit ids as numbers. A BigInt is written as a number without losing digits. */
function envelope(code: string | number, message: string, data: unknown = null): string {
  const mark = crypto.randomUUID();
  return JSON.stringify({ code, data, message, msg: message }, (_, value) =>
    typeof value === 'bigint' ? `${mark}${value}` : value,
  ).replace(new RegExp(`"${mark}(\\d+)"`, 'g'), '$1');
}
