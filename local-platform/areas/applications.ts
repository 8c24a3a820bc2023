/*
 * Takes applications for a site from the first empty form to the opened site. Reading a user's
 * application creates an empty one if needed, submitting fills it in and puts it under review, and
 * the control endpoint approves or rejects it. A rejected application can be submitted again. An
 * approved one leaves the list, and its data goes to the areas that create the site, its address
 * and its goods. An applicant has at most one application at a time, which is why the decision
 * needs only a phone number.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { pick } from '../pick.ts';
import documentPicture from '../pictures/document.svg?raw';
import { timestamp } from '../timestamp.ts';
import { accounts } from './accounts.ts';
import { addresses } from './addresses.ts';
import { catalogue } from './catalogue.ts';
import { files } from './files.ts';
import { notices } from './notices.ts';
import { siteGoods } from './siteGoods.ts';
import { type Category, sites } from './sites.ts';

type Application = ReturnType<typeof newApplication>;

/**
 * The cast is needed because the fields would otherwise have the type null and couldn't take a
 * picture later.
 */
const noPicture = null as string | null;

/** Empty fields of an application. */
// biome-ignore format: a list of keys, not one line each
const nothingEntered = {
  contactName: '', contactPhone: '', siteName: '', pictureFirst: noPicture, categoryIds: '', region: '',
  provinceName: '', cityName: '', district: '', address: '', workAddress: '', enterpriseName: '',
  enterpriseType: '', enterpriseCreditCode: '', enterpriseAmount: '', enterpriseBuildTime: '',
  enterpriseBusinessTimeBegin: '', enterpriseBusinessTimeEnd: '', enterpriseReferee: '', legalName: '',
  legalGender: '', legalNation: '', legalNum: '', legalAddress: '', legalAuthority: '', legalStartTime: '',
  legalEndTime: '', urlBusinessLicense: noPicture, urlIdCardFace: noPicture, urlIdCardBack: noPicture,
};

/**
 * `userId` holds the business account ID, not `accountId`; the searches below rely on that.
 */
function newApplication(applicant: Account) {
  const now = timestamp();
  return {
    id: newId(),
    /** "SUBMIT_APPLY" = not submitted yet, "ADDITIONAL_PROFILE" = under review, "REJECTED". */
    state: 'SUBMIT_APPLY',
    rejectReason: '',
    accountId: applicant.accountId,
    userId: applicant.bizAccountId,
    userName: applicant.name,
    userPhone: applicant.phone,
    ...nothingEntered,
    categoryList: [] as Category[],
    siteLat: null as number | null,
    siteLon: null as number | null,
    createBy: applicant.bizAccountId,
    createTime: now,
    updateBy: applicant.bizAccountId,
    updateTime: now,
    delFlag: false,
  };
}

// biome-ignore format: as above
const requiredTexts = [
  'contactName', 'contactPhone', 'siteName', 'pictureFirst', 'categoryIds', 'region', 'address', 'enterpriseName',
  'enterpriseCreditCode', 'legalName', 'legalNum', 'urlBusinessLicense', 'urlIdCardFace', 'urlIdCardBack',
] as const;

/** The platform's decision about an application. */
interface Review {
  /**
   * Identifies the applicant, and through them their application.
   */
  phone: string;
  approved: boolean;
  /** Reason for a rejection. */
  reason?: string;
}

