import { beforeEach, expect, test, vi } from 'vitest';
import type { Alumno } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { registrarAcceso } from '../../tienda/asistencia/accesos';
import { abrirPorCaptura, guardarMarcas } from '../../tienda/asistencia/clases';
import { cortarTolerancia } from '../../tienda/asistencia/corte-tolerancia';
import { avisosDe } from '../../tienda/avisos/avisos';

const MINUTO = 60_000;
const HOY = '2026-10-13';
const API = '/api/profesor-asistencia';

let servidor: Awaited<ReturnType<typeof abrirPrueba>>;
let docente: ReturnType<typeof servidor.como>;
beforeEach(async () => {
  servidor = await abrirPrueba(`${HOY}T10:20:00`);
  docente = servidor.como('docente', 'profesor');
});

const clasesDelDia = async (fecha = HOY) => (await docente.pedir('GET', `${API}/clases-del-dia?fecha=${fecha}`)).data;
const lista = async (id: number, fecha = HOY) =>
  (await docente.pedir('GET', `${API}/smart-delta/${id}?fecha=${fecha}`)).data;
const asignacion = (id: number) => docente.tienda.asignacionDe(docente.tienda.horariosClase.get(id) ?? expect.fail());
const estadoDe = async (id: number, fecha?: string) => (await lista(id, fecha)).estado_activacion;

test('the day has a lesson that is over, one that is on and one to come', async () => {
  const [previa, actual, siguiente] = await clasesDelDia();
  expect(previa).toMatchObject({ Hora_Fin: '10:20', estado_lista: 'COMPLETADA', tiene_clase_siguiente: true });
  expect(actual).toMatchObject({ Hora_Inicio: '10:20', estado_lista: null, clase_activa: false });
  expect(actual.clase_previa_consecutiva.asistencias_registradas).toBe(previa.Total_Alumnos);
  expect(siguiente.Hora_Inicio > '11:10').toBe(true);

  const { alumnos, estado_activacion, clase } = await lista(actual.Id_Horario_Clase);
  expect(estado_activacion).toMatchObject({ puede_activar: true, es_en_curso: true, clase_activa: false });
  expect(alumnos.length).toBe(actual.Total_Alumnos);
  expect(alumnos.every((alumno: { estado_actual: unknown }) => alumno.estado_actual === null)).toBe(true);
  expect(clase.evasiones_detectadas).toBeGreaterThan(0);
  for (const distintivo of [
    { riesgo_sep80: true },
    { nivel_riesgo_ews: 'CRITICO' },
    { estatus_plantel: 'SIN_REGISTRO' },
  ])
    expect(alumnos).toContainEqual(expect.objectContaining(distintivo));
  expect(alumnos.some((alumno: { faltas_consecutivas: number }) => alumno.faltas_consecutivas > 1)).toBe(true);
});

const retardos = () =>
  avisosDe(docente.tienda, servidor.como('jefatura', 'personal').cuenta).filter(
    ({ Tipo }) => Tipo === 'DOCENTE_RETARDO',
  );

test.each([
  ['was open on a phone without a signal since the bell', `${HOY}T10:22:00`, '10:22', 0],
  ['was opened there long after the bell', `${HOY}T10:35:00`, '10:35', 1],
  ['opens only now', undefined, '10:45', 1],
])('of a class that %s the head of teachers hears what is true', async (_, abierta, horaActivacion, avisos) => {
  const [, { Id_Horario_Clase: idHorarioClase }] = await clasesDelDia();
  servidor.reloj.avanzar(25 * MINUTO);
  const timestamp_envio = servidor.reloj.ahora().getTime() + 3 * MINUTO; // the phone's clock is fast
  const timestamp_captura = abierta && Date.parse(abierta) + 3 * MINUTO;
  const cuerpo = { idHorarioClase, timestamp_captura, timestamp_envio };
  const { data } = await docente.pedir('POST', '/api/profesor-clases/activar', cuerpo);
  expect(data).toMatchObject({ horaActivacion, esRetardoDocente: avisos > 0 });
  expect(retardos()).toHaveLength(avisos);
});

const abrirSinRed = (id_horario_clase: number, hora: string) =>
  docente.pedir('POST', `${API}/registrar-masivo`, {
    id_horario_clase,
    fecha: HOY,
    asistencias: [],
    es_captura_offline: true,
    timestamp_captura: Date.parse(`${HOY}T${hora}:00`),
  });

