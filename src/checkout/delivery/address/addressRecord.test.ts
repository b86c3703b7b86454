/*
 * Tests the way of an address from form to record and back to text. `transformDaData` fills the
 * form from the customer or a saved address, `createAddressObject` joins the form with the
 * search's suggestion into the record to save, and `validateAddress` tells whether the details are
 * enough. The last test covers the texts shown for saved addresses. All of it works on plain
 * objects, without a store or a storefront.
 */
import { expect, test } from 'vitest'
import type { AddressDetails } from '@/data/records/address'
import type { Customer, CustomerAddress } from '@/data/records/customer'
import { addressLines } from './addressLines'
import { createAddressObject, transformDaData, validateAddress } from './addressRecord'
import { savedAddressText } from './savedAddressText'

const person = { firstname: 'Анна Мария', lastname: 'Королёва' }
const customer = {
  id: 5,
  ...person,
  custom_attributes: [{ attribute_code: 'phone', value: '79000000001' }],
} as Customer
const house = { city: 'Москва', city_with_type: 'г Москва', street_with_type: 'ул Лесная', house_type: 'д', house: '5' }
const suggestion = { value: 'г Москва, ул Лесная, д 5', unrestricted_value: '', data: house }

type Attributes = NonNullable<CustomerAddress['custom_attributes']>
/**
 * The recipient differs from `customer` in name and phone, so a mix-up of the two shows in the
 * results.
 */
const saved = (...custom_attributes: Attributes): CustomerAddress => ({
  id: 71,
  firstname: 'Пётр',
  lastname: 'Орлов',
  telephone: '+7 (900) 000-00-02',
  street: ['Лесная, 5'],
  custom_attributes,
})

test('a new address is the customer’s own, and the next order goes there', () => {
  // The trailing space is there on purpose: the saved `string_address` has to come out trimmed.
  const form = { ...transformDaData(customer), deliveryAddress: 'Москва, Лесная 5 ' }
  expect(createAddressObject(form, suggestion, customer)).toEqual({
    default_shipping: true,
    customer_id: 5,
    ...person,
    telephone: '79000000001',
    custom_attributes: [
      { attribute_code: 'string_address', value: 'Москва, Лесная 5' },
      { attribute_code: 'comment', value: '' },
      { attribute_code: 'dadata_details', value: JSON.stringify(house) },
    ],
  })
})

test('an address that is edited keeps its recipient and comment, unless they are changed', () => {
  const address = saved({ attribute_code: 'comment', value: 'Код 12' })
  const form = transformDaData(customer, address)
  // The first word becomes the first name and all the rest the last name, with the outer and
  // doubled spaces dropped. The phone is reduced to its digits.
  const record = createAddressObject({ ...form, fullName: ' Пётр  де ла Круз' }, suggestion, customer, address)
  expect(record).toMatchObject({ id: 71, firstname: 'Пётр', lastname: 'де ла Круз', telephone: '79000000002' })
  expect(record).not.toHaveProperty('default_shipping')
  expect(record.custom_attributes).toContainEqual({ attribute_code: 'comment', value: 'Код 12' })
})

// A street may be missing only where a settlement takes the place of the city; a house is needed
// in both cases.
test.for<[string, AddressDetails, boolean]>([
  ['a house in a city', house, true],
  ['no house', { ...house, house: null }, false],
  ['a city without a street', { ...house, street_with_type: null }, false],
  ['a village without a street', { settlement: 'Ивановка', settlement_with_type: 'с Ивановка', house: '5' }, true],
  ['nothing known', {}, false],
])('is the address complete? %s', ([, details, isComplete]) => expect(validateAddress(details)).toBe(isComplete))

test('an address shows as it was written, or as the search knew it', () => {
  // An attribute that is present but empty gives an empty text; the street is used only when the
  // attribute is absent.
  expect(savedAddressText(saved({ attribute_code: 'string_address', value: '' }))).toBe('')
  expect(savedAddressText(saved())).toBe('Лесная, 5')
  // The details may be saved as an object or as JSON text, and both have to read the same.
  for (const value of [house, JSON.stringify(house)]) {
    const address = saved({ attribute_code: 'dadata_details', value })
    expect(savedAddressText(address)).toBe('г Москва, ул Лесная, д 5,  ')
    expect(addressLines(address)).toEqual({ mainAddressBlock: 'г Москва, ул Лесная, д 5', minorAddressBlock: '' })
  }
  // There is no city, so the settlement takes its place and isn't repeated where the street would
  // be. The flat has no type and shows as a bare "9".
  const details = { settlement_with_type: 'с Ивановка', house: '5', block_type: 'к', block: '2', flat: '9' }
  expect(addressLines(saved({ attribute_code: 'dadata_details', value: details }))).toEqual({
    mainAddressBlock: 'с Ивановка, 5, к 2',
    minorAddressBlock: '9',
  })
  // Without saved details the plain fields are used. The street "Лесная, 5" already holds the
  // house number, so joining it with the house "5" gives "5, 5".
  expect(addressLines({ ...saved(), city: 'Москва', house: '5', apartment: '9' })).toEqual({
    mainAddressBlock: 'Москва, Лесная, 5, 5',
    minorAddressBlock: '9',
  })
})
