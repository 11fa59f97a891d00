import { beforeEach, expect, test, vi } from 'vitest';
import type { Cargo } from '../../../runtime/datos/estado-cuenta';
import { botonPorId, campoPorId, estaAbierto, porId } from '../../../runtime/elementos';
import { abrirPagina, notificaciones } from '../../../runtime/pagina-de-prueba';
import { pedirAlumnoParaCobrar } from '../../comun/datos/alumnos';
import { alternar, type Cuenta, cambioDe, conEstado, loQueFalta, pagoSinNoticia, recibidoDe, VACIA } from './cuenta';
import { nombrarCargos } from './partes';
import pagina from './registro-pago.page';

/** Without the dialog kit the browser asks its own questions, which a test can answer. */
vi.mock('sweetalert2', () => ({ default: undefined }));

const cargo = (id: string, saldo: number) => ({ id, saldo, concepto: 'Colegiatura' }) as Cargo;
const [AGOSTO, OCTUBRE] = [cargo('1', 500.1), cargo('2', 850.7)];
const EFECTIVO = { id: '1', nombre: 'Efectivo', pideReferencia: false };
const CHEQUE = { id: '4', nombre: 'Cheque', pideReferencia: true };
const SESION = { id: '3', folio: '', fecha: '', desde: '08:05', fondo: 500, usuario: '' };
const ana = { id: '7', control: '2301', nombre: 'Ana', grado: '1', grupo: 'A', turno: '', estado: 'Activo' };
const lista: Cuenta = {
  ...VACIA,
  alumno: ana,
  cargos: [AGOSTO, OCTUBRE],
  elegidos: [AGOSTO, OCTUBRE],
  metodo: EFECTIVO,
  caja: SESION,
};

test.each([
  [{ alumno: undefined, elegidos: [], metodo: undefined }, 'Selecciona un alumno'],
  [{ elegidos: [], metodo: undefined }, 'Selecciona al menos un cargo'],
  [{ metodo: undefined, recibido: '1' }, 'Selecciona un método de pago'],
  [{ metodo: CHEQUE, referencia: ' ', recibido: '1' }, 'Escribe la referencia del pago'],
  [{ metodo: CHEQUE, referencia: '00123' }, ''],
  [{ recibido: '1350.79', caja: undefined }, 'El monto recibido es insuficiente'],
  [{ recibido: 'mil' }, 'El monto recibido es insuficiente'],
  [{ caja: 'cerrada' as const }, 'Debes abrir la caja antes de registrar un pago'],
  [{ caja: undefined }, 'Aún no se sabe si la caja está abierta'],
  [{ recibido: '1350.80' }, ''],
  [{ recibido: '1,350.8' }, ''],
  [{}, ''],
])('with %o people read "%s"', (parte, falta) => expect(loQueFalta({ ...lista, ...parte })).toBe(falta));

test('the amount received follows the total until somebody types one, and again once that is taken away', () => {
  const una = alternar(lista, OCTUBRE);
  expect([lista, una].map(recibidoDe)).toEqual(['1350.80', '500.10']);
  const escrita = alternar({ ...una, recibido: '1,400' }, OCTUBRE);
  expect([recibidoDe(escrita), cambioDe(escrita)]).toEqual(['1,400', 49.2]);
  expect(recibidoDe(alternar({ ...escrita, recibido: ' ' }, OCTUBRE))).toBe('500.10');
});

test('who takes out a card after the cash was typed gets no change', () => {
  const cuenta = { ...lista, recibido: '1400' };
  const con = (nombre: string, tipo = '') => cambioDe({ ...cuenta, metodo: { ...EFECTIVO, nombre, tipo } });
  expect(['Efectivo', 'En caja', 'Tarjeta de débito', 'Depósito'].map((uno) => con(uno))).toEqual([49.2, 49.2, 0, 0]);
  expect([con('Terminal del banco', 'TARJETA'), con('Contado', 'EFECTIVO')]).toEqual([0, 49.2]);
});

const pago = { folio: 'REC-2', monto: 1350.8, metodo: 'Efectivo', fecha: '', momento: '', concepto: '' };