test.each<[string, antes: (id: number) => Promise<unknown>, llega: string]>([
  ['nothing else has come', async () => {}, '10:45'],
  ['a first mark has come before it', (id) => telefono(0).marcar(id, 'PRESENTE'), '10:45'],
  [
    'another device of hers had it open later',
    (id) => docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: id }),
    '10:45',
  ],
  ['the lesson is over', async () => {}, '11:30'],
  ['it is the next day', async () => {}, '23:59'],
])('a class opened without a signal at 10:21 was given from then on, also where %s', async (_, antes, llega) => {
  docente.tienda.empezoVacia = true;
  const [, { Id_Horario_Clase: id, Total_Alumnos }] = await clasesDelDia();
  servidor.reloj.poner(`${HOY}T${llega}:00`);
  await antes(id);
  servidor.reloj.avanzar(MINUTO);
  docente = servidor.como('docente', 'profesor'); // the next day's session
  await abrirSinRed(id, '10:21');
  expect(await estadoDe(id, HOY)).toMatchObject({ clase_activa: true, hora_activacion: '10:21' });
  expect(retardos()).toEqual([]);
  await telefono(0).marcar(id, 'PRESENTE', Date.parse(`${HOY}T10:22:00`), 0, HOY);
  const sigue = llega < '11:15';
  expect(await estadoDe(id, HOY)).toMatchObject({ clase_activa: sigue, hora_activacion: '10:21' });
  const cierres = avisosDe(docente.tienda, docente.cuenta).filter(({ Tipo }) => Tipo === 'CLASE_CERRADA_AUTO');
  const texto = expect.stringContaining(`${Total_Alumnos - 1} alumnos quedaron sin marca`);
  expect(cierres).toEqual(llega === '11:30' ? [expect.objectContaining({ Mensaje: texto })] : []);
});

test('a late opening that comes late is told, once, and one that was closed meanwhile stays closed', async () => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  servidor.reloj.poner(`${HOY}T10:50:00`);
  for (const hora of ['10:45', '10:45', '10:40']) await abrirSinRed(id, hora);
  expect(retardos()).toMatchObject([{ Mensaje: expect.stringContaining('20 min después') }]);
  await docente.pedir('POST', '/api/profesor-clases/cerrar', { idClase: id, idHorarioClase: id });
  await abrirSinRed(id, '10:21');
  expect(await estadoDe(id)).toMatchObject({ motivo_bloqueo: 'CERRADA', hora_activacion: '10:21' });
  expect(retardos()).toEqual([]);
});

test('a subject allows absences by the number of its lessons', async () => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const permitidas = async () => {
    const [{ faltas_restantes_sep80, total_faltas_materia }] = (await lista(id)).alumnos.filter(
      (alumno: { riesgo_sep80: boolean }) => !alumno.riesgo_sep80,
    );
    return faltas_restantes_sep80 + total_faltas_materia;
  };
  const { horariosClase } = docente.tienda;
  const asignacion = horariosClase.get(id)?.Id_Asignacion;
  const otros = [...horariosClase.values()].filter(
    (uno) => uno.Id_Asignacion === asignacion && uno.Id_Horario_Clase !== id,
  );
  expect(await permitidas()).toBeGreaterThan(2 * otros.length);
  for (const { Id_Horario_Clase } of otros) horariosClase.delete(Id_Horario_Clase);
  expect(await permitidas()).toBe(2); // of thirteen weeks
});

test('a lesson goes through its states as the clock moves', async () => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const activar = () => docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: ` ${id} ` });
  const alas = (hora: string) => servidor.reloj.poner(`${HOY}T${hora}:00`);

  alas('10:09');
  expect(await estadoDe(id)).toMatchObject({ motivo_bloqueo: 'ANTICIPADO', ventana_inicio: '10:10' });
  expect(await activar()).toMatchObject({ success: false, message: expect.stringContaining('inicia a las 10:20') });
  alas('10:12');
  expect(await estadoDe(id)).toMatchObject({ puede_activar: true, es_en_curso: false });
  alas('11:12');
  expect(await estadoDe(id)).toMatchObject({ puede_activar: true, es_extemporaneo: true });
  alas('14:00');
  expect(await estadoDe(id)).toMatchObject({ motivo_bloqueo: 'EXPIRADO', puede_activar: false });
  expect(await estadoDe(id, '2026-10-20')).toMatchObject({ motivo_bloqueo: 'FECHA_DISTINTA' });

  alas('10:35');
  expect((await activar()).data).toMatchObject({ esRetardoDocente: true, minutosDesfase: 15, horaActivacion: '10:35' });
  alas('11:14');
  expect(await estadoDe(id)).toMatchObject({ clase_activa: true });
  alas('11:15');
  expect(await estadoDe(id)).toMatchObject({ clase_activa: false, motivo_bloqueo: 'CERRADA_AUTO' });
  expect((await activar()).data).toMatchObject({ esRetardoDocente: false }); // the roll was taken on paper
  expect(retardos()).toMatchObject([{ Mensaje: expect.stringContaining('15 min después') }]);
  alas('11:40');
  expect(await estadoDe(id)).toMatchObject({ clase_activa: true, hora_activacion: '11:15' });
  await docente.pedir('POST', '/api/profesor-clases/cerrar', { idClase: 1, idHorarioClase: id });
  expect(await estadoDe(id)).toMatchObject({ motivo_bloqueo: 'CERRADA', clase_cerrada: true });
  expect((await activar()).success).toBe(false);
});

