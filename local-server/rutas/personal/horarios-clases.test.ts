/*
 * Drives the class timetable through its routes: setting, checking, adjusting, changing, restoring
 * and deleting classes, and reading timetables out of files. The first test works on one
 * assignment in hours after 16:00 and follows the same class from step to step, so the order of
 * its calls matters. The other two tests use schools of their own, one with blank-filled codes and
 * one that starts out new.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { moverClase } from '../../tienda/horarios/horario';

const servidor = await abrirPrueba();
const control = servidor.como('control', 'personal');
const { tienda } = control;
const RAIZ = '/api/horarios-clases';

const { data: asignaciones } = await control.pedir('GET', `${RAIZ}/asignaciones`);
/**
 * This id comes filled up with blanks and is sent back that way, so the routes have to find the
 * assignment in spite of them.
 */
const { Id_Asignacion } = asignaciones.find((una: Record<string, string>) => una.Id_Grado === '3');
const libre = { Id_Asignacion, Hora_Inicio: '17:00', Hora_Fin: '17:50', Aula: null };

/** Lists the classes of that assignment in the afternoon. */
const deTarde = async () => {
  const { data } = await control.pedir('GET', RAIZ);
  // The listed classes carry the id without blanks, hence the trim. Hours compare as text:
  // '17:00:00' comes after '16:00'.
  return data.filter((una: typeof libre) => una.Id_Asignacion === Id_Asignacion.trim() && una.Hora_Inicio >= '16:00');
};

test('a class is set on all its days or on none, moved for a while and for good, and taken away', async () => {
  const crear = (Dias: string[]) => control.pedir('POST', RAIZ, { ...libre, Dias });
  expect(await crear(['Lunes', 'Martes'])).toMatchObject({ success: true });
  // Wednesday is free and Tuesday is taken. The refusal names Tuesday, and the missing third class
  // below shows that Wednesday was not kept either.
  expect(await crear(['Miércoles', 'Martes'])).toMatchObject({
    success: false,
    message: expect.stringMatching(/^Martes: .*17:00 a 17:50/),
  });
  const [lunes, martes, otra] = await deTarde();
  expect(otra).toBeUndefined();

  const id = lunes.Id_Horario_Clase;
  const revisar = (Id_Horario_Clase_Excluir?: number) =>
    control.pedir('POST', `${RAIZ}/validar-solapamiento`, { ...libre, Dia_Semana: 'Lunes', Id_Horario_Clase_Excluir });
  // Checked as if it were new, the class collides with itself; with its own id left out, the hour
  // is free.
  expect((await revisar()).data).toMatchObject({ tieneSolapamientos: true, detalle: { grupo: expect.any(String) } });
  expect((await revisar(id)).data).toMatchObject({ tieneSolapamientos: false });

  // Two adjustments in a row: the original must stay 17:00 and not become the 17:10 of the first.
  for (const nuevaHoraInicio of ['17:10', '17:20'])
    await control.pedir('POST', `${RAIZ}/ajustar/${id}`, { nuevaHoraInicio, nuevaHoraFin: '18:00' });
  expect((await control.pedir('GET', `${RAIZ}/estado/${id}`)).data).toMatchObject({
    Hora_Inicio_Actual: '17:20:00',
    Hora_Inicio_Original: '17:00:00',
  });
  // Sends the regular 17:00 with a new room. The room changes, while the adjusted start of 17:20
  // stays in force.
  await control.pedir('PUT', `${RAIZ}/${id}`, { ...libre, Dia_Semana: 'Lunes', Aula: 'Lab 9' });
  expect((await deTarde())[0]).toMatchObject({ Aula: 'Lab 9', Hora_Inicio: '17:20:00', Tiene_Adelantos: 1 });
  const suya = tienda.horariosClase.get(id);
  if (!suya) throw new Error('the class is gone');
  // After this move, restoring leads to 18:00, the hours last given for good, and not back to
  // 17:00.
  moverClase(tienda, suya, { Dia_Semana: 'Lunes', Hora_Inicio: '18:00', Hora_Fin: '18:50', Aula: '' }, '');
  await control.pedir('POST', `${RAIZ}/restaurar/${id}`);
  expect((await deTarde())[0]).toMatchObject({ Hora_Inicio: '18:00:00', Tiene_Adelantos: 0 });

  for (const una of [lunes, martes]) await control.pedir('DELETE', `${RAIZ}/${una.Id_Horario_Clase}`);
  expect(await deTarde()).toEqual([]);
});

test('codes that old databases fill up with blanks are found without them', async () => {
  const enMarcas = servidor.como('control', 'personal', 'marcas');
  const { data } = await enMarcas.pedir('GET', `${RAIZ}/parrilla?grado=3&grupo=A&turno=MAT`);
  // Arrays must match in length, so the six objects also demand six days of gate hours.
  expect(data).toMatchObject({ totalClases: 42, horariosPlantel: [{ Hra_Entrada: '08:40:00' }, {}, {}, {}, {}, {}] });
});

test('a new school takes in the timetable of a class that has neither teachers nor students yet', async () => {
  const oficina = servidor.como('admin', 'personal', 'nueva');
  const crear = (que: string, cuerpo: object) => oficina.pedir('POST', `/api/gestion-academica/${que}`, cuerpo);
  await crear('grados', { Id_Grado: '1', NomGrado: 'Primero' });
  await crear('grupos', { Id_Grupo: 'A', Grupo: 'Grupo A' }); // as the form proposes
  await crear('turnos', { Id_Turno: 'MAT', Turno: 'Matutino' });
  // The class is read from the file's name or from its heading. In the third file the 11A inside
  // the school's code must not pass for a grade and group, so the group stays open.
  for (const [nombreArchivo, arriba, idGrupo] of [
    ['Horario 1A matutino.csv', 'Secundaria Técnica 48', '1-A-MAT'],
    ['horario.csv', 'HORARIO DE 1° GRUPO A TURNO MATUTINO', '1-A-MAT'],
    ['horario.csv', 'CCT 15DST0011A TURNO MATUTINO', ''],
  ]) {
    const base64 = Buffer.from(`${arriba}\nHora,Lunes\n07:00 - 07:50,Español`).toString('base64');
    const { horarios } = await oficina.pedir('POST', `${RAIZ}/ia-analizar`, { base64, nombreArchivo });
    expect(horarios).toMatchObject([{ idGrupo, dia: 'Lunes', materiaTexto: 'Español' }]);
  }
  const foto = { base64: 'AAAA', nombreArchivo: 'foto.jpg', mimeType: 'image/jpeg' };
  for (const raiz of [RAIZ, '/api/horarios']) {
    const { catalogos } = await oficina.pedir('POST', `${raiz}/ia-analizar`, foto);
    // The group is offered although only the three catalogues know it, under a short name instead
    // of 'Primero' and 'Grupo A'.
    expect(catalogos.grupos).toEqual([{ id: '1-A-MAT', nombre: '1° A Matutino' }]);
  }
});