/** Applications for a site. */
export function applications({ app, bff, mall, use }: Platform) {
  const { people, person } = use(accounts);
  const { siteOf, addSite, categories: energyTypes, pictureFirst } = use(sites);
  const { sell } = use(siteGoods);
  const { notify } = use(notices);
  const { addSiteItself } = use(addresses);
  // Takes the first energy type. The cast tells the compiler that the list isn't empty.
  const [diesel] = energyTypes as [Category];
  // Gives goods from the catalogue the shape of a site category. Fields that aren't replaced here
  // keep the values of `diesel`.
  const mallTypes = use(catalogue).categories.map((category) => ({
    ...diesel,
    ...pick(category, 'id', 'categoryCode', 'categoryName'),
    parentCategoryName: category.firstCategoryName,
    pid: category.firstCategoryId,
  }));

  // One picture stands in for the licence and both sides of the identity card.
  const document = use(files).addPicture(documentPicture);

  // Fills in what the demo applications share. They set their state, site name, address and
  // company after the spread, so that these replace the empty values.
  const submitted = (applicant: Account) => ({
    ...newApplication(applicant),
    contactName: applicant.name,
    contactPhone: applicant.phone,
    pictureFirst,
    categoryIds: diesel.id,
    categoryList: [diesel],
    region: '陕西省西安市灞桥区',
    provinceName: '陕西省',
    cityName: '西安市',
    district: '灞桥区',
    siteLat: 34.2734,
    siteLon: 109.0642,
    enterpriseType: '有限责任公司',
    enterpriseCreditCode: '91610111MA6W2HJN4T',
    enterpriseAmount: '500万元',
    enterpriseBuildTime: '2019-03-18',
    enterpriseBusinessTimeBegin: '2019-03-18',
    enterpriseBusinessTimeEnd: '2049-03-17',
    legalName: applicant.name,
    legalNum: '610111198504172316',
    urlBusinessLicense: document,
    urlIdCardFace: document,
    urlIdCardBack: document,
  });
  // One application waits for a decision and one is rejected, so both states can be seen from the
  // start.
  const all: Application[] = [
    {
      ...submitted(person('13800000004')),
      state: 'ADDITIONAL_PROFILE',
      siteName: '东城大道服务站',
      address: '东城大道201号',
      enterpriseName: '西安东城大道能源有限公司',
    },
    {
      ...submitted(person('13800000005')),
      state: 'REJECTED',
      rejectReason: '营业执照照片不清晰，请重新拍摄后提交。',
      siteName: '灞河路加油站',
      address: '灞河路35号',
      enterpriseName: '西安灞河路石化有限公司',
    },
  ];

  mall.get('/site/api/site-establish-applys/user/:bizAccountId', ({ params }) => {
    const applicant = people.find(({ bizAccountId }) => bizAccountId === params.bizAccountId);
    if (!applicant) throw new ApiError('账号不存在');
    // The site is looked up by the main account, while the application belongs to the applicant's
    // own account. Null means that no application is needed.
    if (siteOf(applicant.mainBizAccountId)) return null;
    const known = all.find(({ userId }) => userId === applicant.bizAccountId);
    if (known) return known;
    // Stored right away, because submitting needs the ID of an existing application. Reading again
    // returns the same one.
    const empty = newApplication(applicant);
    all.push(empty);
    return empty;
  });

  mall.put('/site/api/site-establish-applys/:id', ({ account, params, body }) => {
    // The application must belong to the caller; someone else's is reported as missing.
    const application = all.find(({ id, userId }) => id === params.id && userId === account.bizAccountId);
    if (!application) throw new ApiError('入驻申请不存在');
    if (application.state === 'ADDITIONAL_PROFILE') throw new ApiError('入驻申请正在审核中，请勿重复提交');
    // Copies only the keys of the empty form, so a request can't set `state` or `userId`. Missing
    // and null values become empty text, and numbers become text.
    const entered = Object.fromEntries(
      Object.keys(nothingEntered).map((key) => [key, String(body[key] ?? '')]),
    );
    // Reports one field at a time, the first in the order of `requiredTexts`. All the picture
    // fields are among them, so an empty text never replaces their null.
    const missing = requiredTexts.find((key) => !entered[key]);
    if (missing) throw new ApiError(`入驻申请信息不完整：${missing}`);
    const { siteLat, siteLon } = body;
    // Checked apart from the texts, because coordinates must stay numbers. 0 is accepted.
    if (typeof siteLat !== 'number' || typeof siteLon !== 'number') throw new ApiError('请选择站点位置');
    const ids = entered.categoryIds?.split(',') ?? [];
    const categoryList = [...energyTypes, ...mallTypes].filter(({ id }) => ids.includes(id));
    // An unknown or repeated ID makes the counts differ: "A,A" has two IDs but finds one category,
    // so it is refused.
    if (categoryList.length !== ids.length) throw new ApiError('供应品类不存在，请重新选择');
    // Nothing is written before all checks have passed, so a refused request leaves the
    // application as it was.
    Object.assign(application, entered, { siteLat, siteLon, categoryList });
    // Clears the reason of an earlier rejection, since the application is under review again.
    Object.assign(application, { state: 'ADDITIONAL_PROFILE', rejectReason: '', updateTime: timestamp() });
  });

  // Offers the same two lists that a submission is checked against.
  bff.get('/management-bff/api/business-manage/site-manage/sites/site-goods-category-range', () => ({
    energyTypes,
    mallTypes,
  }));

  app.post('/platform/control/applications', async (c) => {
    const { phone, approved, reason = '' }: Review = await c.req.json();
    const applicant = people.find((one) => one.phone === phone);
    const application = all.find(({ userId }) => userId === applicant?.bizAccountId);
    // Covers an unknown number, an applicant without an application, and one that isn't under
    // review. A decision therefore can't be made twice.
    if (!applicant || application?.state !== 'ADDITIONAL_PROFILE') {
      return c.text('Nobody with this phone number waits for an answer.', 404);
    }
    // Approval removes the application, while a rejection keeps it with its reason for the
    // applicant to correct.
    if (approved) open(applicant, application);
    else Object.assign(application, { state: 'REJECTED', rejectReason: reason });
    return c.body(null, 204);
  });

  /** Creates the site of an approved application. */
  function open(owner: Account, application: Application): void {
    // Comes first because the address, the goods and the notice all need the new site. `Number`
    // satisfies the type, which allows null; a submitted application has real coordinates.
    const site = addSite(owner, {
      ...pick(application, 'siteName', 'region', 'address', 'categoryIds', 'contactName', 'contactPhone'),
      siteLat: Number(application.siteLat),
      siteLon: Number(application.siteLon),
      pictureFirst: application.pictureFirst ?? '',
      supplierEnterpriseName: application.enterpriseName,
    });
    // Adds the address of type "SITE", which can't be changed or deleted through the address
    // endpoints.
    addSiteItself(site);
    sell(site);
    // From here on, another decision for this phone number gets the 404 answer.
    all.splice(all.indexOf(application), 1);
    const content = `${site.siteName}已通过审核，可以开始营业了`;
    // Sent last, when the site has its address and goods.
    notify(owner, 'site_message_push', { title: '入驻成功', content });
  }
}