test('on a Saturday its own lessons can be opened and marked, those of the next Monday cannot', async () => {
  servidor.reloj.poner('2026-10-17T10:20:00');
  docente = servidor.como('docente', 'profesor');
  const pasar = async (fecha: string) => {
    const [, { Id_Horario_Clase: id }] = await clasesDelDia(fecha);
    const { alumnos, estado_activacion } = await lista(id, fecha);
    const activada = await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: id });
    const marcada = await docente.pedir('POST', `${API}/registrar-masivo`, {
      id_horario_clase: id,
      fecha,
      asistencias: [{ id_alumnado: alumnos[0].Id_Alumnado, estado: 'PRESENTE' }],
    });
    return [estado_activacion.motivo_bloqueo, activada.success, marcada.success];
  };
  expect(await pasar('2026-10-17')).toEqual([null, true, true]);
  expect(await pasar('2026-10-19')).toEqual(['FECHA_DISTINTA', false, false]);
});

test('where nobody uses the gate no roll says who has not come through it', async () => {
  const sinEntrada = async () => {
    const [, { Id_Horario_Clase: id }] = await clasesDelDia();
    return (await lista(id)).alumnos.filter((uno: { estatus_plantel: unknown }) => uno.estatus_plantel).length;
  };
  expect(await sinEntrada()).toBeGreaterThan(0);
  docente.tienda.empezoVacia = true;
  expect(await sinEntrada()).toBe(0);
});

test('a roll that was taken on paper comes the next morning and counts, and no page takes its class for one of today', async () => {
  docente.tienda.empezoVacia = true;
  const [{ Id_Horario_Clase: id }] = await clasesDelDia();
  for (const alumno of docente.tienda.alumnosDe(asignacion(id)))
    registrarAcceso(docente.tienda, alumno, {
      movimiento: 'ENTRADA',
      metodo: 'QR',
      momento: new Date(`${HOY}T08:00`),
    });
  servidor.reloj.avanzar(22 * 60 * MINUTO);
  docente = servidor.como('docente', 'profesor');
  const yaSabia = avisosDe(docente.tienda, docente.cuenta).length;
  const { alumnos, estado_activacion } = await lista(id, HOY);
  expect(estado_activacion).toMatchObject({ motivo_bloqueo: 'CERRADA_AUTO', clase_cerrada: true, clase_activa: false });
  const asistencias = alumnos.map(({ id_alumnado }: { id_alumnado: number }, lugar: number) => ({
    id_alumnado,
    estado: lugar ? 'PRESENTE' : 'AUSENTE',
  }));
  const anunciar = vi.spyOn(docente.tienda.eventos, 'enviar');
  const guardar = async (marcas: object[]) => {
    await docente.pedir('POST', `${API}/registrar-masivo`, { id_horario_clase: id, fecha: HOY, asistencias: marcas });
    servidor.reloj.avanzar(MINUTO);
    servidor.escuelas.ponerAlDia();
  };
  await guardar(asistencias.map((una: object) => ({ ...una, estado: 'AUSENTE' }))); // "Todos ausentes" comes first
  await guardar(asistencias);
  expect(docente.tienda.avisos.filter(({ Tipo }) => Tipo === 'DISCREPANCIA_AULA')).toEqual([]);
  const anunciado = anunciar.mock.calls.map(([nombre]) => nombre);
  expect(anunciado).toContain('asistencia_guardada');
  expect(anunciado.filter((nombre) => nombre.startsWith('clase_'))).toEqual([]);
  expect((await lista(id, HOY)).alumnos[0].total_faltas_materia).toBe(1);
  expect(avisosDe(docente.tienda, docente.cuenta)).toHaveLength(yaSabia);
});

