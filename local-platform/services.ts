import type { Context, Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';
import { ApiError } from './ApiError.ts';
import type { Account } from './newAccount.ts';

/** What an endpoint is asked. */
interface Call<Caller> {
  /** Whose token came with the request. */
  account: Caller;
  /** The `:name` parts of the path. */
  params: Values;
  /** What follows the question mark. */
  query: Values;
  /** JSON or form, as the app sent it: nothing in it is checked yet. */
  body: Fields;
  /** At which address the platform was reached: "http://127.0.0.1:8080". */
  origin: string;
}

type Values = Readonly<Record<string, string | undefined>>;
export type Fields = Readonly<Record<string, unknown>>;

/** Declares one endpoint. What `handle` returns becomes `data`; it throws a Refusal to say no. */
type Declare<Caller> = (
  path: string,
  /** The `code` of success, as text or number like the real service's: where the app asks for a number, no text will do. */
  success: string | number,
  handle: (call: Call<Caller>) => unknown,
) => void;

/**
 * The freight platform's services, named like their addresses under /platform:
 *
 *     mall.get('/site/api/sites/:siteId', '0', ({ params }) => …);
 *     api.withoutLogin.post('/v1/sms/checkCode', 0, ({ body }) => …);
 *
 * Of two paths that fit the same address, the one declared first answers.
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
    // Neither the messaging service nor the map's is told who asks.
    im: endpoints(app, '/platform/im', anyone),
    map: endpoints(app, '/platform/map', anyone),
  };
}

function endpoints<Caller>(app: Hono, address: string, identify: (token: string) => Caller) {
  const declare =
    (method: string): Declare<Caller> =>
    (path, success, handle) => {
      app.on(method, address + path, async (c) => {
        const account = identify(c.req.header('authorization')?.replace('Bearer ', '') ?? '');
        const json = (content: string) => c.body(content, 200, { 'Content-Type': 'application/json' });
        try {
          const body = await readBody(c);
          const { origin } = new URL(c.req.url);
          const call = { account, params: given(c.req.param()), query: given(c.req.query()), body, origin };
          return json(envelope(success, '操作成功', await handle(call)));
        } catch (error) {
          if (!(error instanceof ApiError)) throw error;
          const code = error.code ?? (typeof success === 'string' ? '1' : 1);
          return json(envelope(code, error.message, error.data));
        }
      });
    };
  return { get: declare('GET'), post: declare('POST'), put: declare('PUT'), delete: declare('DELETE') };
}

/** The app writes a missing value into an address as the text "null", an empty one as nothing. */
function given(values: Record<string, string>): Values {
  return Object.fromEntries(Object.entries(values).filter(([, value]) => value !== '' && value !== 'null'));
}

async function readBody({ req }: Context): Promise<Fields> {
  const type = req.header('content-type') ?? '';
  try {
    if (type.startsWith('multipart/')) return Object.fromEntries(await req.formData());
    const text = await req.text();
    if (type.includes('form')) return Object.fromEntries(new URLSearchParams(text));
    return fields(JSON.parse(text || '{}'));
  } catch {
    throw new ApiError('请求内容无法识别');
  }
}

/** An object inside a request body; empty when the caller sent something else. */
export function fields(value: unknown): Fields {
  return typeof value === 'object' && value ? (value as Fields) : {};
}

/** Some answers hold 19-digit ids as numbers: written from a BigInt, no digit is lost. */
function envelope(code: string | number, message: string, data: unknown = null): string {
  const mark = crypto.randomUUID();
  return JSON.stringify({ code, data, message, msg: message }, (_, value) =>
    typeof value === 'bigint' ? `${mark}${value}` : value,
  ).replace(new RegExp(`"${mark}(\\d+)"`, 'g'), '$1');
}
