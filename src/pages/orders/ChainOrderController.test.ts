import { expect, test, vi } from 'vitest';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { ChainOrderController } from './ChainOrderController.ts';
import { OrderListItem } from './models.ts';

const { queryOrderPage } = vi.hoisted(() => ({
  queryOrderPage: vi.fn(async ({ status }: { status: string[] }) => {
    const list = [stored].filter(({ state }) => status.includes(state ?? ''));
    return { ok: true, data: { list, received: list.length, total: list.length } };
  }),
}));
const completed = OrderListItem.read({ id: '1', state: 'paid' });
let stored = completed;
vi.mock('./api.ts', () => ({
  countOrders: async () => null,
  fetchOrderDetail: async () => ({ ok: true, data: stored }),
  queryOrderPage,
}));

test('lists an order that was refunded from the search', async () => {
  const orders = new ChainOrderController(new Lifetime() as never);
  orders.filterBy({ status: ['refund'] });
  await vi.waitFor(() => expect(orders.list.state).toBe('end'));
  const search = {
    push: async () => {
      stored = { ...completed, state: 'refund' };
    },
  };
  await orders.openOrder(completed, search as never);
  await vi.waitFor(() => expect(orders.list.items).toEqual([stored]));
});

test("doesn't reload the list for an order that is further down", () => {
  const orders = new ChainOrderController(new Lifetime() as never);
  queryOrderPage.mockClear();
  orders.showChanged({ ...completed, state: 'refund' });
  expect(queryOrderPage).not.toHaveBeenCalled();
});