test.each([
  ['is this one', [], [pago], 'REC-2'],
  ['was there before', [], [{ ...pago, folio: 'REC-1' }], undefined],
  ['is of another total', [], [{ ...pago, monto: 1350.81 }], undefined],
  ['was made by card from home', [], [{ ...pago, metodo: 'Tarjeta' }], undefined],
  ['settled other charges', [AGOSTO], [pago], undefined],
])('a payment that the statement tells of %s', (_, cargos, pagos, folio) => {
  expect(pagoSinNoticia({ ...lista, folios: ['REC-1'] }, { cargos, pagos })?.folio).toBe(folio);
});

test('after a refusal what still owes stays selected', () => {
  const otra = conEstado(lista, { cargos: [cargo('1', 0), cargo('2', 850.7)], pagos: [pago] });
  expect([otra.elegidos.map(({ id }) => id), recibidoDe(otra)]).toEqual([['2'], '850.70']);
});

test('charges for the same concept are told apart by what they say, or else by their day', () => {
  const cargos = [
    { ...AGOSTO, vence: '2026-08-10' },
    { ...OCTUBRE, descripcion: 'Octubre', vence: '2026-10-10' },
    AGOSTO,
  ];
  expect(nombrarCargos(cargos)).toBe('Colegiatura • Vence: 10 de agosto de 2026, Colegiatura • Octubre y Colegiatura');
});

const datos = (data: unknown) => Response.json({ success: true, data });
const negar = () => Response.json({ success: false, message: 'Sin servicio' }, { status: 500 });
const alumno = (Id_Alumnado: number, Nombre_Completo: string) => ({ Id_Alumnado, Nombre_Completo });
const deuda = (Nombre_Concepto: string) =>
  datos({
    cargos: [
      {
        Id_Cargo: 1,
        Nombre_Concepto,
        Descripcion: 'Mensualidad de octubre',
        Monto_Original: 10,
        Saldo_Pendiente: 10,
      },
    ],
  });

/** The server's answers, by the end of the address. */
let servidor: Record<string, () => Response | Promise<Response>>;

async function abrir(direccion = '') {
  abrirPagina(`https://tolmera.tesmor.example/admin/cobranza/registro-pago.html${direccion}`);
  document.body.innerHTML = pagina.body.markup;
  vi.resetModules(); // a page that was just opened
  await import('./registro-pago.entry');
  await vi.waitFor(() => expect(porId('metodos-pago').childElementCount).toBeGreaterThan(0));
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'log').mockReturnValue();
  servidor = {
    abierta: () => datos(null),
    'metodos-pago': negar,
    institucion: negar,
    ana: () => datos([alumno(7, 'Ana')]),
    luis: () => datos([alumno(8, 'Luis')]),
  };
  vi.stubGlobal('fetch', async (direccion: string) => {
    const { pathname, searchParams } = new URL(direccion, location.href);
    return servidor[searchParams.get('buscar') ?? pathname.split('/').at(-1) ?? '']?.();
  });
});

async function elegir(nombre: string) {
  const caja = campoPorId('search-alumno');
  caja.value = nombre;
  caja.dispatchEvent(new Event('input', { bubbles: true }));
  caja.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  await vi.waitFor(() => expect(porId('alumno-nombre').textContent?.toLowerCase()).toBe(nombre));
}
const leer = (id: string) => porId(id).textContent ?? '';

test("a student's late statement is never drawn under the next one's name, nor a refused one as no debts", async () => {
  let contestar = (_: Response) => {};
  servidor[7] = () =>
    new Promise((listo) => {
      contestar = listo;
    });
  servidor[8] = () => deuda('De Luis');
  await abrir();
  await elegir('ana');
  botonPorId('btn-cambiar-alumno').click();
  await elegir('luis');
  await vi.waitFor(() => expect(leer('lista-cargos')).toContain('De Luis'));
  const tardia = deuda('De Ana');
  const lectura = vi.spyOn(tardia, 'text');
  contestar(tardia);
  await vi.waitFor(() => expect(lectura).toHaveBeenCalled());
  await lectura.mock.results[0]?.value;
  await new Promise((listo) => setTimeout(listo)); // what follows from the answer has been drawn
  expect(leer('lista-cargos')).not.toContain('De Ana');

  servidor[7] = negar;
  botonPorId('btn-cambiar-alumno').click();
  await elegir('ana');
  await vi.waitFor(() => expect(leer('lista-cargos')).toContain('Sin servicio'));
  expect(leer('lista-cargos')).not.toMatch(/De Luis|Sin adeudos/);
  expect(notificaciones()).toContain('Error al cargar cargos del alumno');
});

