import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';
import { cobrar } from '../../../local-server/tienda/cobranza/cargos';
import { libroDe, saldos } from '../../../local-server/tienda/cobranza/libro';

// Charges and payments, for the journeys of the treasury and of the families.

/** Finds one step of charging many students at once. */
export const paso = (page: Page, name: string) => page.getByRole('region', { name });

export async function elegirCargo(page: Page, concepto: string, ciclo: string | { label: string }) {
  const cargo = paso(page, 'Configurar cargo');
  await cargo.getByLabel('Concepto de cobro *').selectOption({ label: concepto });
  await cargo.getByLabel('Ciclo escolar *').selectOption(ciclo);
  await cargo.getByRole('button', { name: 'Siguiente' }).click();
}

type Deuda = readonly [codigo: string, monto: number, vence: string];

/** An exam that is overdue, material that is due today, and an insurance that has time. */
export const DEUDAS: readonly Deuda[] = [
  ['EXA', 500.1, '2026-10-12'],
  ['LAB', 850.7, '2026-10-13'],
  ['SEG', 95, '2026-11-10'],
];

/** Has the guardian's second child owe for these things, and for nothing else. */
export function endeudar({ escuelas }: ServidorLocal, deudas: readonly Deuda[]) {
  const { tienda, cuenta } = escuelas.cuenta('tutor');
  if (cuenta.portal !== 'tutor') throw new Error('tutor is no guardian');
  const hijo = tienda.hijosDe(cuenta.persona.Id)[1];
  if (!hijo) throw new Error('tutor has no two children');
  const { Id_Alumnado } = hijo;
  for (const uno of libroDe(tienda).cargos) if (uno.Id_Alumnado === Id_Alumnado) uno.Cancelado = true;
  const conceptos = [...libroDe(tienda).conceptos.values()];
  for (const [Codigo, Monto, Fecha_Vencimiento] of deudas)
    cobrar(tienda, {
      Id_Alumnado,
      Monto,
      Fecha_Vencimiento,
      Id_Ciclo: tienda.cicloActivo()?.Id_Ciclo ?? '',
      Id_Concepto: conceptos.find((uno) => uno.Codigo === Codigo)?.Id_Concepto ?? 0,
    });
  return {
    tienda,
    hijo,
    cuenta: `/tutor/estado-cuenta.html?idAlumnado=${Id_Alumnado}`,
    debe: () => saldos(tienda).filter((uno) => uno.Id_Alumnado === Id_Alumnado && uno.pendiente),
  };
}

/** Finds the charges on a family's statement. */
export const cargos = (page: Page) => page.locator('#tabla-adeudos tbody tr');
export const cargo = (page: Page, concepto: string) => cargos(page).filter({ hasText: concepto });

export const dialogoDePago = (page: Page) => page.getByRole('dialog', { name: 'Pagar con tarjeta' });
export const pagarConTarjeta = (page: Page) => page.getByRole('button', { name: 'Pagar con tarjeta' });

/** Pays with the test card of this name, which says what becomes of the payment. */
export async function confirmarPago(page: Page, tarjeta = 'Paga') {
  await dialogoDePago(page).getByLabel('Tarjeta de prueba').selectOption(tarjeta);
  await dialogoDePago(page).getByRole('button', { name: 'Confirmar pago' }).click();
}
