import { expect, test } from 'vitest';
import type { Ciclo } from '../../modelo/horarios';
import { type Alumno, claveDeClase, type Profesor } from '../../modelo/tipos';
import { diaSemana } from '../../reloj';
import { abrirPrueba } from '../../servidor-de-prueba';
import { accesoDe, marcaDe } from '../asistencia/asistencia';
import { activarClase, guardarMarcas } from '../asistencia/clases';
import { jornadaDe } from '../asistencia/jornada';
import { marcasEnClase } from '../asistencia/marcas-en-clase';
import { calificadosDe } from '../calificaciones';
import { cambiarAsignacion } from '../horarios/otro-anio';
import { mismaClase } from '../tienda';
import { asignarClase, inscribir, trasladar } from './padron';

type Prueba = Awaited<ReturnType<typeof abrirPrueba>>;

const TERCERO_A = { Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' };
const DE_3A = { idGrado: '3', idGrupo: 'A' };
const DICIEMBRE = 'fechaInicio=2026-12-01&fechaFin=2026-12-20&idGrado=3&idGrupo=A&idTurno=MAT';

const origen = (grado: string) => ({ idGradoOrigen: grado, idGrupoOrigen: 'A', idTurnoOrigen: 'MAT' });
const destino = (grado: string) => ({ idGradoDestino: grado, idGrupoDestino: 'A', idTurnoDestino: 'MAT' });

/** Goes on to the last week of the school year, in which the teacher publishes its grades. */
async function terminarCurso(servidor: Prueba) {
  servidor.reloj.poner('2027-01-13T10:20:00');
  const docente = () => servidor.como('docente', 'profesor'); // signed in anew: sessions end
  const { tienda } = docente();
  const { data: clases } = await docente().pedir('GET', '/api/profesor-dashboard/mis-asignaciones');
  const idMateria = clases.asignaciones[0].Id_Materia;
  const periodo = tienda.periodos.at(-1);
  if (!periodo) throw new Error('the year has no periods');
  const cual = { idMateria, ...DE_3A, idPeriodo: periodo.Id_Periodo };
  const lista = async (idPeriodo = cual.idPeriodo) => {
    const filtros = new URLSearchParams({ ...cual, idPeriodo: String(idPeriodo) });
    return (await docente().pedir('GET', `/api/calificaciones/grupo?${filtros}`)).data as Record<string, unknown>[];
  };
  const calificar = async (alumnos: Record<string, unknown>[], calificacionFinal: number) =>
    docente().pedir('POST', '/api/calificaciones/captura', {
      ...cual,
      calificaciones: alumnos.map(({ Id_Alumnado: idAlumnado }) => ({ idAlumnado, calificacionFinal })),
    });
  await calificar(await lista(), 8.7);
  await docente().pedir('POST', '/api/calificaciones/consolidar-periodo', cual);
  return { docente, tienda, cual, lista, calificar };
}

/** Reads what the school says of the year. */
async function leerCurso(servidor: Prueba, { tienda, lista }: Awaited<ReturnType<typeof terminarCurso>>) {
  const direccion = servidor.como('direccion', 'personal');
  const leer = async (camino: string) => (await direccion.pedir('GET', `/api/${camino}`)).data;
  const { resumen, ...porMateria } = await leer('calificaciones/dashboard/stats');
  return {
    resultados: { ...porMateria, ...resumen, Promedio_Asistencia: 'of today' },
    listas: await Promise.all(tienda.periodos.slice(0, 3).map(({ Id_Periodo }) => lista(Id_Periodo))),
    cuentas: (await leer('calificaciones/periodos')).slice(0, 3),
    boleta: await servidor.como('alumno', 'alumno').pedir('GET', '/api/alumno/dashboard/calificaciones'),
    puerta: await leer(`reportes/estadisticas-generales?${DICIEMBRE}`),
    clases: await leer(`reportes/clases/estadisticas-generales?${DICIEMBRE}`),
    porAlumno: await leer(`reportes/clases/ranking-inasistencias?${DICIEMBRE}`),
  };
}

async function imprimir(servidor: Prueba, tipo: string, alumno?: Alumno): Promise<string> {
  const pedido = { tipo, params: { idAlumnado: alumno?.Id_Alumnado } };
  return (await servidor.como('direccion', 'personal').pedir('POST', '/api/documentos/generar', pedido)).pagina;
}

async function promover(servidor: Prueba) {
  const { pedir } = servidor.como('control', 'personal');
  const egresan = { idGrado: '5', idGrupo: 'A', tipoAccion: 'inactivar' };
  expect(await pedir('POST', '/api/alumnos/lote/eliminar', egresan)).toMatchObject({ success: true });
  for (const [de, a] of [
    ['3', '5'],
    ['1', '3'],
  ] as const)
    expect(await pedir('POST', '/api/alumnos/lote/promover', { ...origen(de), ...destino(a) })).toMatchObject({
      success: true,
    });
}

test('what was recorded in a year stays with the classes of that year', async () => {
  const servidor = await abrirPrueba();
  const curso = await terminarCurso(servidor);
  const antes = await leerCurso(servidor, curso);
  expect(antes.listas[2]?.map(({ Calificacion_Final }) => Calificacion_Final)).toContain(8.7);
  expect(antes.clases.Inasistencias).toBeGreaterThan(0);

  await promover(servidor);
  expect(await leerCurso(servidor, curso)).toEqual(antes);

  servidor.reloj.poner('2027-02-16T10:20:00');
  const deNuevoIngreso = {
    Nro_de_Control: '280000001',
    Nombre_Completo: 'ZAPATA VILLA TOMÁS',
    CURP: 'ZAVT120304HDFPLMA3',
  };
  inscribir(curso.tienda, { ...deNuevoIngreso, ...TERCERO_A, Sexo: 'H', Domicilio: '' });
  expect(await leerCurso(servidor, curso)).toEqual(antes);
  const [tarde] = antes.listas[2] ?? [];
  if (!tarde) throw new Error('the class is empty');
  expect(await curso.calificar([tarde], 9.9)).toMatchObject({ success: true });
  expect((await curso.lista())[0]).toMatchObject({ Id_Alumnado: tarde.Id_Alumnado, Calificacion_Final: 9.9 });
  const suyo = curso.tienda.alumnos.get(Number(tarde.Id_Alumnado));
  expect(await imprimir(servidor, 'boleta', suyo)).toContain('Tercer Semestre A');
});

test('who goes up a grade in the holidays may miss as many lessons as before, and is certified in last year’s class', async () => {
  const servidor = await abrirPrueba();
  servidor.reloj.poner('2027-02-01T09:00:00');
  const [suyo] = servidor.como('control', 'personal').tienda.alumnosDe(TERCERO_A);
  const margen = async () => {
    const alumno = servidor.como('alumno', 'alumno');
    return (await alumno.pedir('GET', '/api/alumno/dashboard/resumen-asistencia')).resumen.MargenFaltas;
  };
  const antes = await margen();
  expect(antes).toBeGreaterThan(0);
  await promover(servidor);
  expect(await margen()).toBe(antes);
  expect(await imprimir(servidor, 'constancia_estudios', suyo)).toContain('Tercer Semestre A');
});

test('last year’s lessons go with the last student of a class, and come back with the next one', async () => {
  const { reloj, como } = await abrirPrueba();
  const { tienda } = como('control', 'personal');
  for (const ciclo of tienda.ciclos) ciclo.Fecha_Fin = '2026-10-09';
  tienda.ciclos.push({
    ...(tienda.ciclos[0] as Ciclo),
    Id_Ciclo: 'C',
    Fecha_Inicio: '2026-10-12',
    Fecha_Fin: '2027-07-09',
  });
  const seDan = () =>
    tienda.semanaDe(TERCERO_A).filter(({ Dia_Semana }) => Dia_Semana !== diaSemana(reloj.hoy())).length;
  const lecciones = seDan();
  expect(lecciones).toBeGreaterThan(0);
  const alumnos = tienda.alumnosDe(TERCERO_A);
  for (const alumno of alumnos) trasladar(tienda, alumno, { Id_Grupo: 'B' });
  expect(seDan()).toBe(0);
  for (const alumno of alumnos.slice(0, 1)) trasladar(tienda, alumno, TERCERO_A);
  expect(seDan()).toBe(lecciones);
});

test('the next year begins with the new pupils, each once though last year’s load is still there', async () => {
  const servidor = await abrirPrueba();
  const { tienda, docente, lista, cual } = await terminarCurso(servidor);
  await promover(servidor);
  servidor.reloj.poner('2027-02-16T10:20:00');
  const [anterior] = tienda.periodos;
  const [carga] = tienda.asignacionesDe(docente().cuenta.id.replace('profesor-', ''));
  if (!anterior || !carga) throw new Error('nobody teaches');
  tienda.periodos.push({
    ...anterior,
    Id_Periodo: 777,
    Id_Ciclo: 'C777',
    Estado: 'ACTIVO',
    Fecha_Inicio: '2027-02-01',
    Fecha_Fin: '2027-04-30',
  });
  const enElAnterior = (await lista()).map(({ Id_Alumnado }) => Id_Alumnado);
  for (const conCargaNueva of [false, true]) {
    if (conCargaNueva) tienda.asignaciones.set('A777', { ...carga, Id_Asignacion: 'A777', Periodo_Escolar: 'C777' });
    const nuevos = (await lista(777)).map(({ Id_Alumnado }) => Id_Alumnado);
    expect(nuevos).toEqual(tienda.alumnosDe(carga).map(({ Id_Alumnado }) => Id_Alumnado));
    expect(nuevos.filter((uno) => enElAnterior.includes(uno))).toEqual([]);
    expect((await lista()).map(({ Id_Alumnado }) => Id_Alumnado)).toEqual(enElAnterior);
  }
  const { data } = await docente().pedir('GET', '/api/profesor-dashboard/mis-asignaciones');
  const suyas = (data.asignaciones as Record<string, string>[]).filter(
    ({ Id_Materia, Id_Grupo }) => Id_Materia === cual.idMateria && Id_Grupo === claveDeClase(TERCERO_A),
  );
  expect(suyas).toHaveLength(1);
});

test('a class of a cycle that is over is graded there, also who repeats, until it has new pupils, and by who gave it then', async () => {
  const servidor = await abrirPrueba();
  const { tienda, docente, cual } = await terminarCurso(servidor);
  const [terminado = expect.fail()] = tienda.periodos.slice(-1);
  const [repetidor = expect.fail(), ...otros] = tienda.alumnosDe(TERCERO_A);
  const [nuevo = expect.fail()] = tienda.alumnosDe({ ...TERCERO_A, Id_Grado: '1' });
  servidor.reloj.poner('2027-02-16T10:20:00');
  const fechas = { Fecha_Inicio: '2027-02-01', Fecha_Fin: '2027-04-30' };
  tienda.periodos.push({ ...terminado, ...fechas, Id_Periodo: 777, Id_Ciclo: 'C777', Estado: 'ACTIVO' });
  const seCalificaEn = async () => {
    const { data } = await docente().pedir('GET', '/api/profesor-dashboard/mis-asignaciones');
    const suyas = data.asignaciones as Record<string, string>[];
    return suyas.find((una) => una.Id_Materia === cual.idMateria && `${una.Id_Grado}${una.Grupo}` === '3A')?.Id_Ciclo;
  };
  for (const otro of otros) trasladar(tienda, otro, { Id_Grado: '5' });
  expect(await seCalificaEn()).toBe(terminado.Id_Ciclo);
  trasladar(tienda, repetidor, { Id_Grado: '5' });
  expect(await seCalificaEn()).toBe(terminado.Id_Ciclo);
  trasladar(tienda, nuevo, TERCERO_A);
  expect(await seCalificaEn()).toBe('C777');
  const suya = tienda.asignacionesDelGrupo(TERCERO_A).find((una) => una.Id_Materia === cual.idMateria) ?? expect.fail();
  const colega = [...tienda.profesores.keys()].find((uno) => uno !== suya.Id_Profesor) ?? expect.fail();
  cambiarAsignacion(tienda, suya, { ...suya, Id_Profesor: colega }, [suya.Id_Grupo]);
  servidor.reloj.poner('2027-02-17T10:20:00');
  expect(await seCalificaEn()).toBe(terminado.Id_Ciclo);
});

test('who has left has no days at school any more, keeps those before, and is certified as a former student', async () => {
  const servidor = await abrirPrueba();
  const familia = () => servidor.como('tutor', 'tutor');
  const { tienda, cuenta } = familia();
  const [hijo] = cuenta.portal === 'tutor' ? tienda.hijosDe(cuenta.persona.Id) : [];
  if (!hijo) throw new Error('the guardian has no child');
  const leer = async () => {
    const panel = await familia().pedir('GET', `/api/tutor/dashboard?idAlumnado=${hijo.Id_Alumnado}`);
    return panel.ultimosMovimientos.map(({ Fecha }: { Fecha: string }) => Fecha) as string[];
  };
  const constancia = () => imprimir(servidor, 'constancia_estudios', hijo);
  const [ultimo] = await leer();
  expect(await constancia()).not.toContain('estuvo inscrito');
  expect(await imprimir(servidor, 'adeudos')).not.toContain('Eliminado');
  await servidor.como('control', 'personal').pedir('DELETE', `/api/alumnos/${hijo.Nro_de_Control}`);
  expect(await constancia()).toContain('estuvo inscrito');
  expect(await imprimir(servidor, 'adeudos')).toContain('Eliminado');
  servidor.reloj.poner('2026-10-20T10:20:00');
  const [despues] = await leer();
  expect(despues && ultimo && despues <= ultimo).toBe(true);
  expect(despues).toBeDefined();
});

test('a day off counts for whoever was in that grade then', async () => {
  const { tienda } = (await abrirPrueba('2026-10-13T10:20:00')).como('control', 'personal');
  const [modelo] = tienda.eventosCalendario;
  const lunes = '2026-10-12';
  const vino = [...tienda.alumnos.values()].find(
    (uno) => uno.Id_Grado === '1' && accesoDe(tienda, uno, lunes)?.Hora_ingreso,
  );
  if (!modelo || !vino) throw new Error('Nobody came on Monday');
  const delTercero = { Alcance: 'GRADO', Id_Grado: '3', Fecha_Inicio: lunes, Fecha_Fin: lunes } as const;
  tienda.eventosCalendario.push({ ...modelo, ...delTercero, Afecta_Asistencia: true, Afecta_Clases: true });
  trasladar(tienda, vino, { Id_Grado: '3' });
  expect(accesoDe(tienda, vino, lunes)?.Hora_ingreso).toBeTruthy();
});

test.each([
  ['for its last days', ['2026-10-30T09:00:00'], '2026-11-02T09:00:00'],
  ['over its middle', ['2026-09-10T09:00:00'], '2026-10-02T09:00:00'],
  ['through two of them', ['2026-10-30T09:00:00', '2026-10-31T23:59:00'], '2026-11-03T00:01:00'],
])('who was in a wrong class %s is graded where he was put back', async (_, errores, correccion) => {
  for (const equivocada of [{ Id_Grupo: 'B' }, { Id_Grado: '5', Id_Grupo: 'C' }]) {
    const servidor = await abrirPrueba('2026-09-01T09:00:00');
    const { tienda } = servidor.como('control', 'personal');
    const [modelo] = tienda.periodos;
    const [alumno] = tienda.alumnosDe(TERCERO_A);
    if (!modelo || !alumno) throw new Error('nobody is graded');
    const periodo = { ...modelo, Fecha_Inicio: '2026-08-31', Fecha_Fin: '2026-10-31' };
    for (const [lugar, momento] of errores.entries()) {
      servidor.reloj.poner(momento);
      asignarClase(tienda, alumno, lugar ? { Id_Grupo: 'C' } : equivocada);
    }
    servidor.reloj.poner(correccion);
    asignarClase(tienda, alumno, TERCERO_A);
    expect(calificadosDe(tienda, TERCERO_A, periodo)).toContain(alumno);
    servidor.reloj.poner('2027-02-01T09:00:00');
    asignarClase(tienda, alumno, { Id_Grado: '5' });
    expect(calificadosDe(tienda, TERCERO_A, periodo)).toContain(alumno);
  }
});

test.each([
  ['a double, entered late in it and deleted the next day', '2026-10-19', '2026-10-20', false],
  ['who came early in it and left before its end', '2026-09-07', '2026-10-20', true],
  ['who came late in it and left weeks after it', '2026-10-19', '2026-12-01', true],
])('%s: graded in a period?', async (_, entrada, salida, seCalifica) => {
  const servidor = await abrirPrueba(`${entrada}T09:00:00`);
  const { tienda } = servidor.como('control', 'personal');
  const [modelo] = tienda.periodos;
  if (!modelo) throw new Error('the year has no periods');
  const datos = { Nro_de_Control: '280000001', Nombre_Completo: 'ZAPATA VILLA TOMÁS', CURP: 'ZAVT120304HDFPLMA3' };
  const alumno = inscribir(tienda, { ...datos, ...TERCERO_A, Sexo: 'H', Domicilio: '' });
  servidor.reloj.poner(`${salida}T09:00:00`);
  trasladar(tienda, alumno, { Estado_Alu: 'Eliminado' });
  const periodo = { ...modelo, Fecha_Inicio: '2026-08-31', Fecha_Fin: '2026-10-31' };
  expect(calificadosDe(tienda, TERCERO_A, periodo).includes(alumno)).toBe(seCalifica);
});

test.each([
  ['right after midnight', '00:01'],
  ['in the middle of the day', '10:35'],
  ['in the evening', '20:00'],
])('who changes his group %s keeps his earlier lessons, and has none of the other group’s', async (_, cambio) => {
  const miercoles = '2026-10-14';
  const servidor = await abrirPrueba('2026-10-13T10:20:00');
  const { tienda, cuenta } = servidor.como('alumno', 'alumno');
  if (cuenta.portal !== 'alumno') throw new Error('nobody is at school');
  const leer = () =>
    marcasEnClase(tienda, [cuenta.persona], [miercoles]).map(({ horario, estado }) => {
      const { Id_Grupo } = tienda.asignacionDe(horario);
      return { Id_Grupo, hora: horario.Hora_Inicio, estado };
    });
  servidor.reloj.poner(`${miercoles}T${cambio}:00`);
  const antes = leer();
  asignarClase(tienda, cuenta.persona, { Id_Grupo: 'B' });
  expect(leer()).toEqual(antes);
  servidor.reloj.poner('2026-10-15T10:20:00');
  asignarClase(tienda, cuenta.persona, { Id_Grupo: 'A' });
  const suyas = leer();
  expect(suyas.length).toBeGreaterThan(5);
  for (const { Id_Grupo, hora } of suyas) expect(Id_Grupo, hora).toBe(hora < cambio ? 'A' : 'B');
  const historial = await servidor.como('alumno', 'alumno').pedir('GET', '/api/alumno/dashboard/historial-asistencia');
  const enAulas = historial.historial.filter(
    ({ Fecha, Tipo }: Record<string, string>) => Fecha === miercoles && Tipo === 'AULA',
  );
  expect(enAulas).toHaveLength(suyas.length);
});

test('who is put back into his group is on the list of the lesson that is on', async () => {
  const servidor = await abrirPrueba('2026-10-13T09:00:00');
  const { tienda, cuenta } = servidor.como('alumno', 'alumno');
  if (cuenta.portal !== 'alumno') throw new Error('nobody is at school');
  const { persona } = cuenta;
  const estaEnLista = (aLas: string) => {
    const hoy = tienda.reloj.hoy();
    const leccion = [...tienda.horariosClase.values()].find(
      (una) =>
        mismaClase(tienda.asignacionDe(una), TERCERO_A) &&
        tienda.esLectivo(una, hoy) &&
        una.Hora_Inicio < aLas &&
        aLas < una.Hora_Fin,
    );
    return leccion && tienda.alumnosEnClase(leccion).includes(persona);
  };
  asignarClase(tienda, persona, { Id_Grupo: 'B' });
  expect(estaEnLista('10:30')).toBe(false);
  servidor.reloj.poner('2026-10-13T12:10:00');
  asignarClase(tienda, persona, { Id_Grupo: 'A' });
  expect(['10:30', '12:10'].map(estaEnLista)).toEqual([true, true]); // he has been there all the day

  asignarClase(tienda, persona, { Id_Grupo: 'B' });
  servidor.reloj.poner('2026-10-14T12:10:00');
  asignarClase(tienda, persona, { Id_Grupo: 'A' });
  expect(['10:30', '12:10'].map(estaEnLista)).toEqual([false, true]);
});

test('who changes his group brings his absences along: roll, file and student count the same', async () => {
  const servidor = await abrirPrueba();
  const alumno = () => servidor.como('alumno.riesgo', 'alumno');
  const { tienda, cuenta } = alumno();
  const { Id_Alumnado } = cuenta.persona as Alumno;
  const leer = async () => {
    const { pedir } = servidor.como('docente', 'profesor');
    const { data: semana } = await pedir('GET', '/api/profesor-asistencia/horario-semanal');
    const { Id_Horario_Clase, Id_Materia } = semana.find(
      ({ Id_Grupo }: Record<string, string>) => Id_Grupo === claveDeClase(cuenta.persona as Alumno),
    );
    const { data: lista } = await pedir('GET', `/api/profesor-asistencia/lista/${Id_Horario_Clase}`);
    const enLista = lista.alumnos.find((uno: Alumno) => uno.Id_Alumnado === Id_Alumnado);
    const direccion = `/api/profesor-asistencia/expediente-360/${Id_Alumnado}?id_materia=${Id_Materia}`;
    const { asistencia_sep } = (await pedir('GET', direccion)).data;
    const { estadisticas } = (await pedir('GET', `/api/profesor-asistencia/alumno-detalle/${Id_Alumnado}`)).data;
    const { data: materias } = await alumno().pedir('GET', '/api/alumno/dashboard/asistencia-detallada');
    const { TotalFaltas } = materias.find(({ Materia }: Record<string, string>) => Materia === 'Matemáticas III');
    expect(enLista.total_faltas_materia).toBe(TotalFaltas);
    expect([asistencia_sep.Faltas_Injustificadas, estadisticas.faltas]).toEqual([TotalFaltas, TotalFaltas]);
    expect(enLista.faltas_restantes_sep80).toBe(asistencia_sep.Faltas_Restantes_Sep80);
    return TotalFaltas;
  };
  const antes = await leer();
  expect(antes).toBeGreaterThan(0);
  const [profesor, colega] = ['docente', 'docente.nuevo'].map(
    (quien) => servidor.como(quien, 'profesor').cuenta.persona,
  );
  for (const una of tienda.asignacionesDe((profesor as Profesor).Id_Profesor))
    if (mismaClase(una, TERCERO_A)) una.Id_Profesor = (colega as Profesor).Id_Profesor;
  asignarClase(tienda, cuenta.persona as Alumno, { Id_Grupo: 'B' });
  servidor.reloj.poner('2026-10-20T14:00:00');
  expect(await leer()).toBeGreaterThanOrEqual(antes);
});

test('who changes his group on the first day of a period has missed there what he missed that morning', async () => {
  const { reloj, como } = await abrirPrueba();
  reloj.poner('2026-11-09T10:20:00');
  const { tienda, cuenta, pedir } = como('alumno', 'alumno');
  tienda.empezoVacia = true; // else the demo makes up who came
  const alumno = cuenta.persona as Alumno;
  const leccion = tienda.semanaDe(alumno).find((una) => una.Dia_Semana === 'Lunes' && una.Hora_Inicio === '10:20');
  if (!leccion) throw new Error('no lesson begins then');
  activarClase(tienda, leccion);
  guardarMarcas(tienda, leccion, '2026-11-09', [{ alumno, estado: 'AUSENTE' }]);
  reloj.poner('2026-11-09T11:20:00');
  asignarClase(tienda, alumno, { Id_Grupo: 'B' });
  const { data: materias } = await pedir('GET', '/api/alumno/dashboard/asistencia-detallada');
  expect(materias.filter(({ TotalFaltas }: Record<string, number>) => TotalFaltas)).toHaveLength(1);
});

test.each([
  ['06:30', 'MAT', 'VES', 'FALTA', 'JUSTIFICADO'],
  ['10:20', 'MAT', 'VES', 'PENDIENTE', 'JUSTIFICADO'],
  ['10:20', 'MAT', 'MAT', 'FALTA', 'AUSENTE'],
  ['10:20', 'MAT', '', 'PENDIENTE', 'AUSENTE'],
])('who comes at %s to %s from %s, and is missed all day: %s, %s', async (hora, a, de, estado, enClase) => {
  const { reloj, escuelas, como } = await abrirPrueba('2026-10-13T06:20:00');
  const tienda = escuelas.principal;
  tienda.empezoVacia = true; // else the demo makes up who came
  const clase = (Id_Grupo: string, Id_Turno: string) => ({ Id_Grado: '5', Id_Grupo, Id_Turno });
  const [alumno = expect.fail()] = tienda.alumnosDe(clase(de === 'VES' ? 'A' : 'B', de || 'MAT'));
  if (!de) Object.assign(alumno, { Id_Grado: null, Id_Grupo: null, Id_Turno: null });
  const companeros = tienda.alumnosDe(clase('A', 'MAT'));
  const mover = () => asignarClase(tienda, alumno, clase('A', a));
  if (hora < '07:00') mover();
  reloj.poner('2026-10-13T06:55:00');
  for (const { Nro_de_Control: qrData } of companeros)
    await como('admin', 'personal').pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });
  reloj.poner('2026-10-13T10:20:00');
  if (hora > '07:00') mover();
  const leccion = tienda.semanaDe(alumno).find((una) => una.Dia_Semana === 'Martes' && una.Hora_Inicio === '10:20');
  if (!leccion) throw new Error('no lesson begins then');
  activarClase(tienda, leccion);
  guardarMarcas(tienda, leccion, '2026-10-13', [{ alumno, estado: 'AUSENTE' }]);
  reloj.poner('2026-10-13T11:15:00');
  expect(jornadaDe(tienda, alumno, '2026-10-13')?.estado).toBe(estado);
  expect(marcaDe(tienda, leccion, '2026-10-13', alumno)?.Estado_Asistencia).toBe(enClase);
});