test.each([
  ['late in the lesson', `${HOY}T10:40`, '10:40', 20],
  ['after it', `${HOY}T14:30`, '10:20', 0],
  ['early the next morning', '2026-10-14T07:05', '10:20', 0],
])(
  'who is marked as late %s reads no more minutes than the teacher knew of',
  async (_, cuando, Hora, RetrasoMinutos) => {
    const [, { Id_Horario_Clase: id }] = await clasesDelDia();
    servidor.reloj.poner(`${cuando}:00`);
    const alumno = servidor.como('alumno', 'alumno');
    const asistencias = [{ id_alumnado: (alumno.cuenta.persona as Alumno).Id_Alumnado, estado: 'RETARDO' }];
    const lote = { id_horario_clase: id, fecha: HOY, asistencias };
    await servidor.como('docente', 'profesor').pedir('POST', `${API}/registrar-masivo`, lote);
    const { historial } = await alumno.pedir('GET', '/api/alumno/dashboard/historial-asistencia');
    expect(historial).toContainEqual(expect.objectContaining({ Tipo: 'AULA', Fecha: HOY, Hora, RetrasoMinutos }));
  },
);

test('who came late to a lesson that began at another hour that day keeps his minutes once that is restored', async () => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const control = servidor.como('control', 'personal');
  await control.pedir('POST', `/api/horarios-clases/ajustar/${id}`, {
    nuevaHoraInicio: '10:30',
    nuevaHoraFin: '11:10',
  });
  servidor.reloj.avanzar(18 * MINUTO);
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: id });
  const alumno = servidor.como('alumno', 'alumno');
  const asistencias = [{ id_alumnado: (alumno.cuenta.persona as Alumno).Id_Alumnado, estado: 'RETARDO' }];
  await docente.pedir('POST', `${API}/registrar-masivo`, { id_horario_clase: id, fecha: HOY, asistencias });
  await control.pedir('POST', `/api/horarios-clases/restaurar/${id}`);
  const { historial } = await alumno.pedir('GET', '/api/alumno/dashboard/historial-asistencia');
  expect(historial).toContainEqual(expect.objectContaining({ Tipo: 'AULA', Hora: '10:38', RetrasoMinutos: 8 }));
});

test('marks are kept by lesson and day, and families hear when asked to', async () => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const alumno = docente.tienda.cuentaDe('alumno', 'alumno')?.persona as { Id_Alumnado: number };
  const marcar = (estado: string, ademas: object = {}) =>
    docente.pedir('POST', `${API}/registrar-masivo`, {
      id_horario_clase: String(id),
      fecha: HOY,
      asistencias: [{ id_alumnado: String(alumno.Id_Alumnado), estado, observaciones: null }],
      ...ademas,
    });
  const suMarca = async (fecha?: string) =>
    (await lista(id, fecha)).alumnos.find((uno: typeof alumno) => uno.Id_Alumnado === alumno.Id_Alumnado).estado_actual;

  const tutor = servidor.como('tutor', 'tutor');
  const sinLeer = async () => (await tutor.pedir('GET', '/api/notifications/unread-count')).unreadCount;
  const antes = await sinLeer();
  await marcar('PRESENTE');
  expect([await suMarca(), await sinLeer()]).toEqual(['PRESENTE', antes]);
  await marcar('AUSENTE', { notificar_tutores: true });
  servidor.reloj.avanzar(60 * MINUTO);
  expect([await suMarca(), await sinLeer()]).toEqual(['AUSENTE', antes + 1]);
  expect(await suMarca('2026-10-20')).toBe(null);
  expect((await marcar('PRESENTE', { fecha: '2026-10-20' })).estado).toBe(422);
});

