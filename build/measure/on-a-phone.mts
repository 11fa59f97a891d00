/*
 * Measures the pages and then the roll call with the same phones, server and browser. The large
 * class and the finance account's till are opened first, so that both are there when the first
 * page is visited.
 */
import { abrirCaja } from '../../local-server/tienda/cobranza/caja';
import { measurePages } from './pages.mts';
import { openPhones } from './phone.mts';
import { measureRollCall, openLargeClass } from './roll-call.mts';

export async function measureOnAPhone(): Promise<void> {
  const phones = await openPhones();
  openLargeClass(phones.school);
  abrirCaja(
    phones.school.escuelas.cuenta('finanzas').tienda,
    { Nombre_Completo: 'Ventanilla' },
    { Id_Caja: 1, Fondo_Inicial: 500 },
  );
  await measurePages(phones);
  await measureRollCall(phones);
  await phones.close();
}