test.each([
  ['the cash cut', () => dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))],
  ['another tab', () => document.dispatchEvent(new Event('visibilitychange'))],
])('back from %s the window knows that the cash desk is open', async (_, volver) => {
  await abrir();
  await vi.waitFor(() => expect(leer('aviso-caja')).toContain('Caja no abierta'));
  servidor.abierta = negar;
  volver();
  await vi.waitFor(() => expect(leer('aviso-caja')).toContain('Reintentar'));
  servidor.abierta = () => datos({ Id_Corte: 3 });
  volver();
  await vi.waitFor(() => expect(leer('aviso-caja').trim()).toBe(''));
});

test('Enter pressed twice on a slow line chooses once: what was ticked since stays', async () => {
  const respuestas: (() => void)[] = [];
  servidor.ana = () => new Promise((listo) => respuestas.push(() => listo(datos([alumno(7, 'Ana')]))));
  servidor[7] = () => deuda('De Ana');
  await abrir();
  const caja = campoPorId('search-alumno');
  caja.value = 'ana';
  caja.dispatchEvent(new Event('input', { bubbles: true }));
  for (const tecla of ['Enter', 'Enter']) caja.dispatchEvent(new KeyboardEvent('keydown', { key: tecla }));
  respuestas[0]?.();
  const casilla = () => porId('lista-cargos').querySelector('input');
  await vi.waitFor(() => expect(casilla()).toBeTruthy());
  casilla()?.click();
  respuestas[1]?.();
  await new Promise((listo) => setTimeout(listo, 50)); // what follows from the answer has been drawn
  expect(casilla()?.checked).toBe(true);
});

test('where a school wants a reference of cash too there is a field for it', async () => {
  servidor['metodos-pago'] = () => datos([{ Id_Metodo: 1, Nombre: 'Efectivo', Requiere_Referencia: 1 }]);
  await abrir();
  porId('metodos-pago').querySelector('button')?.click();
  expect(estaAbierto('campo-referencia')).toBe(true);
});

/** Lets Ana pay $10 in cash, which the server answers with `enviado`. Gives the questions that were asked. */
async function cobrarAAna(enviado: () => Response | Promise<Response>, esMio = true) {
  const preguntas: string[] = [];
  vi.stubGlobal('confirm', (pregunta: string) => {
    preguntas.push(pregunta);
    return esMio || pregunta.startsWith('¿Confirmar pago');
  });
  servidor.abierta = () => datos({ Id_Corte: 3 });
  servidor[7] = () => deuda('Colegiatura');
  servidor.pagos = enviado;
  await abrir();
  await elegir('ana');
  await vi.waitFor(() => expect(leer('lista-cargos')).toContain('Mensualidad de octubre'));
  porId('lista-cargos').querySelector('input')?.click();
  porId('metodos-pago').querySelector('button')?.click();
  await vi.waitFor(() => expect(botonPorId('btn-registrar-pago').disabled).toBe(false));
  botonPorId('btn-registrar-pago').click();
  return preguntas;
}
const pagada = () => datos({ pagos: [{ Folio_Recibo: 'REC-8', Monto_Total: 10, Metodo_Pago: 'Efectivo' }] });
const perder = () => {
  throw new TypeError('Failed to fetch');
};

test.each([
  [
    'who is refused because another window was faster hears so, and gives the money back',
    () => Response.json({ success: false, message: 'Colegiatura ya está pagado.' }, { status: 409 }),
    'Colegiatura ya está pagado.',
    1,
  ],
  ['a payment that turns up where no answer came may be of another window', perder, 'ya estaban pagados.', 2],
])('%s', async (_, contestar, porQue, cuantas) => {
  const preguntas = await cobrarAAna(() => {
    servidor[7] = pagada;
    return contestar();
  }, false);
  await vi.waitFor(() => expect(notificaciones().at(-1)).toContain(porQue));
  expect(notificaciones().at(-1)).toContain('folio REC-8. Si no lo cobraste tú, devuelve el dinero.');
  expect([preguntas.length, estaAbierto('pago-registrado'), leer('folio-pago')]).toEqual([cuantas, false, '']);
});

