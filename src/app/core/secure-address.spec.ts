/*
 * Checks which addresses may be opened: https anywhere, http only on this machine, no script and
 * no relative path.
 */
import { isSecureAddress } from './secure-address';

it.each([
  ['https://pay.example/x', true],
  ['http://localhost:4200/gateway/1', true],
  ['http://pay.example/x', false],
  ['http://localhost.example/x', false],
  ['http://localhost:80@pay.example/x', false],
  ['javascript:alert(1)', false],
  ['/gateway', false],
])('the address %s', (address, isOpened) => {
  expect(isSecureAddress(address)).toBe(isOpened);
});
