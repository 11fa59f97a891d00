import type { ServidorLocal } from '../../local-server/arranque';
import { abrirCaja, cajaAbierta, pagosDelCorte } from '../../local-server/tienda/cobranza/caja';
import { cobrar } from '../../local-server/tienda/cobranza/cargos';
import { abrirSesion, cobrarSesion } from '../../local-server/tienda/cobranza/en-linea';
import { libroDe, recibosDe, saldos } from '../../local-server/tienda/cobranza/libro';
import { registrarPago } from '../../local-server/tienda/cobranza/pagos';
import { TELEFONO } from './comun/revision';
import { leerConUsb, teclear } from './comun/teclas';
import { expect, test } from './journey';

const VENTANILLA = '/admin/cobranza/registro-pago.html';
const PAGOS = { metodo: 'POST', ruta: '/api/cobranza/pagos' };

/** Charges a student $500.10 and $850.70. Gives the treasury's part of the journeys. */
function abrirTesoreria({ escuelas }: ServidorLocal) {
  const { tienda } = escuelas.cuenta('finanzas');
  const alumno = [...tienda.alumnos.values()].find(({ Nombre_Completo }) => Nombre_Completo.startsWith('Ana '));
  if (!alumno) throw new Error('nobody is called Ana');
  const { Id_Alumnado, Nombre_Completo: nombre } = alumno;
  const [uno, otro] = [...libroDe(tienda).conceptos.values()];
  for (const [concepto, Monto] of [[uno, 500.1] as const, [otro, 850.7] as const])
    cobrar(tienda, {
      Id_Alumnado,
      Monto,
      Id_Concepto: concepto?.Id_Concepto ?? 0,
      Id_Ciclo: tienda.cicloActivo()?.Id_Ciclo ?? '',
      Fecha_Vencimiento: '2026-10-20',
    });
  return {
    nombre,
    ventanilla: `${VENTANILLA}?alumno=${Id_Alumnado}`,
    abrir: () => abrirCaja(tienda, { Nombre_Completo: 'Ventanilla' }, { Id_Caja: 1, Fondo_Inicial: 500 }),
    /** Gives the receipts that the next cash cut will show. */
    recibos() {
      const corte = cajaAbierta(tienda);
      return corte ? recibosDe(pagosDelCorte(tienda, corte)) : [];
    },
    /** Pays the charge of this amount by card, as the guardian does at home. */
    pagarDesdeCasa(Monto: number) {
      const cargo = saldos(tienda).find((uno) => uno.Id_Alumnado === Id_Alumnado && uno.pendiente === Monto);
      const [tarjeta] = [...libroDe(tienda).metodos.values()].filter(({ Nombre }) => Nombre === 'Tarjeta');
      if (cargo && tarjeta) registrarPago(tienda, [{ cargo, Monto }], tarjeta);
    },
    /** Starts such a payment, which the bank has yet to confirm. Gives the name of the charge. */
    empezarAPagar(Monto: number) {
      const cargo = saldos(tienda).find((uno) => uno.Id_Alumnado === Id_Alumnado && uno.pendiente === Monto);
      if (cargo) cobrarSesion(tienda, abrirSesion(tienda, alumno, [cargo]), 'processing');
      return cargo?.Concepto;
    },
    debe: () => saldos(tienda).some((uno) => uno.Id_Alumnado === Id_Alumnado && uno.pendiente === 850.7),
  };
}