test('a payment of which nothing was heard, not even from the statement, is not sent a second time', async () => {
  const enviados = vi.fn(() => {
    servidor[7] = negar;
    return perder();
  });
  await cobrarAAna(enviados);
  await vi.waitFor(() => expect(notificaciones().at(-1)).toContain('No se sabe si quedó registrado el pago de Ana'));

  servidor[7] = pagada;
  botonPorId('btn-registrar-pago').click();
  await vi.waitFor(() => expect(leer('folio-pago')).toBe('REC-8'));
  expect(enviados).toHaveBeenCalledOnce();
  expect(notificaciones()).toEqual([]);
});

test('the address names a student by id: a control number may be the id of somebody else', async () => {
  servidor[7] = () => datos(alumno(7, 'Ana'));
  servidor[2301] = servidor[7];
  expect(await pedirAlumnoParaCobrar('2301')).toBeUndefined();
  await abrir('?alumno=7');
  await vi.waitFor(() => expect(leer('alumno-nombre')).toBe('Ana'));
});

test('a payment that a slow server books late is not taken again, nor taken for what was chosen since', async () => {
  const enviados = vi.fn(perder);
  await cobrarAAna(enviados);
  await vi.waitFor(() => expect(notificaciones().at(-1)).toContain('No se sabe si quedó registrado'));

  const otro = { Id_Cargo: 2, Nombre_Concepto: 'Credencial', Monto_Original: 5, Saldo_Pendiente: 5 };
  const pagos = [{ Folio_Recibo: 'REC-8', Monto_Total: 10, Metodo_Pago: 'Efectivo' }];
  servidor[7] = () => datos({ cargos: [{ ...otro, Id_Cargo: 1, Saldo_Pendiente: 10 }, otro] });
  botonPorId('btn-registrar-pago').click();
  await vi.waitFor(() => expect(enviados).toHaveBeenCalledTimes(2));
  await vi.waitFor(() => expect(leer('lista-cargos')).toContain('Credencial'));
  await vi.waitFor(() => expect(botonPorId('btn-registrar-pago').disabled).toBe(false));
  porId('lista-cargos').querySelectorAll('input')[1]?.click();
  servidor[7] = () => datos({ cargos: [otro], pagos });
  botonPorId('btn-registrar-pago').click();
  await vi.waitFor(() => expect(leer('folio-pago')).toBe('REC-8'));
  expect(enviados).toHaveBeenCalledTimes(2);
  expect(notificaciones().at(-1)).toContain('Falta cobrar $5.00 de Ana');
});

test('a payment that was booked while it was being taken again is this one, not a refusal', async () => {
  await cobrarAAna(perder);
  await vi.waitFor(() => expect(notificaciones().at(-1)).toContain('No se sabe si quedó registrado'));
  servidor.pagos = () => {
    servidor[7] = pagada;
    return Response.json({ success: false, message: 'Colegiatura ya está pagado.' }, { status: 409 });
  };
  botonPorId('btn-registrar-pago').click();
  await vi.waitFor(() => expect(leer('folio-pago')).toBe('REC-8'));
  expect(notificaciones().join()).not.toContain('ya está pagado');
});

test('a receipt that is printed after midnight bears the day of the payment, and says which month was paid', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-31T23:50:00'), toFake: ['Date'] });
  const papel = document.implementation.createHTMLDocument();
  vi.stubGlobal('open', () => ({ document: papel }));
  await cobrarAAna(() => datos({ folio_recibo: 'REC-9' }));
  await vi.waitFor(() => expect(leer('folio-pago')).toBe('REC-9'));
  vi.setSystemTime(new Date('2026-11-01T00:05:00'));
  botonPorId('btn-imprimir-recibo').click();
  expect(papel.body.textContent).toContain('Fecha: 31/Octubre/2026');
  expect(papel.querySelector('td')?.textContent).toBe('ColegiaturaMensualidad de octubre');
});

test('whoever leaves the window while a payment is on its way is asked first, and not any more once it is booked', async () => {
  const seDeja = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));
  let contestar: ((respuesta: Response) => void) | undefined;
  await cobrarAAna(
    () =>
      new Promise((listo) => {
        contestar = listo;
      }),
  );
  await vi.waitFor(() => expect(contestar).toBeDefined());
  expect(seDeja()).toBe(false);
  contestar?.(datos({ folio_recibo: 'REC-9' }));
  await vi.waitFor(() => expect(leer('folio-pago')).toBe('REC-9'));
  expect(seDeja()).toBe(true);
});