test.each([
  ['VES', 'MAT', '10:40', '13:23', 'ENTRADA', 'ASISTENCIA'],
  ['VES', 'MAT', '10:40', '13:50', 'ENTRADA', 'RETARDO'],
  ['MAT', 'VES', '10:40', '12:51', 'SALIDA', 'ASISTENCIA'],
])('moved from %s to %s at %s, and at the gate at %s as ever: %s, %s', async (de, a, hora, paso, ...espera) => {
  const { reloj, escuelas, como } = await abrirPrueba('2026-10-13T06:50:00');
  const tienda = escuelas.principal;
  tienda.empezoVacia = true; // else the demo makes up who came
  const [alumno = expect.fail()] = tienda.alumnosDe({ Id_Grado: '5', Id_Grupo: 'A', Id_Turno: de });
  const pasar = () =>
    como('admin', 'personal').pedir('POST', '/api/qr/validar-credencial-alumno', { qrData: alumno.Nro_de_Control });
  if (de === 'MAT') await pasar();
  reloj.poner(`2026-10-13T${hora}:00`);
  asignarClase(tienda, alumno, { Id_Turno: a });
  reloj.poner(`2026-10-13T${paso}:00`);
  const deHoy = tienda.semanaDe(alumno).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
  for (const leccion of deHoy.filter(({ Hora_Inicio }) => hora < Hora_Inicio && Hora_Inicio < paso)) {
    activarClase(tienda, leccion);
    guardarMarcas(tienda, leccion, '2026-10-13', [{ alumno, estado: 'AUSENTE' }]);
  }
  expect([(await pasar()).movimiento, jornadaDe(tienda, alumno, '2026-10-13')?.estado]).toEqual(espera);
});

test.each(['3', '4'])(
  'who comes back to the school in the morning, into grade %s, is not reported missing that day',
  async (Id_Grado) => {
    const { reloj, como } = await abrirPrueba();
    const { tienda, cuenta } = como('alumno', 'alumno');
    const alumno = cuenta.persona as Alumno;
    trasladar(tienda, alumno, { Estado_Alu: 'Inactivo' });
    reloj.poner('2026-10-20T09:30:00');
    trasladar(tienda, alumno, { Estado_Alu: 'Activo', Id_Grado });
    await como('direccion', 'personal').pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
    const deHoy = tienda.avisos.filter(({ FechaEnvio }) => FechaEnvio.startsWith('2026-10-20'));
    expect(deHoy.filter(({ Id_Alumnado }) => Id_Alumnado === alumno.Id_Alumnado)).toEqual([]);
    expect(jornadaDe(tienda, alumno, '2026-10-20')?.estado).toBe('PENDIENTE');
  },
);
