import { measurePages } from './pages.mts';
import { openPhones } from './phone.mts';
import { measureRollCall, openLargeClass } from './roll-call.mts';

export async function measureOnAPhone(): Promise<void> {
  const phones = await openPhones();
  openLargeClass(phones.school);
  await measurePages(phones);
  await measureRollCall(phones);
  await phones.close();
}
