import { expect, test } from 'vitest';
import { WithdrawCommissionConfig } from './models.ts';
import { withdrawalFee } from './withdrawalFee.ts';

interface Case {
  amount: number;
  withdrawable?: number;
  rate?: number;
  free?: number;
  isCharged?: unknown;
}

test.each<[string, Case, [total: number, payable: number, arrival: number]]>([
  ['the free amount saves its share', { amount: 300, free: 100 }, [1.8, 1.2, 300]],
  [
    'the wallet holds just enough for the fee',
    { amount: 300, free: 100, withdrawable: 301.2 },
    [1.8, 1.2, 300],
  ],
  [
    'the amount pays what the wallet lacks',
    { amount: 300, free: 100, withdrawable: 300.5 },
    [1.8, 1.2, 298.8],
  ],
  ['everything is withdrawn', { amount: 1000 }, [6, 6, 994]],
  ['within the free amount', { amount: 50, free: 100 }, [0, 0, 50]],
  ['the free amount to the last fen', { amount: 100, free: 100 }, [0, 0, 100]],
  ['a fen more than the free amount', { amount: 100.01, free: 100 }, [0.6, 0.1, 100.01]],
  ['the smallest fee', { amount: 10 }, [0.1, 0.1, 10]],
  ['the smallest fee out of the amount', { amount: 10, withdrawable: 10 }, [0.1, 0.1, 9.9]],
  ['the free amount leaves less than the smallest fee', { amount: 110, free: 100 }, [0.66, 0.1, 110]],
  ['a rate of 0 costs the smallest fee', { amount: 500, rate: 0 }, [0.1, 0.1, 500]],
  ['half a fen is rounded up', { amount: 137.5 }, [0.83, 0.83, 137.5]],
  [
    'both halves are rounded up, 0.01 more than the amount',
    { amount: 137.5, withdrawable: 137.5 },
    [0.83, 0.83, 136.68],
  ],
  ['a rate with decimals', { amount: 1000, rate: 0.38 }, [0.38, 0.38, 999.62]],
  ['binary numbers would lose a fen', { amount: 67.5, rate: 14 }, [0.95, 0.95, 67.5]],
  ['less than a yuan', { amount: 0.99 }, [0, 0, 0.99]],
  ['nearly nothing in the wallet', { amount: 0.1, withdrawable: 0.1 }, [0, 0, 0.1]],
  ['an unreadable rate', { amount: 300, rate: Number.NaN }, [Number.NaN, Number.NaN, Number.NaN]],
  ['no fees', { amount: 1000, isCharged: false }, [0, 0, 1000]],
  ['the response omits fees', { amount: 1000, isCharged: null }, [0, 0, 1000]],
  ['an unreadable fee setting', { amount: 1000, isCharged: '?' }, [Number.NaN, Number.NaN, Number.NaN]],
])(
  'calculates the fee: %s',
  (_, { amount, withdrawable = 1000, rate = 6, free = 0, isCharged = true }, [total, payable, arrival]) => {
    const terms = WithdrawCommissionConfig.read({
      withdrawCommissionEnable: isCharged,
      withdrawCommissionRate: rate,
      withdrawFreeAmount: free,
    });
    expect(withdrawalFee(amount, withdrawable, terms)).toEqual({ total, payable, arrival });
  },
);