test.each<[string, marcas: [estado: string, trasMinutos: number, avisa: boolean][], oye: RegExp[]]>([
  [
    'that was a slip',
    [
      ['AUSENTE', 0, true],
      ['PRESENTE', 1, true],
    ],
    [],
  ],
  [
    'of who came late',
    [
      ['AUSENTE', 0, true],
      ['RETARDO', 20, true],
    ],
    [/llegó tarde a/],
  ],
  [
    'that a phone without a network corrects later',
    [
      ['AUSENTE', 0, true],
      ['PRESENTE', 120, false],
    ],
    [/no asistió a/, /sí asistió a/],
  ],
  [
    'that turns out the next day',
    [
      ['PRESENTE', 0, true],
      ['AUSENTE', 24 * 60, true],
    ],
    [/no asistió a .*13 oct/],
  ],
  ['that nobody is to hear of', [['AUSENTE', 0, false]], []],
  [
    'that was saved before it was to hear',
    [
      ['AUSENTE', 0, false],
      ['', 5, true],
    ],
    [/no asistió a/],
  ],
  [
    'that it was to hear of by mistake',
    [
      ['AUSENTE', 0, true],
      ['', 1, true],
      ['', 2, false],
    ],
    [],
  ],
])('a family hears the truth of an absence %s', async (_, marcas, oye) => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const tutor = servidor.como('tutor', 'tutor');
  const { persona } = servidor.como('alumno', 'alumno').cuenta;
  const antes = avisosDe(tutor.tienda, tutor.cuenta).length;
  let pasados = 0;
  for (const [estado, trasMinutos, notificar_tutores] of marcas) {
    servidor.reloj.avanzar((trasMinutos - pasados) * MINUTO);
    pasados = trasMinutos;
    servidor.escuelas.ponerAlDia();
    await servidor.como('docente', 'profesor').pedir('POST', `${API}/registrar-masivo`, {
      id_horario_clase: id,
      fecha: HOY,
      notificar_tutores,
      asistencias: estado ? [{ id_alumnado: (persona as Alumno).Id_Alumnado, estado }] : [],
    });
  }
  servidor.reloj.avanzar(60 * MINUTO);
  servidor.escuelas.ponerAlDia();
  const nuevos = avisosDe(tutor.tienda, tutor.cuenta).slice(0, -antes).reverse();
  expect(nuevos.map(({ Mensaje }) => Mensaje)).toEqual(oye.map((una) => expect.stringMatching(una)));
});

/** Leaves today's other lessons without a roll. */
const dejarLoQueSigue = () => {
  for (const id of docente.tienda.profesores.keys()) docente.tienda.enVivo.add(id);
};

test.each([
  [
    'before the class',
    [],
    ['PRESENTE'],
    [/registro de entrada hoy/, /sí asistió al plantel: tiene asistencia en Matemáticas III \(13 oct, 10:20\)/],
  ],
  ['during it', ['RETARDO'], [], [/registro de entrada hoy/, /tiene asistencia en/]],
  ['and is not in class either', [], ['AUSENTE'], [/registro de entrada hoy/]],
  ['whom the teacher had by mistake', [], ['PRESENTE', 'AUSENTE'], [/entrada hoy/, /tiene asistencia/, /no asistió a/]],
])('a family that hears of a child without an entry %s hears what the roll says', async (_, antes, despues, oye) => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const tutor = servidor.como('tutor', 'tutor');
  const alumno = servidor.como('alumno', 'alumno').cuenta.persona as Alumno;
  dejarLoQueSigue();
  const yaSabia = avisosDe(tutor.tienda, tutor.cuenta).length;
  const marcar = async (estado: string) => {
    const asistencias = [{ id_alumnado: alumno.Id_Alumnado, estado }];
    await servidor
      .como('docente', 'profesor')
      .pedir('POST', `${API}/registrar-masivo`, { id_horario_clase: id, fecha: HOY, asistencias });
  };
  const pasarUnaHora = () => {
    servidor.reloj.avanzar(60 * MINUTO);
    servidor.escuelas.ponerAlDia();
  };
  for (const estado of antes) await marcar(estado);
  cortarTolerancia(tutor.tienda, [alumno], false);
  if (antes.length) pasarUnaHora();
  for (const estado of despues) {
    await marcar(estado);
    pasarUnaHora();
  }
  const nuevos = avisosDe(tutor.tienda, tutor.cuenta).slice(0, -yaSabia).reverse();
  expect(nuevos.map(({ Mensaje }) => Mensaje)).toEqual(oye.map((una) => expect.stringMatching(una)));
});

test('a family that knows only from a teacher that a child came hears when the next class misses him, and so does he', async () => {
  const { tienda, cuenta } = servidor.como('tutor', 'tutor');
  const { cuenta: suya } = servidor.como('alumno', 'alumno');
  const alumno = suya.persona as Alumno;
  const yaSabia = avisosDe(tienda, cuenta).length;
  dejarLoQueSigue();
  cortarTolerancia(tienda, [alumno], false);
  const clases = tienda.semanaDe(alumno).filter((una) => una.Dia_Semana === 'Martes' && una.Hora_Inicio >= '10:20');
  for (const [lugar, estado] of (['PRESENTE', 'AUSENTE', 'AUSENTE'] as const).entries()) {
    const clase = clases[lugar] ?? expect.fail();
    abrirPorCaptura(tienda, clase, HOY, servidor.reloj.ahora().getTime());
    guardarMarcas(tienda, clase, HOY, [{ alumno, estado, seCuenta: lugar === 1 }]);
    servidor.reloj.avanzar(50 * MINUTO);
    servidor.escuelas.ponerAlDia();
  }
  const nuevos = avisosDe(tienda, cuenta).slice(0, -yaSabia).reverse();
  expect(nuevos.map(({ Mensaje }) => Mensaje)).toEqual(
    [/entrada hoy/, /tiene asistencia/, /entrada hoy y no asistió a .*11:10/].map((una) => expect.stringMatching(una)),
  );
  expect(avisosDe(tienda, suya)[0]).toMatchObject({
    Tipo: 'CLASE_FALTA',
    Mensaje: expect.stringMatching(/no asistió a .*11:10/),
  });
});

