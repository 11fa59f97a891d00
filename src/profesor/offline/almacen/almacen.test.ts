import { forceCloseDatabase, IDBFactory } from 'fake-indexeddb';
import { unwrap } from 'idb';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { abrirPagina, almacenCon, notificaciones } from '../../../runtime/pagina-de-prueba';
import { empezarSalida } from '../../../runtime/sesion/salida';
import { OfflineDB } from './offline-db';

const AYER = '2026-10-12';
const HOY = '2026-10-13';
const LA_SEMANA_SIGUIENTE = '2026-10-20';

const tokenDe = (profesorId: string) => `x.${btoa(JSON.stringify({ profesorId }))}.x`;

const entrar = (profesor: string, institucion = 'orvic318') => {
  localStorage.setItem('tesmor_profesor_token', tokenDe(profesor));
  localStorage.setItem('tesmor_tenant_id', institucion);
};

const ocupado = () => Object.entries({ ...localStorage }).reduce((suma, par) => suma + par.join('').length, 0);

/** The key-value store takes so many characters more, and no further one. */
function dejarEspacio(caracteres: number) {
  const almacen = localStorage;
  const limite = ocupado() + caracteres;
  const setItem = (clave: string, valor: string) => {
    const anterior = clave in almacen ? clave.length + String(almacen[clave]).length : 0;
    if (ocupado() - anterior + clave.length + valor.length > limite)
      throw new DOMException('lleno', 'QuotaExceededError');
    almacen.setItem(clave, valor);
  };
  vi.stubGlobal('localStorage', almacenCon(setItem));
}

/** From now on the database gives up whatever it is asked, or only what it is to write. */
function deshacer(que: 'todo' | 'escrituras') {
  const abrir = IDBDatabase.prototype.transaction;
  vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementation(function (this: IDBDatabase, ...opciones) {
    const tx = abrir.apply(this, opciones);
    if (que === 'todo' || opciones[1] === 'readwrite') queueMicrotask(() => tx.abort());
    return tx;
  });
}

const quitarBase = ({ db }: OfflineDB) => forceCloseDatabase(unwrap(db as never) as never);

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(`${HOY}T10:20:00`), toFake: ['Date'] });
  vi.stubGlobal('indexedDB', new IDBFactory());
  abrirPagina('https://secundaria7.tesmor.example/profesor/pase-lista.html');
  entrar('P1');
});

const lote = (alumno: string, clase = '7', fecha = HOY) => ({
  id_horario_clase: clase,
  fecha,
  asistencias: [{ id_alumnado: alumno, estado: 'PRESENTE' }],
});

