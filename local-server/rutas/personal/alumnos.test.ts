/*
 * These tests run the office's work on the student register through its routes: enrolling,
 * correcting, promoting, removing and enrolling again, together with what that does to guardians,
 * lists and logins. Each opens its own server, sends variations of one enrolment body and then
 * looks into tienda to see what was really stored. The store changes its records in place, so a
 * student fetched once shows later changes too, and several tests depend on that. The later ones
 * also sign in as student and mother, as accounts have to follow the record through deletion and
 * correction.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { trasladar } from '../../tienda/personas/padron';

/**
 * The body as the form sends it, with the surnames first and in capitals. The shift goes in as
 * idTurno here but is Id_Turno in the store. Tests spread this object and override single fields.
 */
const nuevo = {
  Id_Alumnado: '',
  Nro_de_Control: 'A777',
  Nombre_Completo: 'NÚÑEZ ÁVILA SOFÍA',
  Sexo: 'M',
  Domicilio: 'Sur 8, Col. Centro',
  curp: 'NUAS120305MDFXVF09',
  idTurno: 'MAT',
  Id_Grado: '1',
  Id_Grupo: 'A',
  Foto: null,
};
const tutora = { crearTutor: true, Tutor_Nombre: 'ROSA', Tutor_ApPaterno: 'ÁVILA', Tutor_Telefono: '5512345678' };

/**
 * Gives the office's session with its pedir and tienda, and beside it a teacher's session on the
 * same server.
 */
async function abrirControl() {
  const servidor = await abrirPrueba();
  return { ...servidor.como('control', 'personal'), docente: servidor.como('docente', 'profesor') };
}