/** A phone whose clock is so many minutes ahead. */
const telefono = (adelanto: number) => {
  const ahora = () => servidor.reloj.ahora().getTime() + adelanto * MINUTO;
  return {
    ahora,
    /** Marks the lesson's first student. `hecha` is when, by this phone; `tarda`: milliseconds on the way. */
    async marcar(id: number, estado: string, hecha = ahora(), tarda = 0, fecha = HOY) {
      const timestamp_envio = ahora();
      servidor.reloj.avanzar(tarda);
      const asistencias = [{ id_alumnado: docente.tienda.alumnosDe(asignacion(id))[0]?.Id_Alumnado, estado }];
      const lote = { id_horario_clase: id, fecha, asistencias, timestamp_captura: hecha, timestamp_envio };
      return docente.pedir('POST', `${API}/registrar-masivo`, lote);
    },
  };
};

test.each([
  ['a day ahead', 1, '2026-10-14'],
  ['a day behind', -1, '2026-10-12'],
])('a roll from a phone whose clock is %s is of the day on which it was taken', async (_, dias, fecha) => {
  const deHoy: { Id_Horario_Clase: number }[] = await clasesDelDia();
  const deEseDia: typeof deHoy = await clasesDelDia(fecha);
  const [suya = 0, otra = 0] = deHoy.flatMap(({ Id_Horario_Clase: una }) =>
    deEseDia.flatMap(({ Id_Horario_Clase: otra }) => (asignacion(una) === asignacion(otra) ? [una, otra] : [])),
  );
  const movil = telefono(dias * 24 * 60);
  expect(await movil.marcar(otra, 'RETARDO', movil.ahora() - 20 * MINUTO, 0, fecha)).toMatchObject({ success: true });
  expect((await lista(suya)).alumnos[0].estado_actual).toBe('RETARDO');
});

test.each([
  ['with the right time', 0, 0],
  ['that is ten minutes ahead', 10, 0],
  ['that is ten minutes behind', -10, 0],
  ['that meets one ten minutes ahead', 0, 10],
  ['that meets one ten minutes behind', 0, -10],
])('of two phones the newer mark stays, also when the older one comes later: one %s', async (_, suyo, otro) => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const [sinRed, conRed] = [telefono(suyo), telefono(otro)];
  const hecha = sinRed.ahora();
  servidor.reloj.avanzar(3 * MINUTO);
  await conRed.marcar(id, 'PRESENTE');
  servidor.reloj.avanzar(3 * MINUTO);
  const tarde = await sinRed.marcar(id, 'AUSENTE', hecha);
  const [alumno] = (await lista(id)).alumnos;
  expect(alumno.estado_actual).toBe('PRESENTE');
  expect(tarde).toMatchObject({
    success: true,
    message: `Ya había una marca más reciente: ${alumno.nombre_completo}, Presente (10:23).`,
    data: { marcas_vigentes: [{ id_alumnado: alumno.id_alumnado, estado: 'PRESENTE' }] },
  });
  expect(await sinRed.marcar(id, 'RETARDO')).toMatchObject({ data: { marcas_vigentes: [] } });
  expect((await lista(id)).alumnos[0].estado_actual).toBe('RETARDO');
});

test.each([
  [11, 0],
  [11, 10],
  [11, -10],
  [120, 0],
])(
  'a correction counts although the mark before it took %i seconds: clock %i minutes off',
  async (segundos, adelanto) => {
    const [, { Id_Horario_Clase: id }] = await clasesDelDia();
    const { ahora, marcar } = telefono(adelanto);
    await marcar(id, 'AUSENTE', ahora(), segundos * 1000);
    await marcar(id, 'PRESENTE', ahora() - 7000);
    expect((await lista(id)).alumnos[0].estado_actual).toBe('PRESENTE');
  },
);