describe.each(['database', 'key-value store'])('on a page with the %s', (modo) => {
  beforeEach(() => {
    if (modo !== 'database') vi.stubGlobal('indexedDB', undefined);
  });

  test('what is captured waits whole, in its order, until it is deleted', async () => {
    const escrito = new OfflineDB();
    const primera = await escrito.encolarAsistencia({ ...lote('1'), timestamp: 5 } as never);
    for (const alumno of ['2', '3', '4']) await escrito.encolarAsistencia(lote(alumno));
    expect(primera).toMatchObject({ ...lote('1'), timestamp: Date.now(), estado_sync: 'PENDIENTE', intentos: 0 });
    expect(primera.id).toMatch(/^ATT_\d{13}_[0-9a-z]{4}$/);
    await escrito.encolarMovimiento({ id_horario_clase: 7, id_alumnado: 1, tipo_movimiento: 'REINGRESO' });
    await escrito.encolarEventoAgenda({ titulo: 'Junta', id_evento: 4 });

    const otraPagina = new OfflineDB();
    const enCola = await otraPagina.obtenerColaAsistencia();
    expect(enCola.map(({ asistencias }) => asistencias[0]?.id_alumnado)).toEqual(['1', '2', '3', '4']);
    expect(await otraPagina.obtenerColaMovimientos()).toMatchObject([
      { metodo_verificacion: 'MANUAL', observaciones: null },
    ]);
    const [edicion] = await otraPagina.obtenerColaEventosAgenda();
    expect(edicion).toMatchObject({ tipo_accion: 'ACTUALIZAR', payload: { titulo: 'Junta', id_evento: 4 } });
    expect(Object.keys(edicion?.payload ?? {})).toEqual(['titulo', 'id_evento']);

    expect(await otraPagina.eliminarDeColaAsistencia(primera.id)).toBe(true);
    expect(await otraPagina.eliminarDeColaAsistencia('desconocida')).toBe(true);
    expect(await otraPagina.obtenerColaAsistencia()).toHaveLength(3);
  });

  test('a phone whose clock is set right keeps the order in which it took the marks', async () => {
    await new OfflineDB().encolarAsistencia(lote('1'));
    vi.setSystemTime(Date.now() - 5 * 60_000);
    const otraPagina = new OfflineDB();
    await otraPagina.encolarAsistencia(lote('2'));
    otraPagina.encolarAsistenciaAlSalir(lote('3'));
    expect(await otraPagina.obtenerColaAsistencia()).toMatchObject([lote('1'), lote('2'), lote('3')]);
  });

  test('a roster holds who is in the class now, and marks only on their own day', async () => {
    const base = new OfflineDB();
    const alumno = { Nombre_Completo: 'Ana', Estado_Asistencia: 'AUSENTE', hora_acceso_plantel: '06:52' };
    await base.guardarAlumnosClase(7, [{ ...alumno, Id_Alumnado: 9 }, { Id_Alumnado: 10 }]);
    await base.guardarAlumnosClase(' 7 ', [{ ...alumno, Id_Alumnado: 9 }]);
    expect(await base.obtenerAlumnosClase('7')).toEqual([expect.objectContaining(alumno)]);
    const [despues] = (await base.obtenerAlumnosClase('7', LA_SEMANA_SIGUIENTE)) ?? [];
    expect(despues).toMatchObject({ Nombre_Completo: 'Ana' });
    expect(despues).not.toHaveProperty('Estado_Asistencia');
    expect(despues).not.toHaveProperty('hora_acceso_plantel');
    expect(await base.obtenerAlumnosClase('8')).toBe(null);
  });

  test('a day without a list of its own has the classes of the weekly timetable, with as many students as are stored', async () => {
    const base = new OfflineDB();
    await base.guardarHorario([
      { id_horario_clase: 7, dia_semana: 'Martes', nombre_materia: 'Física', hora_inicio: '10:20' },
      { id_horario_clase: 8, dia_semana: 'Miércoles', nombre_materia: 'Química', hora_inicio: '08:00' },
    ]);
    await base.guardarAlumnosClase(8, [{ Id_Alumnado: 1 }, { Id_Alumnado: 2 }]);
    expect(await base.obtenerClases('2026-10-14')).toMatchObject([
      { Id_Horario_Clase: 8, Nombre_Materia: 'Química', Hora_Inicio: '08:00', Total_Alumnos: 2 },
    ]);
    expect(await base.obtenerClases('2026-10-15')).toBe(null);
    await base.guardarClases(HOY, [{ Id_Horario_Clase: 1 }]);
    expect(await base.obtenerClases(HOY)).toMatchObject([{ Id_Horario_Clase: expect.anything() }]);
  });

  test('a newer timetable counts over what was stored of days to come, not over today', async () => {
    const base = new OfflineDB();
    const clase = { Id_Horario_Clase: 7, Hora_Inicio: '08:00' };
    for (const dia of [HOY, '2026-10-14', '2026-11-01']) await base.guardarClases(dia, [clase]);
    await base.guardarHorario([{ id_horario_clase: 7, dia_semana: 'Jueves', hora_inicio: '12:00' }]);
    expect(await base.obtenerClases(HOY)).toMatchObject([{ Hora_Inicio: '08:00' }]);
    expect([await base.obtenerClases('2026-10-14'), await base.obtenerClases('2026-11-01')]).toEqual([null, null]);
    expect(await base.obtenerClases('2026-10-15')).toMatchObject([{ Hora_Inicio: '12:00' }]);
    await base.guardarClases('2026-10-14', [clase]);
    expect(await base.obtenerClases('2026-10-14')).toHaveLength(1);
  });

  test('the timetable of a school year ends with it', async () => {
    const base = new OfflineDB();
    await base.guardarHorario([{ id_horario_clase: 7, dia_semana: 'Martes', Fin_Ciclo: '2026-10-20' }]);
    expect(await base.obtenerClases('2026-10-20')).toHaveLength(1);
    expect(await base.obtenerClases('2026-10-27')).toBe(null);
  });

  test('the home names classes its own way; the roll call finds them, with what it knew of them', async () => {
    const base = new OfflineDB();
    await base.guardarClases(HOY, [{ Id_Horario_Clase: 7, Total_Alumnos: 32, Asistencia_Tomada: true }]);
    const clases_hoy = [{ idHorarioClase: 7, materia: 'Física', horaInicio: '10:20', horaFin: '11:10', grupo: '3 B' }];
    expect(await base.guardarPaqueteOffline({ clases_hoy })).toBe(true);
    expect(await base.obtenerClases(HOY)).toMatchObject([
      {
        Nombre_Materia: 'Física',
        Hora_Inicio: '10:20',
        Nombre_Grupo: '3 B',
        Total_Alumnos: 32,
        Asistencia_Tomada: true,
      },
    ]);
  });

  test('a downloaded roster leaves marks alone that it cannot know', async () => {
    const base = new OfflineDB();
    const conMarca = [{ Id_Alumnado: 1, Estado_Asistencia: 'PRESENTE' }];
    const sinMarca = [{ Id_Alumnado: 1, Estado_Asistencia: null }];
    const marcaEn = async (clase: number) => (await base.obtenerAlumnosClase(clase))?.[0]?.Estado_Asistencia;

    await base.guardarAlumnosClase(7, conMarca);
    await base.guardarAlumnosClase(9, conMarca);
    const { id } = await base.encolarAsistencia(lote('1'));
    vi.advanceTimersByTime(1000);
    const pedido = await base.empezarPedido();
    vi.advanceTimersByTime(1000);
    await base.eliminarDeColaAsistencia(id);
    await base.guardarAlumnosClase(8, conMarca);
    const alumnos_por_clase = { 7: sinMarca, 8: sinMarca, 9: sinMarca };
    expect(await base.guardarPaqueteOffline({ alumnos_por_clase }, pedido)).toBe(true);
    expect([await marcaEn(7), await marcaEn(8), await marcaEn(9)]).toEqual(['PRESENTE', 'PRESENTE', null]);

    // A mark that is made while the roster is being stored is newer too.
    const descargada = base.archivarLista('9', sinMarca, await base.empezarPedido());
    vi.advanceTimersByTime(1000);
    await Promise.all([descargada, base.guardarAlumnosClase(9, conMarca)]);
    expect(await marcaEn(9)).toBe('PRESENTE');
  });

  test("yesterday's roll can be looked up without a network, though the week was downloaded since", async () => {
    const base = new OfflineDB();
    const marcas = async (clase: number, fecha = AYER) =>
      (await base.obtenerAlumnosClase(clase, fecha))?.map((alumno) => alumno.Estado_Asistencia);
    for (const clase of [7, 8])
      await base.guardarAlumnosClase(clase, [{ Id_Alumnado: 1, Estado_Asistencia: 'RETARDO' }], AYER);
    vi.advanceTimersByTime(1000);
    const descargados = [1, 2].map((Id_Alumnado) => ({ Id_Alumnado, estado_actual: null, Estado_Asistencia: null }));
    const alumnos_por_clase = { 7: descargados, 8: descargados };
    await base.guardarPaqueteOffline({ clases_hoy: [{ idHorarioClase: 8 }], alumnos_por_clase });
    expect([await marcas(7), await marcas(8, HOY)]).toEqual([
      ['RETARDO', undefined],
      [null, null],
    ]);
    expect(await marcas(7, HOY)).toEqual([undefined, undefined]);
  });

  test('the next teacher gets no copy and no capture of the last one, who finds their captures again', async () => {
    const deA = new OfflineDB();
    await deA.guardarPaqueteOffline({ clases_hoy: [{ idHorarioClase: 7 }], alumnos_por_clase: { 7: [{ id: 1 }] } });
    await deA.encolarAsistencia(lote('1'));
    await deA.encolarBitacora({ descripcion: 'de A' });
    localStorage.setItem('tesmor_offline_asistencias', 'de un alumno');

    entrar('P2');
    const deB = new OfflineDB();
    expect(await deB.obtenerClases(HOY)).toBe(null);
    expect(await deB.obtenerAlumnosClase(7)).toBe(null);
    expect(await deB.obtenerColaAsistencia()).toEqual([]);
    expect(await deB.obtenerColaBitacora()).toEqual([]);
    expect(localStorage.getItem('tesmor_offline_package_ts')).toBe(null);
    expect(localStorage.getItem('tesmor_offline_asistencias')).toBe('de un alumno');
    await deB.encolarBitacora({ descripcion: 'de B' });

    entrar('P1', 'tolmera');
    expect(await new OfflineDB().obtenerColaBitacora()).toEqual([]);
    entrar('P1');
    const otraVezA = new OfflineDB();
    expect(await otraVezA.obtenerColaAsistencia()).toHaveLength(1);
    expect(await otraVezA.obtenerColaBitacora()).toMatchObject([{ payload: { descripcion: 'de A' } }]);
  });

  test('what a teacher captures while another tab has signed in the office, or gone over to another school, waits for nobody else', async () => {
    const base = new OfflineDB();
    await base.guardarClases(HOY, [{ id: 7 }]);
    localStorage.removeItem('tesmor_profesor_token');
    localStorage.setItem('tesmor_token', 'de la oficina');
    await base.encolarAsistencia(lote('1'));
    localStorage.setItem('tesmor_tenant_id', 'tolmera');
    base.encolarAsistenciaAlSalir({ ...lote('2'), asistencias: [] });
    entrar('P1', 'tolmera');
    base.encolarAsistenciaAlSalir(lote('3'));

    expect(await new OfflineDB().obtenerColaAsistencia()).toEqual([]);
    entrar('P2');
    expect(await new OfflineDB().obtenerColaAsistencia()).toEqual([]);
    entrar('P1');
    expect(await new OfflineDB().obtenerColaAsistencia()).toHaveLength(3);
  });

  test('where a family has signed in, the roll can be taken in its teacher’s name, and nobody reads grades or the log', async () => {
    const base = new OfflineDB();
    await base.guardarPaqueteOffline({ clases_hoy: [{ id: 7 }], alumnos_por_clase: { 7: [{ id: 1 }] } });
    await base.guardarGradebookGrupo('7', [{ id: 1 }]);
    await base.guardarBitacoraLocal([{ id: 1 }]);
    localStorage.removeItem('tesmor_profesor_token');
    const reservado = () => Promise.all([base.obtenerGradebookGrupo('7'), base.obtenerBitacoraLocal()]);
    expect(await reservado()).toEqual([[{ id: 1 }], [{ id: 1 }]]);
    for (const rol of ['alumno', 'tutor']) {
      localStorage.setItem('tesmor_user_role', rol);
      expect(await new OfflineDB().obtenerAlumnosClase(7)).toHaveLength(1);
      expect(await reservado()).toEqual([null, null]);
    }
    await base.encolarAsistencia(lote('1'));

    entrar('P2');
    expect(await new OfflineDB().obtenerColaAsistencia()).toEqual([]);
    entrar('P1');
    expect(await new OfflineDB().obtenerColaAsistencia()).toHaveLength(1);
  });

  test('who signs out leaves no copy, not even one that arrives late, and finds the captures again', async () => {
    const paquete = { horario_semanal: [{ id: 7 }], clases_hoy: [{ id: 7 }], alumnos_por_clase: { 7: [{ id: 1 }] } };
    const base = new OfflineDB();
    expect(await base.guardarPaqueteOffline(paquete)).toBe(true);
    await base.guardarGrupos([{ Id_Grupo: 'A' }]);
    await base.encolarAsistencia(lote('1'));
    empezarSalida();
    localStorage.removeItem('tesmor_profesor_token');
    await base.olvidarCopias();
    expect(await base.guardarPaqueteOffline(paquete)).toBe(false);
    await base.guardarAlumnosClase(7, [{ id: 1 }]);
    expect([await base.obtenerClases(HOY), await base.obtenerAlumnosClase(7)]).toEqual([null, null]);
    expect(await base.obtenerGrupos()).toBe(null);
    expect(Object.keys(localStorage).filter((clave) => /offline_(?!cola_)/.test(clave))).toEqual([]);
    entrar('P1');
    expect(await new OfflineDB().obtenerColaAsistencia()).toMatchObject([lote('1')]);
  });

  test('a package that is being stored when its teacher signs out leaves nothing', async () => {
    const base = new OfflineDB();
    const guardarHorario = base.guardarHorario.bind(base);
    vi.spyOn(base, 'guardarHorario').mockImplementation(async (horario) => {
      const guardado = await guardarHorario(horario);
      empezarSalida();
      localStorage.removeItem('tesmor_profesor_token');
      await base.olvidarCopias();
      return guardado;
    });
    expect(await base.guardarPaqueteOffline({ horario_semanal: [{ id: 7 }], clases_hoy: [{ id: 7 }] })).toBe(false);
    expect(Object.keys(localStorage).filter((clave) => clave.includes('offline'))).toEqual([]);
  });
});