test('an enrolled student is in the class at once, and a number or CURP belongs to one', async () => {
  const { tienda, pedir } = await abrirControl();
  expect(await pedir('POST', '/api/alumnos', { ...nuevo, ...tutora })).toMatchObject({ success: true });
  const alumna = tienda.alumnoConControl('A777');
  // The full name was sent as one text in capitals. It is stored in three parts, with ordinary
  // capitals and with the accents kept.
  expect(alumna).toMatchObject({ Nombre: 'Sofía', Apellido_Paterno: 'Núñez', Apellido_Materno: 'Ávila' });
  expect(tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' })).toContain(alumna);
  expect(tienda.tutoresDe(alumna?.Id_Alumnado ?? 0)).toMatchObject([{ Nombre: 'Rosa', Telefono: '5512345678' }]);

  const repetido = await pedir('POST', '/api/alumnos', nuevo);
  expect(repetido).toMatchObject({ estado: 409, success: false });
  // The same body clashes twice, by its number and by its CURP, and each clash gets a detail of
  // its own.
  expect(repetido.details).toHaveLength(2);

  // The sister has her own number and CURP, but the guardian has the same telephone and a longer
  // given name. The order of the spreads matters: Tutor_Nombre has to come after tutora to replace
  // it.
  const hermana = {
    ...nuevo,
    Nro_de_Control: 'A778',
    curp: 'NUAL140305MDFXVL07',
    ...tutora,
    Tutor_Nombre: 'ROSA MARÍA',
  };
  await pedir('POST', '/api/alumnos', hermana);
  const [madre] = tienda.tutoresDe(tienda.alumnoConControl('A778')?.Id_Alumnado ?? 0);
  // Both girls hang on one guardian, so the differing given name has not made a second one.
  expect(madre && tienda.hijosDe(madre.Id)).toHaveLength(2);
});

test('who was entered twice gets the CURP of the record that the office has deleted', async () => {
  const { tienda, pedir } = await abrirControl();
  await pedir('POST', '/api/alumnos', nuevo);
  const repetida = { ...nuevo, Nro_de_Control: 'A778', curp: 'NUAS110304MDFXVF09' };
  await pedir('POST', '/api/alumnos', repetida);
  const queda = tienda.alumnoConControl('A778');
  // Sends the whole form of the second record with the CURP of the first. It is called twice,
  // before and after the first record is deleted.
  const corregir = () => pedir('PUT', `/api/alumnos/${queda?.Id_Alumnado}`, { ...repetida, curp: nuevo.curp });
  expect(await corregir()).toMatchObject({ estado: 409 });
  await pedir('DELETE', '/api/alumnos/A777');
  expect(await corregir()).toMatchObject({ success: true });
  expect(queda?.CURP).toBe(nuevo.curp);
  // The deleted record gives up its CURP, so that no two records hold the same one.
  expect(tienda.alumnoConControl('A777')?.CURP).toBe('');
});

// Each row has the name as typed, as it is said, and the first surname. Particles belong to the
// word after them: 'DE LA CRUZ PÉREZ' is two surnames, not four, and 'DE LOS ÁNGELES' belongs to
// the given names.
test.each([
  ['NÚÑEZ ÁVILA SOFÍA', 'Sofía Núñez Ávila', 'Núñez'],
  ['DE LA CRUZ PÉREZ ANA MARÍA', 'Ana María de la Cruz Pérez', 'de la Cruz'],
  ['LUNA ANA', 'Ana Luna', 'Luna'],
  ['PEÑA DE LEÓN MARÍA DE LOS ÁNGELES', 'María de los Ángeles Peña de León', 'Peña'],
])('%s is called %s everywhere, and saving the form again leaves that', async (Nombre_Completo, dicho, paterno) => {
  const { tienda, pedir } = await abrirControl();
  await pedir('POST', '/api/alumnos', { ...nuevo, Nombre_Completo });
  const alumna = tienda.alumnoConControl('A777');
  expect(alumna).toMatchObject({ Nombre_Completo: dicho, Apellido_Paterno: paterno });
  // The second round sends the name as the form would show it, given names first. Splitting that
  // again by the surname-first order would mix up the parts.
  for (const escrito of [Nombre_Completo, dicho.toUpperCase()]) {
    // The address changes with each round, which proves that the request did write something. It
    // is also kept exactly as typed, unlike the name.
    const corregida = { ...nuevo, Nombre_Completo: escrito, Domicilio: escrito };
    expect(await pedir('PUT', `/api/alumnos/${alumna?.Id_Alumnado}`, corregida)).toMatchObject({ success: true });
    expect(alumna).toMatchObject({ Nombre_Completo: dicho, Apellido_Paterno: paterno, Domicilio: escrito });
  }
});

// The first four letters of a CURP tell where a name divides. OEXL fits Olvera, no second surname,
// and Lucía, although the given names were typed first. MOPE fits Montes de Oca, Paz and Emiliano.
// In the last row the CURP does not fit the name at all, and the parts that were sent separately
// decide.
test.each([
  ['LUCÍA GUADALUPE OLVERA', 'OEXL120305MDFLXCA6', {}, ['Olvera', '', 'Lucía Guadalupe']],
  ['MONTES DE OCA PAZ EMILIANO', 'MOPE120305HDFNZMA6', {}, ['Montes de Oca', 'Paz', 'Emiliano']],
  [
    'RUIZ CORTINES PAZ ANA',
    'LOPE120305MDFPRVA6',
    { ApPaterno: 'RUIZ CORTINES', ApMaterno: 'PAZ', Nombre: 'ANA' },
    ['Ruiz Cortines', 'Paz', 'Ana'],
  ],
])(
  '%s with the CURP %s and %j has the parts %j, also where they were wrong',
  async (escrito, curp, enPartes, partes) => {
    const { tienda, pedir } = await abrirControl();
    const cuerpo = { ...nuevo, Nombre_Completo: escrito, curp, ...enPartes };
    await pedir('POST', '/api/alumnos', cuerpo);
    const alumno = tienda.alumnoConControl('A777');
    const suyas = () => [alumno?.Apellido_Paterno, alumno?.Apellido_Materno, alumno?.Nombre];
    expect(suyas()).toEqual(partes);
    // Puts the given name and the first surname in each other's place in the store, so that saving
    // the same form has something to repair.
    Object.assign(alumno ?? {}, { Apellido_Paterno: partes[2], Nombre: partes[0] });
    await pedir('PUT', `/api/alumnos/${alumno?.Id_Alumnado}`, cuerpo);
    expect(suyas()).toEqual(partes);
  },
);

test('who was just enrolled has no past at the school, and comes in when the gate says so', async () => {
  const { tienda, pedir, docente } = await abrirControl();
  const [suya] = tienda.horariosDe(docente.cuenta.portal === 'profesor' ? docente.cuenta.persona.Id_Profesor : '');
  if (!suya) throw new Error('the teacher has no class');
  // She is enrolled in a class of this teacher, whose session asks for her file further down.
  const { Id_Grado, Id_Grupo, Id_Turno: idTurno } = tienda.asignacionDe(suya);
  await pedir('POST', '/api/alumnos', { ...nuevo, Id_Grado, Id_Grupo, idTurno });
  const { Id_Alumnado = 0 } = tienda.alumnoConControl('A777') ?? {};
  const dias = async () =>
    (await pedir('GET', '/api/asistencia-plantel/gestionar?busqueda=A777&fechaInicio=2026-10-05&fechaFin=2026-10-13'))
      .data;
  // The days before her enrolment must not count as absences. The field is missing altogether,
  // rather than holding some neutral value.
  for (const dia of await dias()) expect(dia).not.toHaveProperty('Edo_de_asistencia');
  const { data } = await docente.pedir('GET', `/api/profesor-asistencia/expediente-360/${Id_Alumnado}`);
  expect(data).toMatchObject({ asistencia_sep: { Clases_Transcurridas: 0 }, calificaciones: [] });
  await pedir('POST', '/api/asistencia-plantel/marcar-manual', { idAlumno: Id_Alumnado, fecha: '2026-10-13' });
  // The rows run from the oldest to the newest day, so the last one is the 13th, which has just
  // been marked by hand.
  expect((await dias()).at(-1)).toMatchObject({ Edo_de_asistencia: 'ASISTENCIA' });
});

test('a batch moves those ticked, and removes only those who meet the filters too', async () => {
  const { tienda, pedir } = await abrirControl();
  const primero = { Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' };
  const [uno, dos, tres] = tienda.alumnosDe(primero);
  const [ajeno] = tienda.alumnosDe({ ...primero, Id_Grupo: 'B' });
  if (!uno || !dos || !tres || !ajeno) throw new Error('the class is empty');
  const ids = (...quienes: { Nro_de_Control: string }[]) => quienes.map(({ Nro_de_Control }) => Nro_de_Control);

  // No shift is given for the destination, so those promoted keep theirs, as the MAT in the
  // expected rows shows.
  const destino = { idGradoDestino: '3', idGrupoDestino: 'B' };
  await pedir('POST', '/api/alumnos/lote/promover', { ...destino, idsSeleccionados: ids(uno, dos) });
  // The third student of the class was not ticked and stays in 1 A.
  expect([uno, dos, tres].map(({ Id_Grado, Id_Grupo, Id_Turno }) => [Id_Grado, Id_Grupo, Id_Turno].join())).toEqual([
    '3,B,MAT',
    '3,B,MAT',
    '1,A,MAT',
  ]);

  // Both students are ticked, but ajeno is in group B and the filter says A. The tick and the
  // filter must both hold, so only one is made inactive.
  const baja = { idGrupo: 'A', tipoAccion: 'inactivar', idsSeleccionados: ids(tres, ajeno) };
  expect(await pedir('POST', '/api/alumnos/lote/eliminar', baja)).toMatchObject({ message: '1 alumno inactivado.' });
  expect([tres.Estado_Alu, ajeno.Estado_Alu]).toEqual(['Inactivo', 'Activo']);
  // Here there is neither a filter nor a tick, and the answer is 400.
  expect(await pedir('POST', '/api/alumnos/lote/eliminar', { tipoAccion: 'baja' })).toMatchObject({ estado: 400 });
});

test('the office has a class in the order of its roll, and on paper without those who have left it this month', async () => {
  const { tienda, pedir } = await abrirControl();
  const clase = { Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' };
  const [seMuda, seVa] = tienda.alumnosDe(clase);
  if (!seMuda || !seVa) throw new Error('the class is empty');
  await pedir('POST', '/api/alumnos', { ...nuevo, Nombre_Completo: 'ÁVILA NÚÑEZ ZOÉ', curp: 'AINZ120305MDFVXX09' });
  // One student moves to another group and one is deleted, both directly in the store. The order
  // of the class is read only afterwards, so enPase already lacks them and has the new girl.
  trasladar(tienda, seMuda, { Id_Grupo: 'B' });
  trasladar(tienda, seVa, { Estado_Alu: 'Eliminado' });
  const numeroDe = ({ Nro_de_Control }: { Nro_de_Control: string }) => Nro_de_Control.trim();
  const enPase = tienda.alumnosDe(clase).map(numeroDe);

  const { data } = await pedir('GET', '/api/alumnos?grado=1&grupo=A&estado=Activo');
  expect(data.map(numeroDe)).toEqual(enPase);
  // The period reaches back to September, when the two were still in the class. The printed list
  // must leave them out all the same.
  const params = { idGrado: '1', idGrupo: 'A', idTurno: 'MAT', fechaInicio: '2026-09-13', fechaFin: '2026-10-13' };
  const { pagina } = await pedir('POST', '/api/documentos/generar', { tipo: 'lista_grupo', params });
  // Finds a student by the bracket and number on the page. The position gives the order on paper,
  // and -1 means that the student is not there.
  const lugarEnPapel = (numero: string) => pagina.indexOf(`(${numero}`);
  // Goes through the students of the whole school, not just this class, so anybody printed by
  // mistake would make the lists differ.
  const enPapel = [...tienda.alumnos.values()].map(numeroDe).filter((numero) => lugarEnPapel(numero) >= 0);
  expect(enPapel.sort((uno, otro) => lugarEnPapel(uno) - lugarEnPapel(otro))).toEqual(enPase);
});

// Each address ends in an equals sign, and the test appends the number to it. Three ways of asking
// must give the same first hit.
test.each(['?limit=11&buscar=', '?limite=8&busqueda=', '/buscar?termino='])(
  'who has just the number that is looked for comes first: %s',
  async (consulta) => {
    const { tienda, pedir } = await abrirControl();
    // He is the last of his class, so coming first in the answer cannot be due to the order of the
    // roll.
    const alumno = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' }).at(-1);
    if (!alumno) throw new Error('the class is empty');
    alumno.Nro_de_Control = '12'; // it stands in many a CURP
    const { data } = await pedir('GET', `/api/alumnos${consulta}12`);
    expect(data[0].Id_Alumnado).toBe(alumno.Id_Alumnado);
    // The others who match are still listed after him; an exact hit does not narrow the search to
    // one.
    expect(data.length).toBeGreaterThan(7);
  },
);

test('who was taken off the lists is counted and found among the inactive ones', async () => {
  const { pedir } = await abrirControl();
  // No tipoAccion is sent here, and those removed are still to be counted as inactive.
  await pedir('POST', '/api/alumnos/lote/eliminar', { idGrado: '3', idGrupo: 'A', idTurno: 'MAT' });
  const { inactivos } = (await pedir('GET', '/api/alumnos/resumen')).data;
  expect(inactivos).toBeGreaterThan(28);
  // The figure in the summary and the length of the list have to agree, so the two must mean the
  // same by inactive.
  expect((await pedir('GET', '/api/alumnos?estado=Inactivo')).data).toHaveLength(inactivos);
});

/**
 * The same class twice: once as an enrolment body with idTurno, and once as the key by which
 * alumnosDe finds a class.
 */
const A_TERCERO = { ...nuevo, Id_Grado: '3', Id_Grupo: 'B' };
const TERCERO = { Id_Grado: '3', Id_Grupo: 'B', Id_Turno: 'MAT' };

// Each row is a request that puts a student into 3 B by another route. ID in the address stands
// for her Id_Alumnado, which is known only after the enrolment.
test.each<[string, metodo: 'POST' | 'PUT', direccion: string, cuerpo: object]>([
  ['enrolled again', 'POST', '', A_TERCERO],
  ['given another class in his form', 'PUT', '/ID', A_TERCERO],
  [
    'assigned to a class',
    'POST',
    '/reasignar-huerfano',
    { idAlumnado: 'A777', idGrado: '3', idGrupo: 'B', idTurno: 'MAT' },
  ],
  [
    'ticked for a promotion',
    'POST',
    '/lote/promover',
    { idsSeleccionados: ['A777'], idGradoDestino: '3', idGrupoDestino: 'B' },
  ],
])('whoever was off the lists is back on them when %s', async (_, metodo, direccion, cuerpo) => {
  const { tienda, pedir } = await abrirControl();
  await pedir('POST', '/api/alumnos', nuevo);
  const alumna = tienda.alumnoConControl('A777');
  if (!alumna) throw new Error('nobody was enrolled');
  for (const Estado_Alu of ['Inactivo', 'Huerfano', 'Eliminado'] as const) {
    // Puts her back into 1 A before each round. Otherwise she would still be in 3 B from the round
    // before, and a request that moved nobody would go unnoticed.
    Object.assign(alumna, { Estado_Alu, Id_Grado: '1', Id_Grupo: 'A' });
    const dicho = await pedir(metodo, `/api/alumnos${direccion.replace('ID', String(alumna.Id_Alumnado))}`, cuerpo);
    expect(dicho).toMatchObject({ success: true });
    // toContain compares by identity, so it has to be her own record that returns, not a copy of
    // it.
    expect(tienda.alumnosDe(TERCERO)).toContain(alumna);
  }
});

// Each row spoils one of the two keys. The other one is still right, and it is what ties the wrong
// record to the correct form.
test.each([
  ['control number', { Nro_de_Control: 'A787' }],
  ['CURP', { curp: 'NUAS120305MDFXVF90' }],
])(
  'a student who was enrolled with a mistyped %s, and deleted, is enrolled anew with the right one',
  async (_, falla) => {
    const { tienda, pedir } = await abrirControl();
    await pedir('POST', '/api/alumnos', { ...nuevo, ...falla });
    const antes = tienda.alumnos.size;
    // While the mistyped record is active it still holds the other key, so the correct form is
    // refused.
    expect(await pedir('POST', '/api/alumnos', nuevo)).toMatchObject({ estado: 409 });
    // The number is taken from the mistyped body, as that is the one the record was stored under.
    await pedir('DELETE', `/api/alumnos/${{ ...nuevo, ...falla }.Nro_de_Control}`);
    expect(await pedir('POST', '/api/alumnos', nuevo)).toMatchObject({ success: true });
    expect(tienda.alumnoConControl('A777')).toMatchObject({ CURP: nuevo.curp, Estado_Alu: 'Activo' });
    // antes was counted with the mistyped record in it. An equal size means that the deleted
    // record was taken up again and corrected, not joined by a second one.
    expect(tienda.alumnos.size).toBe(antes);
  },
);

test('a boy who is written with the CURP of a sister who has left gets neither her record nor her name', async () => {
  const { tienda, pedir } = await abrirControl();
  await pedir('POST', '/api/alumnos', nuevo);
  const hermana = tienda.alumnoConControl('A777');
  await pedir('DELETE', '/api/alumnos/A777');
  // A deep copy, because the store changes records in place. Comparing hermana with herself would
  // pass whatever had happened to her.
  const antes = structuredClone(hermana);
  // Only the CURP is hers; the number and the given name are not. A deleted record may be taken up
  // again after one typing error, but not here, where it would turn one person into another.
  const suyo = { ...nuevo, Nro_de_Control: 'A778', Nombre_Completo: 'NÚÑEZ ÁVILA MATEO' };
  expect(await pedir('POST', '/api/alumnos', suyo)).toMatchObject({ estado: 409 });
  // The check before an import has to see the same conflict as the single enrolment.
  const { rows } = await pedir('POST', '/api/alumnos/import/preflight', { alumnos: [suyo] });
  expect(rows).toMatchObject([{ _estado: 'DISCREPANCIA' }]);
  expect(hermana).toEqual(antes);
});

test('who has left stays away when an address is corrected or the class is promoted, and nobody reads otherwise', async () => {
  const { tienda, pedir } = await abrirControl();
  await pedir('POST', '/api/alumnos', nuevo);
  const alumna = tienda.alumnoConControl('A777');
  // Read while she is still active, so the length includes her. That is why the message below
  // counts one student fewer.
  const clase = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  if (!alumna) throw new Error('nobody was enrolled');
  alumna.Estado_Alu = 'Inactivo';
  // The form carries the class she already has. Only the address is new, so saving it must not
  // bring her back as moving her to another class does, and the message says so.
  const corregida = await pedir('PUT', `/api/alumnos/${alumna.Id_Alumnado}`, { ...nuevo, Domicilio: 'Roble 3' });
  expect(corregida.message).toBe('Alumno actualizado correctamente. Sigue inactivo.');
  const origen = { idGradoOrigen: '1', idGrupoOrigen: 'A', idTurnoOrigen: 'MAT' };
  const promocion = await pedir('POST', '/api/alumnos/lote/promover', {
    ...origen,
    idGradoDestino: '3',
    idGrupoDestino: 'B',
  });
  expect(promocion.message).toBe(`${clase.length - 1} alumnos promovidos.`);
  expect(alumna).toMatchObject({ Estado_Alu: 'Inactivo', Id_Grado: '1', Domicilio: 'Roble 3' });
});

test('who is enrolled in the holidays is new, also while the office promotes late, in the first weeks of classes', async () => {
  const servidor = await abrirPrueba();
  // Asked of the server anew for each request, as the clock jumps by months in between.
  const control = () => servidor.como('control', 'personal');
  const { ciclos } = control().tienda;
  const nuevos = async () => {
    const { data } = await control().pedir('GET', '/api/alumnos?grado=1&grupo=A');
    return data.flatMap((uno: { CURP: string; Nuevo_Ingreso: boolean }) => (uno.Nuevo_Ingreso ? uno.CURP : []));
  };
  await control().pedir('POST', '/api/alumnos', nuevo);
  servidor.reloj.poner('2027-01-20T10:20:00');
  const hermana = {
    ...nuevo,
    Nro_de_Control: 'A778',
    Nombre_Completo: 'NÚÑEZ ÁVILA LAURA',
    curp: 'NUAL140305MDFXVL07',
  };
  await control().pedir('POST', '/api/alumnos', hermana);
  // The first girl was enrolled in October, during classes, and is no longer new in January. The
  // one enrolled on 20 January is.
  expect(await nuevos()).toEqual([hermana.curp]);
  const ultimo = ciclos.at(-1) ?? expect.fail();
  // Adds the next period to the store's own array, starting on 1 February. Without it the later
  // dates would not fall in a new period.
  ciclos.push({ ...ultimo, Id_Ciclo: 'SIG', Fecha_Inicio: '2027-02-01', Fecha_Fin: '2027-07-09' });
  servidor.reloj.poner('2027-02-12T10:20:00');
  // Eleven days into the new period nobody has been promoted yet, and she is still shown as new in
  // the class she was enrolled into.
  expect(await nuevos()).toEqual([hermana.curp]);
  servidor.reloj.poner('2027-06-21T10:20:00');
  expect(await nuevos()).toEqual([]);
});

test('a school whose codes end in blanks finds its classes by them, enrols into them and plans for them', async () => {
  const { tienda, pedir } = (await abrirPrueba()).como('admin', 'personal', 'marcas');
  const [codigo = ''] = tienda.turnos.keys();
  // Makes sure that the code of the shift does carry blanks; without them the rest would prove
  // nothing.
  expect(codigo).not.toBe(codigo.trim());
  const suyos = tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'A'.padEnd(10), Id_Turno: codigo });
  const conTutor = suyos.find(({ Id_Alumnado }) => tienda.tutoresDe(Id_Alumnado).length);
  // The same class is asked for once with the bare codes and once padded to their full width. Both
  // must find the same students.
  for (const filtros of ['grupo=A&turno=MAT', `grupo=${'A'.padEnd(10)}&turno=${codigo}`]) {
    expect((await pedir('GET', `/api/alumnos?${filtros}`)).data).toHaveLength(suyos.length);
    expect((await pedir('GET', `/api/tutores/tabla?${filtros}`)).data).toContainEqual(
      expect.objectContaining({ Matricula: conTutor?.Nro_de_Control }),
    );
  }

  expect((await pedir('POST', '/api/alumnos', { ...nuevo, Id_Grado: '3' })).success).toBe(true);
  // The form said MAT, but the code is stored with its blanks, just as the shift has it. Otherwise
  // she would not match the key of her class.
  expect(tienda.alumnoConControl('A777')?.Id_Turno).toBe(codigo);
  const feria = {
    Titulo: 'Feria',
    Tipo_Evento: 'EVENTO',
    Fecha_Inicio: '2026-10-20',
    Id_Ciclo: tienda.cicloActivo()?.Id_Ciclo,
  };
  const suya = { ...feria, Alcance: 'TURNO', Id_Turno: 'MAT' };
  expect((await pedir('POST', '/api/calendario-escolar/eventos', suya)).success).toBe(true);
});

/**
 * Enrols the girl with her mother and adds helpers for signing in. The pedir of the server, used
 * in the helpers, carries no session; the one handed back belongs to the office. A test that needs
 * both takes the first from servidor.
 */
async function abrirConCuenta() {
  const servidor = await abrirPrueba();
  const oficina = servidor.como('control', 'personal');
  await oficina.pedir('POST', '/api/alumnos', { ...nuevo, ...tutora });
  const { pedir } = servidor;
  const entrar = (tipo: string, identifier: string, password: string) =>
    pedir('POST', `/api/v2/auth/${tipo}`, { identifier, password });
  const activar = async (email: string) => {
    // Registering needs the id and the token that this search hands out, so activar searches
    // afresh each time it is called.
    const { alumnos } = await pedir('POST', '/api/auth-alumno/buscar-alumno', { query: nuevo.curp });
    const { idAlumnado, token } = alumnos[0];
    return pedir('POST', '/api/auth-alumno/register-simple', { idAlumnado, token, email, telefono: '5511112222' });
  };
  return { ...oficina, servidor, entrar, activar };
}

test('who is deleted and enrolled again begins with the first access, and whoever had the account is out', async () => {
  const { servidor, pedir, tienda, entrar, activar } = await abrirConCuenta();
  await activar('broma@correo.test');
  const { accessToken, refreshToken } = await entrar('alumno', 'broma@correo.test', nuevo.curp);
  const delBromista = { authorization: `Bearer ${accessToken}` };
  // Also registers a device under the old account, so that the end of the test can tell whether it
  // has outlived the deletion.
  await servidor.pedir('POST', '/api/auth/webauthn/registro/nativo', {}, { ...delBromista, 'x-device-id': 'suyo' });
  const alumna = tienda.alumnoConControl('A777');

  await pedir('DELETE', '/api/alumnos/A777');
  // The address is sent empty, and the record that is taken up again must keep the one it had.
  expect(await pedir('POST', '/api/alumnos', { ...nuevo, Domicilio: '' })).toMatchObject({ success: true });
  expect(tienda.alumnoConControl('A777')).toBe(alumna);
  expect(alumna?.Domicilio).toBe(nuevo.Domicilio);
  // Tries three ways of staying in: the access token, the refresh token and a new login. Each must
  // fail by itself, since closing one does not close the others.
  const sigueDentro = async () => [
    (await servidor.pedir('GET', '/api/user', undefined, delBromista)).estado,
    (await servidor.pedir('POST', '/api/v2/auth/refresh', { refreshToken })).estado,
    (await entrar('alumno', 'broma@correo.test', nuevo.curp)).estado,
  ];
  expect(await sigueDentro()).toEqual([401, 401, 401]);
  // The CURP serves as name and password again, as on a first access, and the profile has to be
  // completed.
  expect(await entrar('alumno', nuevo.curp, nuevo.curp)).toMatchObject({ requiresProfileCompletion: true });
  expect(alumna).toMatchObject({ Correo_Alu: '', Telefono_Alu: '' });
  expect(await activar('sofia@correo.test')).toMatchObject({ success: true });
  // Tried once more after the new activation, because an active account on the same record must
  // not revive the old tokens or the old address.
  expect(await sigueDentro()).toEqual([401, 401, 401]);
  const dentro = await entrar('alumno', 'sofia@correo.test', nuevo.curp);
  expect(dentro).toMatchObject({ success: true });
  expect(dentro).not.toHaveProperty('hasWebAuthn');
});

test('a mother keeps her account when her child is deleted and enrolled again with her old telephone', async () => {
  const { pedir, tienda, entrar } = await abrirConCuenta();
  expect(await entrar('tutor', '5512345678', nuevo.curp)).toMatchObject({ success: true });
  await pedir('DELETE', '/api/alumnos/A777');
  // The new form gives another telephone for the same mother. Her record keeps the one she signs
  // in with, and no second guardian appears.
  await pedir('POST', '/api/alumnos', { ...nuevo, ...tutora, Tutor_Telefono: '5500001111' });
  const alumna = tienda.alumnoConControl('A777');
  expect(tienda.tutoresDe(alumna?.Id_Alumnado ?? 0)).toMatchObject([{ Nombre: 'Rosa', Telefono: '5512345678' }]);
  expect(await entrar('tutor', '5512345678', nuevo.curp)).toMatchObject({ success: true });
});

test('a corrected CURP takes its place as the password of student and mother, and no other password changes', async () => {
  const { servidor, pedir, tienda, entrar, activar } = await abrirConCuenta();
  await activar('sofia@correo.test');
  const { alumnos } = await servidor.pedir('POST', '/api/tutor-registro/buscar-alumno', { termino: nuevo.curp });
  const { idAlumnado, token } = alumnos[0];
  const madre = { idAlumnado, token, nombreCompleto: 'Rosa Ávila', telefono: '5512345678' };
  await servidor.pedir('POST', '/api/tutor-registro/activar', madre);
  const corregir = (curp: string) =>
    pedir('PUT', `/api/alumnos/${tienda.alumnoConControl('A777')?.Id_Alumnado}`, { ...nuevo, curp });
  // Gives the status of the student's login and then of the mother's, both with the same password.
  const entran = async (clave: string) => [
    (await entrar('alumno', 'sofia@correo.test', clave)).estado,
    (await entrar('tutor', '5512345678', clave)).estado,
  ];
  const [corregida, otra] = ['NUAS120306MDFXVF07', 'NUAS120307MDFXVF05'];
  expect(await corregir(corregida)).toMatchObject({ success: true });
  expect(await entran(corregida)).toEqual([200, 200]);

  const { accessToken } = await entrar('alumno', 'sofia@correo.test', corregida);
  const cambio = { currentPassword: corregida, newPassword: 'Futbol10' };
  // The student replaces the CURP with a password of his own. The mother changes nothing, so hers
  // still follows the CURP.
  await servidor.pedir('POST', '/api/alumno-config/cambiar-password', cambio, {
    authorization: `Bearer ${accessToken}`,
  });
  await corregir(otra);
  // After the second correction the new CURP opens only the mother's account. The student's own
  // password still works for him and is no use for hers.
  expect(await entran(otra)).toEqual([401, 200]);
  expect(await entran('Futbol10')).toEqual([200, 401]);
});