test.each([{}, { solo_sin_marca: true }])(
  'a roll that was taken a minute before the bell counts although it comes the next day: %o',
  async (marca) => {
    const [, { Id_Horario_Clase: id }] = await clasesDelDia();
    servidor.reloj.poner(`${HOY}T10:19:00`);
    const timestamp_captura = servidor.reloj.ahora().getTime();
    servidor.reloj.avanzar(24 * 60 * MINUTO);
    const { data } = await servidor.como('docente', 'profesor').pedir('POST', `${API}/registrar-masivo`, {
      id_horario_clase: id,
      fecha: HOY,
      asistencias: docente.tienda
        .alumnosDe(asignacion(id))
        .map(({ Id_Alumnado }) => ({ id_alumnado: Id_Alumnado, estado: 'RETARDO', timestamp_captura, ...marca })),
      es_captura_offline: true,
      timestamp_captura,
      timestamp_envio: servidor.reloj.ahora().getTime(),
    });
    expect(data.marcas_vigentes).toEqual([]);
  },
);

test('a batch with a student of another class is refused whole, with his name', async () => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const { alumnos } = await lista(id);
  const ajeno = [...docente.tienda.alumnos.values()].find(({ Id_Grado }) => Id_Grado === '1');
  const asistencias = [alumnos[0].Id_Alumnado, ajeno?.Id_Alumnado].map((id_alumnado) => ({
    id_alumnado,
    estado: 'PRESENTE',
  }));
  const lote = { id_horario_clase: id, fecha: HOY, asistencias, es_captura_offline: true };
  expect(await docente.pedir('POST', `${API}/registrar-masivo`, lote)).toMatchObject({
    estado: 422,
    message: expect.stringContaining(ajeno?.Nombre_Completo ?? '-'),
  });
  expect((await lista(id)).alumnos[0].estado_actual).toBe(null);
});

test('a student on a pass is out of the room and returns to the mark he had', async () => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  const { alumnos } = await lista(id);
  const mover = (tipo_movimiento: string, ademas: object) =>
    docente.pedir('POST', `${API}/movimiento-alumno`, {
      id_horario_clase: id,
      id_alumnado: alumnos[3].Id_Alumnado,
      tipo_movimiento,
      ...ademas,
    });
  await mover('SALIDA_TEMPORAL', { motivo: 'Sanitario', tiempo_tolerado: 8, estado_restaurar: 'RETARDO' });
  await mover('SALIDA_TEMPORAL', {}); // a phone that got no answer leaves fields out when it sends this again
  servidor.reloj.avanzar(5 * 60_000);
  expect((await lista(id)).alumnos[3]).toMatchObject({
    en_salida_temporal: true,
    minutos_en_banio: 5,
    estado_previo_banio: 'RETARDO',
  });
  await mover('REINGRESO', { duracion_segundos: 300 });
  await mover('REINGRESO', {});
  expect((await lista(id)).alumnos[3]).toMatchObject({ en_salida_temporal: false, estado_actual: 'RETARDO' });
});

test('teachers reach neither the lessons of others nor those of another school', async () => {
  const [, { Id_Horario_Clase: id }] = await clasesDelDia();
  expect((await servidor.como('docente.nuevo', 'profesor').pedir('GET', `${API}/lista/${id}`)).estado).toBe(403);
  const deTolmera = servidor.como('docente', 'profesor', 'tolmera');
  expect((await deTolmera.pedir('GET', `${API}/lista/${id}`)).estado).toBe(422);
  const { data } = await deTolmera.pedir('GET', `${API}/clases-del-dia`);
  expect(data.length).toBeGreaterThan(0);
  for (const { Id_Horario_Clase } of data) expect(docente.tienda.horariosClase.has(Id_Horario_Clase)).toBe(false);
});

/** Opens the lesson that is on. Of its first three students one has checked in by code. */
async function conUnoRegistrado() {
  const [{ Id_Horario_Clase: previa }, { Id_Horario_Clase: id }] = await clasesDelDia();
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: id });
  const alumnos = docente.tienda.alumnosDe(asignacion(id)).slice(0, 3);
  const { qrData } = await docente.pedir('POST', '/api/qr/generar', { puntoAcceso: 'ENTRADA_CLASE', idClase: id });
  const cuerpo = { qrData, tipoMovimiento: 'ENTRADA', deviceId: 'DEV_1' };
  await servidor.como(alumnos[0]?.CURP ?? '', 'alumno').pedir('POST', '/api/asistencia-movil/check-in-web', cuerpo);
  servidor.reloj.avanzar(MINUTO);
  return {
    id,
    previa,
    marcar(clase: number, estado: string, ademas = {}, cuales = alumnos) {
      const asistencias = cuales.map(({ Id_Alumnado: id_alumnado }) => ({ id_alumnado, estado, ...ademas }));
      const timestamp_envio = servidor.reloj.ahora().getTime();
      return docente.pedir('POST', `${API}/registrar-masivo`, {
        id_horario_clase: clase,
        asistencias,
        timestamp_envio,
      });
    },
    marcas: async () =>
      (await lista(id)).alumnos.slice(0, 3).map((alumno: { estado_actual: unknown }) => alumno.estado_actual),
  };
}