test('a page that ends before it has forgotten its teacher’s students leaves them to nobody else', async () => {
  const base = new OfflineDB();
  await base.guardarPaqueteOffline({ clases_hoy: [{ id: 7 }], alumnos_por_clase: { 7: [{ id: 1 }] } });
  localStorage.removeItem('tesmor_profesor_token');
  deshacer('escrituras');
  await expect(base.olvidarCopias()).rejects.toThrow();
  vi.restoreAllMocks();
  entrar('P2');
  const delSiguiente = new OfflineDB();
  expect([await delSiguiente.obtenerClases(HOY), await delSiguiente.obtenerAlumnosClase(7)]).toEqual([null, null]);
});

test('a page that ends before it has emptied the database for its teacher leaves that to the next page', async () => {
  await new OfflineDB().guardarClases(HOY, [{ id: 7 }]);
  entrar('P2');
  deshacer('escrituras');
  vi.spyOn(console, 'warn');
  await new OfflineDB().ready();
  const alCerrarse = { ...localStorage };
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalled());
  vi.restoreAllMocks();
  Object.assign(localStorage, alCerrarse);
  expect(await new OfflineDB().obtenerClases(HOY)).toBe(null);
});

test('attendance captured on a page without the database is read and deleted by one with it', async () => {
  const conBase = new OfflineDB();
  await conBase.encolarAsistencia(lote('2'));
  vi.setSystemTime(Date.now() - 1000);
  const { indexedDB } = globalThis;
  vi.stubGlobal('indexedDB', undefined);
  const { id } = await new OfflineDB().encolarAsistencia(lote('1'));
  vi.stubGlobal('indexedDB', indexedDB);

  const otraPagina = new OfflineDB();
  expect(await otraPagina.obtenerColaAsistencia()).toMatchObject([{ id }, {}]);
  await otraPagina.eliminarDeColaAsistencia(id);
  expect(await otraPagina.obtenerColaAsistencia()).toMatchObject([lote('2')]);
});

