import { beforeEach, expect, test, vi } from 'vitest';
import { botonPorId, campoPorId, estaAbierto, porId } from '../../../runtime/elementos';
import { abrirPagina, notificaciones } from '../../../runtime/pagina-de-prueba';
import pagina from './corte-caja.page';

/** Without the dialog kit the browser asks its own questions, which a test can answer. */
vi.mock('sweetalert2', () => ({ default: undefined }));

const datos = (data: unknown) => Response.json({ success: true, data });
const negar = () => Response.json({ success: false, message: 'Sin servicio' }, { status: 500 });
const SESION = { Id_Corte: 3, Fondo_Inicial: 500, Hora_Apertura: '2026-10-13T08:05:33Z', Fecha_Corte: '2026-10-13' };
const PAGO = { Hora_Pago: '9:30:00', Folio_Recibo: 'REC-1', Monto_Total: 400 };
const PAGO_EN_EFECTIVO = { ...PAGO, Folio_Recibo: 'REC-3', Metodo_Pago: 'EFECTIVO' };
const PAGO_CON_TARJETA = { ...PAGO, Folio_Recibo: 'REC-2', Metodo_Pago: 'Tarjeta' };
const reporte = (...folios: string[]) =>
  datos({
    informacionGeneral: { Total_Ingresos: 400 * folios.length, Cantidad_Operaciones: 0 },
    listaPagos: folios.map((Folio_Recibo) => ({ ...PAGO, Folio_Recibo })),
  });

/** The server's answers, by the end of the address. */
let servidor: Record<string, () => Response>;

beforeEach(async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T18:00:00'), toFake: ['Date'] });
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'log').mockReturnValue();
  servidor = {
    abierta: () => datos(SESION),
    3: () => reporte('REC-1', 'REC-2', 'REC-3'),
    historial: () => Response.json({}, { status: 404 }),
  };
  vi.stubGlobal('fetch', async (direccion: string) => servidor[direccion.split('/').at(-1) ?? '']?.());
  abrirPagina('https://tolmera.tesmor.example/admin/cobranza/corte-caja.html');
  document.body.innerHTML = pagina.body.markup;
  vi.resetModules(); // a page that was just opened
});

const dice = (id: string) => porId(id).textContent?.replace(/\s+/g, ' ').trim();
const abrir = async () => {
  await import('./corte-caja.entry');
  await vi.waitFor(() => expect(porId('historial').textContent).toContain('No hay cortes anteriores registrados'));
};

test('the drawer is compared to the cent with the float and all that came in', async () => {
  await abrir();
  await vi.waitFor(() => expect(dice('saldo')).toBe('$1,700.00'));
  expect(dice('estado-caja')).toContain('Desde las 08:05 • Fondo inicial: $500.00');
  expect([dice('dia'), dice('transacciones')]).toEqual(['Martes, 13 de octubre de 2026', '3']);
  botonPorId('cerrar-caja').click();
  await vi.waitFor(() => expect(estaAbierto('cierre')).toBe(true));
  const contado = campoPorId('contado');
  expect(contado.value).toBe('1700.00');
  const diferencias = ['1700.00', '1650', '1,750', '1700.01', '1699,98', ''].map((escrito) => {
    contado.value = escrito;
    contado.dispatchEvent(new Event('input'));
    return dice('diferencia');
  });
  expect(diferencias).toEqual([
    '',
    'Faltante: $50.00',
    'Sobrante: $50.00',
    '',
    'Faltante: $0.02',
    'Faltante: $1,700.00',
  ]);
});

test('of the balance the cut says how much is notes and coins', async () => {
  servidor[3] = () =>
    datos({ informacionGeneral: { Total_Ingresos: 1200 }, listaPagos: [PAGO, PAGO_EN_EFECTIVO, PAGO_CON_TARJETA] });
  await abrir();
  await vi.waitFor(() => expect([dice('saldo'), dice('en-efectivo')]).toEqual(['$1,700.00', '$1,300.00']));
  botonPorId('cerrar-caja').click();
  await vi.waitFor(() => expect(dice('resumen')).toContain('En el cajón debe haber $1,300.00 en efectivo.'));
});

test('cash is cash whatever the school calls it', async () => {
  const pago = (Metodo_Pago: string, Monto_Total: number) => ({ ...PAGO, Metodo_Pago, Monto_Total });
  servidor['metodos-pago'] = () =>
    datos([
      { Id_Metodo: 1, Nombre: 'Contado', Tipo: 'EFECTIVO' },
      { Id_Metodo: 2, Nombre: 'Vale de efectivo', Tipo: 'OTRO' },
    ]);
  servidor[3] = () =>
    datos({
      informacionGeneral: { Total_Ingresos: 433.33 },
      listaPagos: [pago('Contado', 333.33), pago('Vale de efectivo', 100)],
    });
  await abrir();
  await vi.waitFor(() => expect(dice('en-efectivo')).toBe('$833.33'));
});

test('the printed day holds what was paid since the page was opened, and none is printed that may lack something', async () => {
  const impresas: (string | undefined)[] = [];
  vi.stubGlobal('print', () => impresas.push(dice('transacciones')));
  await abrir();
  await vi.waitFor(() => expect(dice('transacciones')).toBe('3'));
  servidor[3] = () => reporte('REC-1', 'REC-2', 'REC-3', 'REC-4');
  botonPorId('imprimir').click();
  await vi.waitFor(() => expect(impresas).toEqual(['4']));
  servidor[3] = negar;
  botonPorId('imprimir').click();
  await vi.waitFor(() => expect(dice('movimientos')).toContain('Reintentar'));
  await vi.waitFor(() => expect(botonPorId('imprimir').disabled).toBe(false));
  expect(impresas).toEqual(['4']);
});

