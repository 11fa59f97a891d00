import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, notificaciones } from '../../runtime/pagina-de-prueba';
import { cargarConfiguracion, prepararAjustes } from './ajustes';
import { prepararAlta, seleccionarUsuario } from './alta';
import { cambiarPaginaHistorial, historialComoCsv, prepararHistorial } from './historial';
import { pantalla } from './marcado';

/** Waits long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);
const lugar = <Elemento extends HTMLElement>(id: string) => document.getElementById(id) as Elemento;
const escribir = (id: string, valor: string) => {
  lugar<HTMLInputElement>(id).value = valor;
  lugar(id).dispatchEvent(new Event('input', { bubbles: true }));
};
const enviar = (formulario: string) => lugar<HTMLFormElement>(formulario).requestSubmit();

let contestar: (direccion: string) => Response;
let pedidos: [string, unknown?][];

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/sistema-qr.html');
  document.body.innerHTML = pantalla.markup;
  pedidos = [];
  contestar = () => Response.json({ success: true });
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (direccion: string, { body }: { body?: string }) => {
    pedidos.push(body ? [direccion, JSON.parse(body)] : [direccion]);
    return contestar(direccion);
  });
});

const registro = (numero: number) => ({
  Fecha_Registro: '2026-10-13T07:05:00',
  Id_Alumnado: numero,
  NombreAlumno: 'LUIS "EL GÜERO" PEÑA',
  TipoMovimiento: 'ENTRADA',
  Contexto: 'PLANTEL',
  Modo: 'ONLINE',
});

test('the history keeps its page when it is asked for anew, as far as there is one', async () => {
  let cuantos = 120;
  contestar = () => Response.json({ registros: Array.from({ length: cuantos }, (_, numero) => registro(numero)) });
  const historial = () => lugar('lista-historial').textContent;
  const cargar = prepararHistorial();
  await cargar();
  cambiarPaginaHistorial(2);
  expect(historial()).toContain('Mostrando 101-120 de 120 registros');
  expect(lugar('lista-historial').querySelectorAll('tbody tr')).toHaveLength(20);

  cuantos = 60;
  lugar<HTMLInputElement>('filtro-historial').querySelector('input')?.setAttribute('value', '2026-10-01');
  await cargar();
  expect(pedidos.at(-1)?.[0]).toBe('/api/qr/admin/historial?fechaInicio=2026-10-01');
  expect(historial()).toContain('Pág. 2 / 2');
  cuantos = 1;
  await cargar();
  expect(historial()).toMatch(/1 registro\s*$/);
  contestar = () => new Response('{}', { status: 404 });
  await cargar();
  expect(historial()).toContain('No hay registros de check-in');
  contestar = () => Response.json({}, { status: 500 });
  await cargar();
  expect(historial()).toContain('Error al cargar el historial');
});

test('the exported history quotes its cells, and ends without an empty line', () => {
  const fila = {
    fecha: '2026-10-13T07:05:00',
    idAlumno: '57',
    alumno: 'LUIS "EL GÜERO" PEÑA',
    movimiento: 'ENTRADA',
    contexto: 'PLANTEL',
    puntualidad: '',
    modo: 'ONLINE',
  };
  expect(historialComoCsv([fila, { ...fila, fecha: 'ayer' }]).split('\n')).toEqual([
    'Fecha/Hora,ID Alumno,Nombre,Movimiento,Contexto,Estado,Modo',
    '"13 oct 2026, 07:05","57","LUIS ""EL GÜERO"" PEÑA","ENTRADA","PLANTEL","","ONLINE"',
    '"ayer","57","LUIS ""EL GÜERO"" PEÑA","ENTRADA","PLANTEL","","ONLINE"',
  ]);
});

test('only somebody who was chosen is authorised, not whoever is typed over that name', async () => {
  const alGuardar = vi.fn();
  const abrir = prepararAlta(alGuardar);
  await abrir();
  contestar = () => Response.json({ usuarios: [{ id: 'P7', nombre: ' ANA RUIZ ', tipo: 'DIRECTIVO' }] });
  escribir('alta-buscar', 'a');
  escribir('alta-buscar', 'an');
  await esperar(() => expect(lugar('alta-resultados').textContent).toContain('ANA RUIZ'));
  expect(pedidos).toEqual([['/api/qr/admin/buscar-usuarios?q=an']]);

  lugar('alta-resultados').querySelector('button')?.click();
  expect(lugar<HTMLInputElement>('alta-buscar').value).toBe('ANA RUIZ');
  escribir('alta-buscar', 'EVA');
  enviar('alta-datos');
  await esperar(() => expect(lugar('alta-buscar-error').textContent).toBe('Debe seleccionar un usuario'));
  expect(pedidos.at(-1)).toEqual(['/api/qr/admin/buscar-usuarios?q=EVA']);

  seleccionarUsuario('P7', 'ANA RUIZ', 'DIRECTIVO');
  contestar = () => Response.json({ mensaje: 'Ya está en la lista.' }, { status: 409 });
  enviar('alta-datos');
  await esperar(() => expect(lugar('alta-datos').textContent).toContain('Ya está en la lista.'));
  contestar = () => Response.json({});
  enviar('alta-datos');
  await esperar(() => expect(alGuardar).toHaveBeenCalledOnce());
  expect(pedidos.at(-1)).toEqual([
    '/api/qr/admin/generadores',
    {
      idUsuario: 'P7',
      tipoUsuario: 'ADMINISTRATIVO',
      puedeGenerarPlantel: true,
      puedeGenerarClases: false,
      puedeDescargarOffline: false,
      notas: '',
    },
  ]);

  await abrir();
  enviar('alta-datos');
  expect(lugar('alta-buscar-error').textContent).toBe('Debe seleccionar un usuario');
});

test("settings can be saved once the school's own are there, and keep what a colleague has changed since", async () => {
  prepararAjustes();
  contestar = () => Response.json({}, { status: 500 });
  await cargarConfiguracion();
  expect(lugar('ajustes').classList).toContain('hidden');
  expect(lugar('lectura-de-ajustes').textContent).toContain('Error al cargar la configuración');

  const configuracion = { TOKEN_EXPIRACION_SEGUNDOS: '30', PERMITIR_MODO_OFFLINE: '0' };
  contestar = () => Response.json({ configuracion });
  lugar('lectura-de-ajustes').querySelector('button')?.click();
  await esperar(() => expect(lugar('ajustes').classList).not.toContain('hidden'));

  escribir('ajustes-refresco', '5');
  contestar = () => Response.json({ configuracion: { ...configuracion, TOKEN_EXPIRACION_SEGUNDOS: '60' } });
  enviar('ajustes');
  await esperar(() => expect(notificaciones()).toEqual(['Configuración guardada correctamente']));
  expect(pedidos.at(-1)?.[1]).toEqual({
    TOKEN_EXPIRACION_SEGUNDOS: '60',
    TOKEN_REFRESH_SEGUNDOS: '5',
    PERMITIR_MODO_OFFLINE: '0',
    VALIDAR_DISPOSITIVO_VINCULADO: '1',
    LOTE_OFFLINE_EXPIRACION_HORAS: '24',
  });
});