test('what a page left in a hurry lies in the database as soon as the next one opens', async () => {
  const base = new OfflineDB();
  await base.encolarAsistencia(lote('1'));
  base.encolarAsistenciaAlSalir(lote('2'));
  new OfflineDB();
  await vi.waitFor(() => expect(localStorage.getItem('tesmor_offline_cola_asistencia')).toBe('[]'));
  localStorage.clear(); // the browser died before it wrote it
  entrar('P1');
  expect(await new OfflineDB().obtenerColaAsistencia()).toMatchObject([lote('1'), lote('2')]);
});

test.each([
  [
    'has no room for',
    () =>
      vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
        throw new DOMException('lleno', 'QuotaExceededError');
      }),
  ],
  ['takes and does not commit', () => deshacer('escrituras')],
])('what the database %s waits in the key-value store, or is refused', async (_, fallar) => {
  const base = new OfflineDB();
  await base.ready();
  fallar();
  await base.encolarAsistencia(lote('1'));
  dejarEspacio(0);
  await expect(base.encolarAsistencia(lote('2'))).rejects.toThrow('lleno');
  vi.restoreAllMocks();
  expect(await new OfflineDB().obtenerColaAsistencia()).toMatchObject([lote('1')]);
});

test('a page that is left, and kept for who goes back, holds up nobody', async () => {
  const dejada = new OfflineDB();
  await dejada.ready();
  const tx = dejada.db?.transaction('metadata', 'readwrite');
  const seguir = (): unknown =>
    tx?.store
      .get('algo')
      .then(seguir)
      .catch(() => undefined);
  seguir();
  dispatchEvent(new Event('pagehide'));
  const siguiente = new OfflineDB();
  await siguiente.guardarGrupos([{ Id_Grupo: 'A' }]);
  expect(await siguiente.obtenerGrupos()).toHaveLength(1);
});