test.each([
  ['a sum that the page filled in follows', '', '2100.00', ''],
  ['one that was counted stays', '1700', '1700', 'Faltante: $400.00'],
])('a payment comes in while the desk is being closed: %s', async (_, escrito, queda, diferencia) => {
  vi.stubGlobal('confirm', () => false);
  await abrir();
  botonPorId('cerrar-caja').click();
  await vi.waitFor(() => expect(estaAbierto('cierre')).toBe(true));
  const contado = campoPorId('contado');
  if (escrito) {
    contado.value = escrito;
    contado.dispatchEvent(new Event('input'));
  }
  servidor[3] = () => reporte('REC-1', 'REC-2', 'REC-3', 'REC-4');
  porId('cierre-datos', HTMLFormElement).requestSubmit();
  await vi.waitFor(() => expect(dice('resumen')).toContain('Entró un pago por $400.00 mientras cerrabas la caja.'));
  expect([contado.value, dice('diferencia')]).toEqual([queda, diferencia]);
});

test('a cut whose answer got lost, and the line with it, is found at the next try and not refused for itself', async () => {
  vi.stubGlobal('confirm', () => true);
  await abrir();
  servidor.cerrar = () => {
    servidor.cerrar = () => Response.json({ success: false, message: 'Esta caja ya está cerrada.' }, { status: 409 });
    servidor.historial = negar;
    throw new TypeError('Failed to fetch');
  };
  botonPorId('cerrar-caja').click();
  await vi.waitFor(() => expect(estaAbierto('cierre')).toBe(true));
  porId('cierre-datos', HTMLFormElement).requestSubmit();
  await vi.waitFor(() => expect(dice('cierre')).toContain('Error al cerrar caja: No hay conexión'));
  servidor.historial = () => datos([{ ...SESION, Total_Efectivo: 1700 }]);
  servidor.abierta = negar;
  porId('cierre-datos', HTMLFormElement).requestSubmit();
  await vi.waitFor(() => expect(notificaciones()).toContain('Caja cerrada correctamente'));
  await vi.waitFor(() => expect(dice('estado-caja')).toBe('Sin servicio Reintentar')); // and no more "Caja abierta"
  expect(estaAbierto('con-caja')).toBe(false);
});

test('cuts older than the last ten are on the next page', async () => {
  servidor.historial = () => datos(Array.from({ length: 12 }, (_, lugar) => ({ ...SESION, Id_Corte: 12 - lugar })));
  await import('./corte-caja.entry');
  const cortes = () => [...porId('historial').querySelectorAll('a')].map(({ search }) => search);
  await vi.waitFor(() => expect(cortes()).toHaveLength(10));
  expect(cortes()[0]).toBe('?corte=12');
  porId('historial').querySelector<HTMLElement>('[aria-label="Página siguiente"]')?.click();
  await vi.waitFor(() => expect(cortes()).toEqual(['?corte=2', '?corte=1']));
});

test('a desk that was left open says since which day', async () => {
  vi.setSystemTime(new Date('2026-10-14T08:00:00'));
  await abrir();
  expect(dice('estado-caja')).toContain('Desde las 08:05 del martes 13 • Fondo inicial: $500.00');
  vi.setSystemTime(new Date('2026-11-13T08:00:00'));
  dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }));
  await vi.waitFor(() => expect(dice('estado-caja')).toContain('Desde las 08:05 del martes 13 de octubre •'));
});

test('a cash desk of which nothing is known is neither open nor closed, and is looked at again on the way back', async () => {
  servidor.abierta = negar;
  await abrir();
  await vi.waitFor(() => expect(dice('estado-caja')).toContain('Sin servicio'));
  expect([estaAbierto('sin-caja'), estaAbierto('con-caja')]).toEqual([false, false]);
  servidor.abierta = () => datos(null);
  dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }));
  await vi.waitFor(() => expect(estaAbierto('sin-caja')).toBe(true));
});

test.each([
  [true, 'Caja abierta correctamente'],
  [false, 'Error al abrir caja: Eva ya la abrió. Tu fondo no quedó registrado.'],
])('whoever hears nothing of an opening is asked whether the open desk is theirs: %s', async (esMia, dicho) => {
  vi.stubGlobal('confirm', () => esMia);
  servidor.abierta = () => datos(null);
  servidor.abrir = () => {
    servidor.abierta = () => datos({ ...SESION, Nombre_Usuario: 'Eva' });
    throw new TypeError('Failed to fetch');
  };
  await abrir();
  await vi.waitFor(() => expect(estaAbierto('sin-caja')).toBe(true));
  campoPorId('fondo').value = '500';
  botonPorId('abrir-caja').click();
  await vi.waitFor(() => expect(notificaciones()).toContain(dicho));
});

test('an opening that is refused because a colleague was faster shows what the colleague opened', async () => {
  servidor.abierta = () => datos(null);
  servidor.abrir = () => Response.json({ success: false, message: 'Eva ya abrió la caja.' }, { status: 409 });
  await abrir();
  await vi.waitFor(() => expect(estaAbierto('sin-caja')).toBe(true));
  servidor.abierta = () => datos(SESION);
  campoPorId('fondo').value = '500';
  botonPorId('abrir-caja').click();
  await vi.waitFor(() => expect(estaAbierto('con-caja')).toBe(true));
  expect(notificaciones()).toContain('Error al abrir caja: Eva ya abrió la caja.');
});
