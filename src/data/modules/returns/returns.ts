import type {
  ChosenReturnOrder,
  RefundRequisite,
  ReturnAddressInfo,
  ReturnItemSelection,
  ReturnRequest,
  ReturnRequestForm,
} from '../../records/return'
import { setterOf } from '../../setterOf'
import { lazyActions, type Store } from '../../store'

export interface ReturnsState {
  /** Where the goods will be handed in. */
  addressInfo: ReturnAddressInfo | null
  /** The step that the customer has reached: the wizard opens there again. */
  startStep: number
  /** The day on which they will be handed in, "YYYY-MM-DD". */
  returnDate: string
  requisiteIsReady: boolean
  /** The list has not been loaded since it was emptied. */
  listLoader: boolean
  /** Of all pages. */
  returnListCount: number
  requisite: RefundRequisite
  returnsData: ReturnRequestForm
  chosenReturnOrder: ChosenReturnOrder | null
  productList: ReturnItemSelection[]
  returnList: ReturnRequest[]
  /** Numbers of the order and of the return that was made last. */
  finalData: { orderId: string; returnId: string }
}

const noRequisite = (): RefundRequisite => ({
  bank_name: '',
  firstname: '',
  lastname: '',
  middlename: '',
  ks: '',
  rs: '',
  bik: '',
  purpose_of_payment: '',
})

/** What a return that has not been begun holds. */
const emptyWizard = () => ({
  addressInfo: null,
  startStep: 0,
  returnDate: '',
  requisiteIsReady: false,
  requisite: noRequisite(),
  returnsData: { orders: {}, city_stores: {}, reasons: {} },
  chosenReturnOrder: null,
  productList: [],
})

const set = setterOf<ReturnsState>()

/** Sending things back: the wizard's choices, and the returns that there are. */
export const returns = {
  state: (): ReturnsState => ({
    ...emptyWizard(),
    listLoader: true,
    returnListCount: 0,
    returnList: [],
    finalData: { orderId: '', returnId: '' },
  }),
  mutations: {
    'returns/SET_RETURN_DATA'({ returnsData }: ReturnsState, data: Partial<ReturnRequestForm>) {
      Object.assign(returnsData, data)
    },
    'returns/SET_RETURN_ORDER': set('chosenReturnOrder'),
    'returns/SET_PRODUCT_LIST': set('productList'),
    'returns/SET_REQUISITE_INFO': set('requisite'),
    'returns/SET_REQUISITE_INFO_READY': set('requisiteIsReady'),
    'returns/SET_ADDRESS_INFO': set('addressInfo'),
    'returns/SET_DATE': set('returnDate'),
    'returns/SET_START_STEP': set('startStep'),
    'returns/SET_LIST_LOADER': set('listLoader'),
    'returns/SET_RETURN_LIST'(
      state: ReturnsState,
      { items = [], count = 0 }: { items?: ReturnRequest[]; count?: number },
    ) {
      state.returnList = items
      state.returnListCount = count
    },
    'returns/SET_FINAL_DATA'({ finalData }: ReturnsState, data: Partial<ReturnsState['finalData']>) {
      Object.assign(finalData, data)
    },
    'returns/CLEAR_WIZARD': (state: ReturnsState) => void Object.assign(state, emptyWizard()),
    'returns/TAKE_UP': (state: ReturnsState, begun?: ReturnsState) => void Object.assign(state, begun),
  },
  actions: {
    /** Not lazy: the next change begins from this one. */
    setProductList: ({ commit }: Store, lines: ReturnItemSelection[]) =>
      commit('returns/returns/SET_PRODUCT_LIST', lines),
    ...lazyActions(
      () => import('./returns.wizard'),
      'getOrderReturnForm',
      'getOrder',
      'setReturnOrder',
      'setAddressInfo',
      'setRequisiteInfo',
      'setDate',
      'setStartStep',
      'setFinalData',
      'dataClear',
      'addPhoto',
      'createReturnRequest',
    ),
    ...lazyActions(
      () => import('./returns.list'),
      'getSingleReturnRequest',
      'getOrderReturnRequests',
      'clearReturnsList',
    ),
    ...lazyActions(() => import('./returns.statement'), 'getStatement'),
  },
}

declare module '../../store' {
  interface Modules {
    returns: typeof returns
  }
}