test('once the cash desk is open a parent pays two charges, gets change and receipt, and the next one may come', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { nombre, recibos, debe } = abrirTesoreria(escuela);
  const page = await entrarComo('finanzas');
  await page.goto(VENTANILLA);
  await page.getByRole('link', { name: 'Ir a corte de caja →' }).click();
  await teclear(page.getByLabel('Monto inicial de caja'), '500');
  await page.getByRole('button', { name: 'Abrir caja' }).click();
  await expect(page.getByText('Caja abierta correctamente')).toBeVisible();
  await page.goBack();

  const buscador = page.getByRole('searchbox', { name: 'Buscar alumno' });
  await buscador.fill(nombre);
  await buscador.press('Enter');
  await expect(page.locator('#alumno-nombre')).toHaveText(nombre);
  await expect(page.locator('#alumno-detalle')).toHaveText(/^\d{9} • \S+ Semestre [A-C]$/);
  await expect(page.getByRole('checkbox').first()).toBeFocused();
  const pagar = page.getByRole('button', { name: 'Registrar pago' });
  await page.getByRole('checkbox', { name: '$850.70' }).check();
  await page.getByRole('checkbox', { name: '$500.10' }).check();
  await page.getByRole('button', { name: 'Efectivo' }).click();
  const recibido = page.getByLabel('Monto recibido');
  await expect(recibido).toHaveValue('1350.80');
  await teclear(recibido, '1,300');
  await expect(recibido).toHaveValue('1,300');
  await expect(pagar).toBeDisabled();
  await expect(pagar).toHaveAccessibleDescription('El monto recibido es insuficiente');
  await page.keyboard.press('Tab');
  await teclear(recibido, '1400');
  await expect(page.locator('#cambio')).toHaveText('$49.20');
  await comprobarAccesibilidad(page);
  await pagar.click();
  const pregunta = page.getByRole('dialog', { name: '¿Confirmar pago?' });
  await expect(pregunta).toContainText(nombre);
  await expect(pregunta).toContainText('$1,350.80');
  await expect(pregunta).toContainText('Colegiatura');
  await pregunta.getByRole('button', { name: 'Sí, registrar' }).click();

  const pagado = page.getByRole('dialog', { name: '¡Pago registrado!' });
  await expect(pagado).toBeVisible();
  const [recibo, ...otros] = recibos();
  expect([recibo?.Monto, otros.length, debe()]).toEqual([1350.8, 0, false]);
  await expect(pagado).toContainText(`Folio: ${recibo?.Folio}`);
  await expect(pagado).toContainText('Cambio: $49.20');
  await page.mouse.click(10, 400);
  const ventana = page.waitForEvent('popup');
  await pagado.getByRole('button', { name: 'Imprimir recibo' }).click();
  const papel = (await ventana).locator('body');
  for (const texto of [nombre, '$500.10', '$850.70', 'Total a Pagar: $1,350.80', '13/Octubre/2026', `${recibo?.Folio}`])
    await expect(papel).toContainText(texto);

  await page.bringToFront();
  await page.keyboard.press('Escape');
  await expect(buscador).toBeFocused();
  await expect(page.locator('#total-pagar')).toHaveText('$0.00');
  await expect(recibido).toHaveValue('');
  await buscador.fill(nombre);
  await buscador.press('Enter');
  await expect(page.locator('#alumno-nombre')).toHaveText(nombre);
  await expect(page.getByRole('checkbox').first()).toBeVisible();
  await page.getByRole('button', { name: 'Efectivo' }).click();
  await teclear(recibido, '1000');
  await page.getByRole('button', { name: 'Efectivo' }).focus();
  await leerConUsb(page, '260001219');
  await expect(page.getByText(`Estás cobrando a ${nombre}`)).toBeVisible();
  await page.getByRole('button', { name: 'Cambiar' }).click();
  await expect(recibido).toHaveValue('');
  await buscador.fill('garc');
  await expect(page.getByRole('button', { name: 'García' }).nth(1)).toBeVisible();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(page.locator('#alumno-nombre')).toContainText('García');
  await page.goto('/admin/cobranza/corte-caja.html');
  await expect(page.getByText(`${recibo?.Folio}`).first()).toBeVisible();
});

test('a reload and the way back lead to who stands at the window, not to who came by the link', async ({
  entrarComo,
  escuela,
}) => {
  const { nombre, ventanilla } = abrirTesoreria(escuela);
  const page = await entrarComo('finanzas');
  await page.goto(ventanilla);
  const alumno = page.locator('#alumno-nombre');
  await expect(alumno).toHaveText(nombre);
  await page.getByRole('button', { name: 'Cambiar' }).click();
  await page.keyboard.type('garc');
  await page.getByRole('button', { name: 'García' }).first().click();
  await expect(alumno).toContainText('García');
  await page.reload();
  await expect(alumno).toContainText('García');
  await page.getByRole('button', { name: 'Cambiar' }).click();
  await page.goto('/admin/finanzas.html');
  await page.goBack();
  await expect(page.getByText('Selecciona un alumno para ver sus cargos pendientes')).toBeVisible();
  await expect(alumno).toBeHidden();
});