test('who has checked in stays so when whoever has no mark becomes absent, and who is not there is absent', async () => {
  const { id, marcar, marcas } = await conUnoRegistrado();
  const { data } = await marcar(id, 'AUSENTE', { solo_sin_marca: true });
  expect(data.marcas_vigentes).toMatchObject([{ estado: 'PRESENTE' }]);
  expect(await marcas()).toEqual(['PRESENTE', 'AUSENTE', 'AUSENTE']);
});

test.each([
  ['RETARDO', 'RETARDO'],
  ['AUSENTE', 'PRESENTE'],
])(
  'who reads the code after his teacher has marked him %s without a signal is %s, as with one',
  async (marca, queda) => {
    const sinRed = telefono(0);
    const hecha = sinRed.ahora();
    servidor.reloj.avanzar(MINUTO);
    const { id, marcas } = await conUnoRegistrado();
    await sinRed.marcar(id, marca, hecha);
    expect((await marcas())[0]).toBe(queda);
  },
);

test('who has gone out since he read the code stays out when a mark comes that his teacher made before, without a signal', async () => {
  const sinRed = telefono(0);
  const hecha = sinRed.ahora();
  servidor.reloj.avanzar(MINUTO);
  const { id, marcas } = await conUnoRegistrado();
  await docente.pedir('POST', `${API}/movimiento-alumno`, {
    id_horario_clase: id,
    id_alumnado: docente.tienda.alumnosDe(asignacion(id))[0]?.Id_Alumnado,
    tipo_movimiento: 'SALIDA_TEMPORAL',
  });
  await sinRed.marcar(id, 'PRESENTE', hecha);
  expect((await marcas())[0]).toBe('EN_PAUSA');
});

test('a teacher who has only shown the code reads how many have no mark, and that who came may become absent', async () => {
  const { id } = await conUnoRegistrado();
  servidor.reloj.avanzar(60 * MINUTO);
  servidor.escuelas.ponerAlDia();
  const { length } = docente.tienda.alumnosDe(asignacion(id));
  expect(docente.tienda.avisos.find(({ Tipo }) => Tipo === 'CLASE_CERRADA_AUTO')?.Mensaje).toContain(
    `${length - 1} alumnos quedaron sin marca: anota quién vino y quién faltó, o quien sí vino puede quedar con falta.`,
  );
});

test('a copy replaces neither a check-in nor a mark made singly, and stays as it is until it is made again', async () => {
  const { id, previa, marcar, marcas } = await conUnoRegistrado();
  const copiar = () =>
    docente.pedir('POST', `${API}/sincronizar-clase-anterior`, {
      id_horario_clase_actual: id,
      id_horario_clase_origen: previa,
    });
  await marcar(previa, 'AUSENTE');
  await marcar(id, 'RETARDO', {}, docente.tienda.alumnosDe(asignacion(id)).slice(1, 2));
  await copiar();
  expect(await marcas()).toEqual(['PRESENTE', 'RETARDO', 'AUSENTE']);
  servidor.reloj.avanzar(10_000);
  await marcar(previa, 'PRESENTE');
  expect(await marcas()).toEqual(['PRESENTE', 'RETARDO', 'AUSENTE']);
  await copiar();
  expect(await marcas()).toEqual(['PRESENTE', 'RETARDO', 'PRESENTE']);
});

test('marks for whoever has none yield to an older one that another phone brings later', async () => {
  const { id, marcar, marcas } = await conUnoRegistrado();
  const sinRed = telefono(0);
  const hecha = sinRed.ahora();
  servidor.reloj.avanzar(MINUTO);
  await marcar(id, 'AUSENTE', { solo_sin_marca: true });
  const [, presente] = docente.tienda.alumnosDe(asignacion(id));
  await docente.pedir('POST', `${API}/registrar-masivo`, {
    id_horario_clase: id,
    asistencias: [{ id_alumnado: presente?.Id_Alumnado, estado: 'PRESENTE' }],
    timestamp_captura: hecha,
    timestamp_envio: sinRed.ahora(),
  });
  expect(await marcas()).toEqual(['PRESENTE', 'PRESENTE', 'AUSENTE']);
});
