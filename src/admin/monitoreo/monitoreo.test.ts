import { beforeEach, expect, test, vi } from 'vitest';
import { botonPorId, porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { contarFiltros, esDelTurno } from './filtros';
import pagina from './monitoreo.page';
import { etiquetaDeCumplimiento, tonoDeSalud } from './vistas/directivo';

test.each([
  [{}, 'Todos los datos'],
  [{ idGrupo: '3-A' }, '1 filtro activo'],
  [{ turno: 'MAT', rango: 'semana' }, '2 filtros activos'],
])('the counter of %o says "%s"', (otros, texto) => {
  expect(contarFiltros({ turno: 'TODOS', idGrupo: 'TODOS', idPeriodo: 'TODOS', rango: 'hoy', ...otros })).toBe(texto);
});

test.each([
  ['TODOS', { turno: 'Mixto', idTurno: '' }, true],
  [' trn0009 ', { turno: 'Mixto', idTurno: 'TRN0009' }, true],
  ['mixto', { turno: 'Mixto', idTurno: 'T9' }, true],
  ['VES', { turno: 'Vespertino', idTurno: 'T2' }, true],
  ['VESPERTINO', { turno: 'Tarde', idTurno: 'TRN0002' }, true],
  ['VES', { turno: 'Matutino', idTurno: 'TRN0001' }, false],
  ['T9', { turno: 'Mixto', idTurno: 'T8' }, false],
])('shift %s and a classroom of %o: %s', (elegido, aula, esSuya) => {
  expect(esDelTurno(aula, elegido)).toBe(esSuya);
});

test('health and compliance have the colours of their limits', () => {
  expect([85, 84, 70, 69].map(tonoDeSalud)).toEqual(['ok', 'warn', 'warn', 'bad']);
  expect([90, 75, 74].map((una) => etiquetaDeCumplimiento(una)[0])).toEqual(['Excelente', 'Regular', 'Atención']);
});

const GRUPOS = [
  { Id_Grupo: ' G1 ', NomGrado: '1°', Grupo: 'A', Turno: 'Matutino', Id_Turno: 'TRN0001' },
  { Id_Grupo: 'G1', NomGrado: '1°', Grupo: 'A', Turno: 'Matutino', Id_Turno: 'TRN0001' },
  { Id_Grupo: 'G2', NomGrado: '', Grupo: 'B', Turno: '', Id_Turno: 'TRN0002' },
];

const enviar = (cuerpo: object, status = 200) => Response.json({ success: status === 200, ...cuerpo }, { status });

/** Server's answers by the end of their address. Tests replace single ones. */
let servidor: Record<string, () => Response | Promise<Response>>;
let pedidos: URL[];
let enviados: Record<string, string>[];

beforeEach(() => {
  abrirPagina('https://tolmera.tesmor.example/admin/monitoreo.html');
  document.body.innerHTML = pagina.body.markup;
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
  pedidos = [];
  enviados = [];
  servidor = {
    user: () => enviar({ user: { roleId: 1 } }),
    opciones: () => enviar({ data: { turnos: [{ Id_Turno: 'VES', Turno: 'Vespertino' }], grupos: GRUPOS } }),
    adaptativo: () => enviar({ data: {}, rolEfectivo: '3' }),
  };
  vi.stubGlobal('fetch', async (direccion: string, { body }: { body?: string } = {}) => {
    const pedida = new URL(direccion, location.href);
    pedidos.push(pedida);
    if (body) enviados.push(JSON.parse(body));
    return servidor[pedida.pathname.split('/').at(-1) ?? '']?.();
  });
  vi.resetModules(); // a page that was just opened
});

/** Waits long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);

const enCalma = () => esperar(() => expect(porId('loader-monitoreo-overlay').className).toBe('hidden'));
const dice = (id: string) => porId(id).textContent?.trim();

async function abrir() {
  await import('./monitoreo.entry');
  await esperar(() => expect(pedidos.some(({ pathname }) => pathname.endsWith('adaptativo'))).toBe(true));
  await enCalma();
}

async function elegir(id: string, valor: string) {
  const lista = porId(id, HTMLSelectElement);
  lista.value = valor;
  lista.dispatchEvent(new Event('change', { bubbles: true }));
}

const aulas = () => [...porId('select-filtro-grupo', HTMLSelectElement).options].map(({ text }) => text);

test('what the server leaves out is neither good nor bad, whatever it calls it', async () => {
  const data = { saludInstitucional: { score: null, estado: 'CRÍTICO' } };
  servidor.adaptativo = () => enviar({ data, rolEfectivo: '3' });
  await abrir();
  expect(['salud-puntos', 'salud-estado', 'directivo-cumplimiento', 'directivo-asistencia'].map(dice)).toEqual([
    '--',
    '',
    '--%',
    '--%',
  ]);
  expect(dice('lista-directivo-clases')).toBe('Sin registros de clases para el filtro actual');
  expect(dice('badge-rol-activo')).toBe('Mando directivo');
});

test('classrooms are listed once, and after a shift was chosen as they come', async () => {
  await abrir();
  expect(aulas()).toEqual(['Todas las aulas', '1° "A" — Matutino', 'B — General']);
  await elegir('select-filtro-grupo', 'G1');
  await elegir('select-filtro-turno', 'VES');
  expect(aulas()).toEqual(['Todos los grupos', '- B ()']);
  expect(pedidos.at(-1)?.search).toBe('?turno=VES&idGrupo=TODOS&idPeriodo=TODOS&rango=hoy&rolVista=3');
  porId('filtros', HTMLFormElement).reset();
  expect(aulas()).toHaveLength(4);
});

test('old figures say of when they are, until new ones come; who never had any says so', async () => {
  const { adaptativo } = servidor;
  servidor.adaptativo = () => enviar({ message: 'Sin servicio' }, 503);
  await abrir();
  expect(dice('aviso-cifras')).toContain('Aún no hay cifras que mostrar. Sin servicio');
  expect(dice('lista-directivo-clases')).toBe('Error de conexión.');

  Object.assign(servidor, { adaptativo });
  botonPorId('btn-actualizar').click();
  await enCalma();
  expect(dice('aviso-cifras')).toBe('');
  servidor.adaptativo = () => enviar({}, 500);
  await elegir('select-filtro-rango', 'semana');
  await enCalma();
  expect(dice('aviso-cifras')).toMatch(/Ves las cifras de las \d\d:\d\d, de antes de cambiar los filtros\./);
});

test("the newest request's answer stays, whichever comes last", async () => {
  await abrir();
  let llegaTarde = (_: Response) => {};
  servidor.adaptativo = () => new Promise((llega) => (llegaTarde = llega));
  await elegir('select-filtro-rango', 'semana');
  servidor.adaptativo = () => enviar({ data: { saludInstitucional: { score: 70 } } });
  await elegir('select-filtro-rango', 'parcial');
  await enCalma();
  llegaTarde(enviar({ data: { saludInstitucional: { score: 1 } } }));
  await new Promise((seguir) => setTimeout(seguir));
  expect(dice('salud-puntos')).toBe('70');
});

test('the view is that of the role which the server names, badge and title those of the perspective', async () => {
  await abrir();
  servidor.adaptativo = () => enviar({ data: { hoy: { Total_Ingresado_Hoy: 1234.5 } }, rolEfectivo: 8 });
  await elegir('select-perspectiva-rol', '7');
  expect(porId('vista-jefe-docentes').className).toBe('');
  await enCalma();
  expect([porId('vista-jefe-docentes').className, porId('vista-finanzas').className]).toEqual(['hidden', '']);
  expect(['titulo-panel-vista', 'finanzas-hoy', 'badge-filtro-contador'].map(dice)).toEqual([
    'Cumplimiento docente',
    '$1,234.50',
    'Todos los datos',
  ]);
});

const ventana = () => document.querySelector('.swal2-modal');
const dicho = (texto: string) => esperar(() => expect(ventana()?.textContent).toContain(texto));
const campoDe = (etiqueta: 'textarea' | 'select') => ventana()?.querySelector<HTMLTextAreaElement>(etiqueta);

function poner(etiqueta: 'textarea' | 'select', texto: string) {
  const campo = campoDe(etiqueta);
  if (campo) campo.value = texto;
  campo?.dispatchEvent(new Event('input', { bubbles: true }));
}

async function pulsar(boton: '.swal2-confirm' | '.swal2-cancel') {
  // The kit takes what has a size for visible; here even a hidden message has one.
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([] as unknown as DOMRectList);
  const pulsado = ventana()?.querySelector<HTMLButtonElement>(boton);
  await esperar(() => expect(pulsado?.disabled).toBe(false));
  pulsado?.click();
}

async function avisarATutoresDe(alumnosRiesgo: object[]) {
  servidor.adaptativo = () => enviar({ data: { alumnosRiesgo }, rolEfectivo: '3' });
  await abrir();
  botonPorId('btn-notificar-riesgo').click();
  await dicho('Mensaje oficial de Dirección');
  poner('textarea', 'Acuda a la escuela.');
  await pulsar('.swal2-confirm');
}

test.each([
  ['nobody answers', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['the server is in trouble', () => enviar({ message: 'Sin servicio.' }, 503)],
])(
  'a risk notice goes to one family after the other, never to nobody in particular, and twice to none unasked where %s',
  async (_, fallar) => {
    servidor['despachar-alerta'] = () => (enviados.length === 2 ? fallar() : enviar({ message: 'Enviado.' }));
    await avisarATutoresDe([
      { Nombre_Completo: 'ANA', Nro_de_Control: '100' },
      { Nombre_Completo: 'EVA', Nro_de_Control: ' ' },
      { Nombre_Completo: 'LUZ', Nro_de_Control: '300' },
    ]);
    await dicho('1 de 3 alumnos. No se sabe si salió para los de LUZ. Faltan: EVA (sin número de control).');
    await pulsar('.swal2-confirm');

    botonPorId('btn-notificar-riesgo').click();
    await dicho('Mensaje oficial de Dirección');
    expect(campoDe('textarea')?.value).toBe('Acuda a la escuela.');
    await pulsar('.swal2-confirm');
    await dicho('Si ya les llegó, les llegará dos veces.');
    expect(enviados).toHaveLength(2);
    await pulsar('.swal2-confirm');
    await dicho('a los tutores de 2 de 3 alumnos. Faltan: EVA (sin número de control).');
    expect(enviados.map(({ idDestino }) => idDestino)).toEqual(['100', '300', '300']);
  },
);

test('a notice that breaks down for one family still goes to the next one', async () => {
  servidor['despachar-alerta'] = () => (enviados.length === 1 ? enviar({}, 500) : enviar({ message: 'Enviado.' }));
  await avisarATutoresDe([
    { Nombre_Completo: 'ANA', Nro_de_Control: '100' },
    { Nombre_Completo: 'LUZ', Nro_de_Control: '300' },
  ]);
  await dicho('1 de 2 alumnos. No se sabe si salió para los de ANA.');
  expect(enviados.map(({ idDestino }) => idDestino)).toEqual(['100', '300']);
});

test('a family that reads no notice yet doesn’t count as told', async () => {
  servidor['despachar-alerta'] = () => enviar({ message: 'Enviado.', nadie_lo_oye: enviados.length === 1 });
  await avisarATutoresDe([
    { Nombre_Completo: 'ANA', Nro_de_Control: '100' },
    { Nombre_Completo: 'LUZ', Nro_de_Control: '300' },
  ]);
  await dicho('1 de 2 alumnos. Nadie usa su cuenta todavía en la familia de ANA: avisa por otro medio.');
});

const PROFESORES = [
  { Id_Profesor: 'P2', Nombre_Completo: 'RUIZ', Estado_Prof: 'Activo' },
  { Id_Profesor: 'P3', Nombre_Completo: 'SOSA', Estado_Prof: 'INACTIVO' },
  { Id_Profesor: 'P1', Nombre_Completo: 'ÁVILA', Estado_Prof: 'ACTIVO' },
];

test('a summons goes to one teacher of a list, and its text stays until the server has it', async () => {
  servidor.profesores = () => enviar({ data: PROFESORES });
  servidor.directiva = () => enviar({ message: 'El docente está de permiso.' }, 409);
  await abrir();
  const citar = async () => {
    botonPorId('btn-accion-citatorio-docente').click();
    await dicho('Motivo del citatorio');
    return campoDe('textarea')?.value;
  };
  expect(await citar()).toBe('');
  expect([...(campoDe('select')?.querySelectorAll('option') ?? [])].map(({ text }) => text)).toEqual([
    'Elige a un docente',
    'ÁVILA',
    'RUIZ',
  ]);
  poner('textarea', 'Faltan tres pases de lista.');
  await pulsar('.swal2-confirm');
  await dicho('citatorio:Elige a un docente');
  await pulsar('.swal2-cancel');
  await esperar(() => expect(ventana()).toBeNull());

  expect(await citar()).toBe('Faltan tres pases de lista.');
  poner('select', 'P2');
  await pulsar('.swal2-confirm');
  await dicho('El docente está de permiso.');
  expect(campoDe('textarea')?.value).toBe('Faltan tres pases de lista.');
  servidor.directiva = () => enviar({ message: 'Se citó a RUIZ.' });
  await pulsar('.swal2-confirm');
  await dicho('Se citó a RUIZ.');
  await pulsar('.swal2-confirm');
  expect(await citar()).toBe('');
  expect(enviados.map(({ idProfesor }) => idProfesor)).toEqual(['P2', 'P2']);
});

test('a class without a teacher reminds nobody', async () => {
  const clases = [{ Id_Horario_Clase: 'H1', Materia: 'Química', Estado_Clase: 'PENDIENTE_AHORA' }];
  servidor.adaptativo = () => enviar({ data: { docentes: { clases } }, rolEfectivo: '3' });
  await abrir();
  document.querySelector<HTMLButtonElement>('#lista-directivo-clases button')?.click();
  await dicho('La clase de Química no tiene un docente registrado');
  expect(enviados).toEqual([]);
});