test('a phone that takes the database away gives it back', async () => {
  const base = new OfflineDB();
  await base.encolarAsistencia(lote('1'));
  quitarBase(base);
  await base.encolarAsistencia(lote('2'));
  expect(await base.obtenerColaAsistencia()).toHaveLength(2);
});

describe('a device that empties its store under an open page', () => {
  let base: OfflineDB;
  beforeEach(async () => {
    base = new OfflineDB();
    await base.guardarClases(HOY, [{ id: 7 }]);
    await base.encolarAsistencia(lote('1'));
    await base.leerColas();
  });

  test('gets back what waited to be sent, and what was asked of it meanwhile ends in peace', async () => {
    deshacer('todo');
    // A failure that nobody hears of fails the whole run.
    await Promise.all([base.leerColas(), base.obtenerClases(HOY), base.guardarAlumnosClase(7, [{ id: 1 }])]);
    vi.restoreAllMocks();
    vi.stubGlobal('indexedDB', new IDBFactory());
    quitarBase(base);
    await base.encolarAsistencia(lote('2'));
    await vi.waitFor(async () => expect(await base.obtenerColaAsistencia()).toMatchObject([lote('1'), lote('2')]));
  });

  test('and takes nothing back has its teacher told', async () => {
    vi.stubGlobal('indexedDB', { open: () => expect.fail('blocked') });
    quitarBase(base);
    dejarEspacio(0);
    await vi.waitFor(() => expect(notificaciones().join()).toContain('1 registro(s)'));
    await base.ready();
  });
});

