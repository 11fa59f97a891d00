import { expect, test } from 'vitest';
import { clockPrefixMinutes, durationBetween, minutesToClock, toClockText, todayIsoDate, toIsoDateText } from './clock';

test.each([
  ['23:30', '00:15', 45],
  ['09:00', '09:00', null],
  ['09:00', '09:04', null],
  ['08:00', '20:00', 720],
  ['08:00', '', null],
])('from %s to %s it takes %s minutes', (start, end, minutes) => {
  expect(durationBetween(start, end)).toBe(minutes);
});

test.each([
  ['9:05 am', 545],
  [' 07:30', 450],
  ['24:00', null],
  ['07:60', null],
  [545, null],
])('%s begins with minute %s of the day', (text, minutes) => {
  expect(clockPrefixMinutes(text)).toBe(minutes);
});

test.each([
  [-30, '23:30'],
  [1500, '01:00'],
  [89.6, '01:30'],
])('minute %s is %s', (minutes, text) => {
  expect(minutesToClock(minutes)).toBe(text);
});

const lateEvening = new Date(2025, 2, 7, 23, 30);
test.each([
  ['2025-03-07', '2025-03-07', '09:00'],
  ['2025-03-07T23:30:00', '2025-03-07', '23:30'],
  ['2025-03-07 18:45', '2025-03-07', '18:45'],
  [lateEvening.toISOString(), '2025-03-07', '23:30'],
  ['', '', '09:00'],
  ['mañana', 'mañana', '09:00'],
])('"%s" is the day "%s" at %s', (text, day, time) => {
  expect([toIsoDateText(text), toClockText(text)]).toEqual([day, time]);
});

test('today is the day where the person is', () => {
  expect(todayIsoDate(lateEvening)).toBe('2025-03-07');
});
