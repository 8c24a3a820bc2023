import { imUserTag } from '#common/messaging/imUserTag.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { postToMessaging } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { SystemMessage } from './models.ts';

/** Fetches the platform's notices for the user, the newest first. */
export const fetchSystemMessagePage = ({ pageNum, pageSize }: PageParams, showError?: boolean) =>
  postToMessaging(
    '/message/get-system-message',
    {
      businessType: null,
      pageNum,
      pageSize,
      sourceUserId: null,
      userUid: imUserTag(),
      isFilterAccountMessage: false,
    },
    { data: pageOf(SystemMessage), showError },
  );