test('in a full store copies make room for a capture, and nothing else does', async () => {
  const base = new OfflineDB();
  await base.guardarGradebookGrupo('1_FIS_A', 'x'.repeat(3000));
  await base.guardarHorario([{ dia_semana: 'Martes' }]);
  await base.encolarJustificacion({ detalle: 'primera' });
  localStorage.setItem('tesmor_offline_asistencias', 'y'.repeat(3000));
  dejarEspacio(10);

  await base.encolarCalificacionesParcial({ calificaciones: [{ idAlumnado: '1', calificacionFinal: 9 }] });
  expect(await new OfflineDB().obtenerColaCalificaciones()).toHaveLength(1);
  expect(await base.obtenerColaJustificaciones()).toHaveLength(1);
  expect(localStorage.getItem('tesmor_offline_asistencias')).toHaveLength(3000);
  expect(localStorage.getItem('tesmor_offline_horario_semanal')).not.toBe(null);
  await expect(base.encolarBitacora({ descripcion: 'z'.repeat(9000) })).rejects.toThrow('lleno');
});

test('a package that does not fit is not taken for stored', async () => {
  const base = new OfflineDB();
  await base.ready();
  dejarEspacio(2000);
  expect(await base.guardarPaqueteOffline({ clases_hoy: [{ id: 1, materia: 'x'.repeat(3000) }] })).toBe(false);
  expect(localStorage.getItem('tesmor_offline_package_ts')).toBe(null);
});

test.each([
  ['asistencia', lote('1'), true],
  ['asistencia', lote('2'), false],
  ['asistencia', lote('1', '8'), false],
  ['asistencia', lote('1', '7', LA_SEMANA_SIGUIENTE), false],
  ['asistencia', lote('1', '9'), true], // that class was opened here, and the school doesn't know yet
  ['asistencia', lote('1', '99'), false],
  ['calificaciones', { idActividad: '5', calificaciones: [{ idAlumnado: 3 }] }, true],
  ['calificaciones', { idActividad: 5, calificaciones: [{ idAlumnado: 4 }] }, false],
  ['calificaciones', { idPeriodo: 2, idMateria: 'FIS', idGrupo: 'A', calificaciones: [] }, true],
  ['calificaciones', { idPeriodo: 2, idMateria: 'FIS', idGrupo: 'B', calificaciones: [] }, false],
  ['agenda', { id_evento: 4 }, true],
  ['agenda', { titulo: 'nueva' }, false],
] as const)('a request to %s for %o would overtake what waits: %s', async (cola, cuerpo, alguna) => {
  const base = new OfflineDB();
  await base.encolarAsistencia(lote('1'));
  await base.encolarAsistencia({ ...lote('1', '9'), asistencias: [] });
  await base.encolarCalificacionesActividad(5, [{ idAlumnado: '3' }]);
  await base.encolarCalificacionesParcial({ idPeriodo: '2', idMateria: 'FIS', idGrupo: 'A', calificaciones: [] });
  await base.encolarEventoAgenda({ id_evento: '4' });
  await base.encolarEventoAgenda({ titulo: 'otra nueva' });
  expect(await base.hayAnterioresEnCola(cola, { ...cuerpo })).toBe(alguna);
});