test('a payment whose answer is lost is taken once; a refused one leaves everything as it was typed', async ({
  entrarComo,
  escuela,
}) => {
  const { ventanilla, abrir, recibos, debe, pagarDesdeCasa } = abrirTesoreria(escuela);
  abrir();
  const page = await entrarComo('finanzas', TELEFONO);
  await page.goto(ventanilla);
  await page.getByRole('checkbox', { name: '$500.10' }).check();
  await page.getByRole('button', { name: 'Tarjeta' }).click();
  await page.getByLabel('Referencia').fill('A-77');
  const registrar = async () => {
    await page.getByLabel('Referencia').press('Enter');
    await page.getByRole('button', { name: 'Sí, registrar' }).click();
  };
  const aviso = (texto: string) => page.getByRole('alert').filter({ hasText: texto });

  pagarDesdeCasa(500.1);
  await registrar();
  await expect(aviso('Error al registrar el pago: Lo que debe el alumno cambió.')).toBeVisible();
  await expect(page.getByRole('checkbox', { name: '$500.10' })).toHaveCount(0);
  await page.getByRole('checkbox', { name: '$850.70' }).check();

  escuela.fallar({ ...PAGOS, estado: 409, cuerpo: { success: false, message: 'La terminal no responde.' } });
  await registrar();
  await expect(aviso('Error al registrar el pago: La terminal no responde.')).toBeVisible();
  escuela.fallar({ ...PAGOS, estado: 403 });
  await registrar();
  await expect(aviso('No tienes permisos para esta operación')).toBeVisible();
  await expect(page.getByLabel('Referencia')).toHaveValue('A-77');
  await expect(page.locator('#total-pagar')).toHaveText('$850.70');
  expect(debe()).toBe(true);

  escuela.fallar({ ...PAGOS, perder: 'respuesta' });
  await registrar();
  const pagado = page.getByRole('dialog', { name: '¡Pago registrado!' });
  const hallado = page.getByRole('dialog', { name: '¿Es éste el pago?' });
  await expect(hallado).toContainText(/Total: \$850\.70\s+Método: Tarjeta\s+Hora: 10:20/);
  await expect(pagado).toBeHidden();
  await hallado.getByRole('button', { name: 'Sí, es éste' }).click();
  await expect(pagado).toBeVisible();
  expect(recibos()).toEqual([expect.objectContaining({ Monto: 850.7, Referencia: 'A-77' })]);
  await expect(pagado).toContainText(`Folio: ${recibos()[0]?.Folio}`);
  const ventana = page.waitForEvent('popup');
  await pagado.getByRole('button', { name: 'Imprimir recibo' }).click();
  await expect.poll(async () => (await ventana).evaluate(() => innerWidth)).toBeLessThan(500); // else nobody can read it
});

test('what keeps the window from taking money is said before it is taken', async ({ entrarComo, escuela }) => {
  const { ventanilla, abrir, recibos, empezarAPagar } = abrirTesoreria(escuela);
  abrir().apertura = '2026-10-12T10:20:00';
  const page = await entrarComo('finanzas');
  await page.goto(ventanilla);
  await expect(page.getByText('Caja abierta desde las 10:20 del lunes 12')).toBeVisible();
  const cargo = page.getByRole('checkbox', { name: '$850.70' });
  await cargo.check();
  await page.getByRole('button', { name: 'Cheque' }).click();
  const registrar = page.getByRole('button', { name: 'Registrar pago' });
  await expect(registrar).toBeDisabled();
  await expect(registrar).toHaveAccessibleDescription('Escribe la referencia del pago');
  await page.getByLabel('Referencia').fill('00123');

  const concepto = empezarAPagar(850.7);
  await page.getByLabel('Referencia').focus();
  for (const tecla of ['Enter', 'Enter']) await page.keyboard.press(tecla); // as barcode readers do
  await page.getByRole('button', { name: 'Sí, registrar' }).click();
  const aviso = page.getByRole('alert').filter({ hasText: `${concepto} tiene un pago en proceso.` });
  await expect(aviso).toBeVisible();
  await expect(cargo).toBeChecked();
  expect(recibos()).toEqual([]);
  await page.goto('/admin/finanzas.html');
  await expect(page.locator('#stat-caja-detalle')).toHaveText('Desde las 10:20 del lunes 12');
});

test('whose session has ended reads so before the start page comes', async ({ entrarComo, escuela }) => {
  const { ventanilla } = abrirTesoreria(escuela);
  const page = await entrarComo('finanzas');
  escuela.fallar({ metodo: 'GET', ruta: '/api/cobranza/estado-cuenta/:Id_Alumnado', estado: 401 });
  await page.goto(ventanilla);
  await expect(page.getByText('Tu sesión ha expirado. Serás redirigido al login.')).toBeVisible();
  await page.waitForURL('**/index.html');
});

test('on a magnified laptop whatever the Tab key reaches stands above the pay bar', async ({ entrarComo, escuela }) => {
  const { ventanilla, abrir } = abrirTesoreria(escuela);
  abrir();
  const page = await entrarComo('finanzas', { viewport: { width: 911, height: 430 } });
  await page.goto(ventanilla);
  await expect(page.getByRole('checkbox').first()).toBeFocused();
  const barra = page.locator('.cobrar');
  const recibido = page.getByLabel('Monto recibido');
  while (!(await recibido.evaluate((uno) => uno === document.activeElement))) {
    await page.keyboard.press('Tab');
    const enfocado = await page.locator(':focus').boundingBox();
    expect((enfocado?.y ?? 0) + (enfocado?.height ?? 0)).toBeLessThanOrEqual((await barra.boundingBox())?.y ?? 0);
  }
});
