/*
 * Answers a recognition request with a fixed record chosen by `ocrType`, and checks only that some
 * `fileId` came with it.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { fields } from '../services.ts';

/** Text recognition for documents. The result doesn't depend on the picture. */
export function recognition({ api }: Platform) {
  api.post('/verify/ocr', ({ body }) => {
    const { fileId, ocrType } = fields(body.data);
    // The keys of the map are strings, so a numeric 1 is refused while "1" finds a record.
    const document = typeof ocrType === 'string' && documents.get(ocrType);
    if (!fileId || !document) throw new ApiError('未识别到证件信息');
    return document;
  });
}

/**
 * The handler reads this map only when a request arrives, so it may stand below the function that
 * uses it.
 */
const documents = new Map<string, object>([
  [
    '1',
    {
      idCard: '61010219880808123X',
      nation: '汉',
      sex: '男',
      address: '陕西省西安市碑林区友谊东路 12 号',
      name: '张建国',
    },
  ],
  ['2', { validStartDate: '2018-06-12', validEndDate: '2038-06-12', authority: '西安市公安局碑林分局' }],
  [
    '12',
    {
      certNo: '91610100MA6TXU4K2P',
      capital: '500万元人民币',
      legalRepName: '张建国',
      address: '陕西省西安市未央区北三环 88 号',
      registerDate: '2016-03-18',
      name: '西安顺达汽车服务有限公司',
      validTermBegin: '2016-03-18',
      validTermEnd: '2046-03-17',
      type: '有限责任公司',
    },
  ],
]);
