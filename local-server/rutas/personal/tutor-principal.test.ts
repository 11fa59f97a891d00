// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { type Expediente, guardarExpediente, pedirExpediente } from '../../../src/admin/comun/datos/alumnos';
import { guardarTutor } from '../../../src/admin/comun/datos/tutores';
import { leerAlumno } from '../../../src/runtime/datos/alumno';
import type { Alumno } from '../../modelo/tipos';
import { abrirPrueba, type Metodo } from '../../servidor-de-prueba';
import { ponerContrasena } from '../../tienda/personas/cuentas';
import { registrarTutor } from '../../tienda/tutores/padron';
import { desvincular, vincular } from '../../tienda/tutores/por-quien-responde';

/** Guardian as imports make them: without e-mail and CURP. */
const ROSA = { Nombre: 'Rosa', ApPaterno: 'Luna', ApMaterno: '', CURP: '', Email: '', Telefono: '5511112222' };

/** Opens a school in which Rosa answers for a brother and a sister. */
async function abrirFamilia(datos: Partial<typeof ROSA> = {}) {
  const { tienda, pedir } = (await abrirPrueba()).como('control', 'personal');
  const [hijo, hija] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  if (!hijo || !hija) throw new Error('the class is empty');
  tienda.vinculos.splice(0);
  const rosa = registrarTutor(tienda, { ...ROSA, ...datos });
  for (const uno of [hijo, hija]) vincular(tienda, rosa, uno);
  vi.stubGlobal('fetch', async (direccion: string, { method = 'GET', body }: RequestInit = {}) => {
    const cuerpo = body ? JSON.parse(String(body)) : undefined;
    const { estado: status, galletas: _, ...dicho } = await pedir(method as Metodo, direccion, cuerpo);
    return Response.json(dicho, { status });
  });
  const tutoresDe = ({ Id_Alumnado }: typeof hijo) =>
    tienda.tutoresDe(Id_Alumnado).map(({ Nombre, Telefono, Email }) => [Nombre, Telefono, Email].join(' ').trim());
  return { tienda, pedir, rosa, hijo, hija, tutoresDe };
}

/** Saves a student's form, in which the office has changed some fields. Gives what it reads then. */
async function llenar(alumno: Alumno, escritos: object, abierto?: Expediente): Promise<string> {
  const expediente = abierto ?? (await pedirExpediente(leerAlumno({ ...alumno })));
  const { grado, grupo, turno, nuevoIngreso: _nuevo, ...textos } = expediente;
  const datos = { ...textos, grado: grado.id, grupo: grupo.id, turno: turno.id, ...escritos };
  return guardarExpediente(datos, expediente);
}

const DE_ROSA = 'Rosa 5511112222';

test.each<[string, antes: Partial<typeof ROSA>, escritos: object, delHijo: string[], deLaHija: string[]]>([
  ['another telephone', {}, { tutorTelefono: '5533334444' }, ['Rosa 5533334444'], ['Rosa 5533334444']],
  ['a name without its fault', { Nombre: 'Roza' }, { tutorNombre: 'ROSA' }, [DE_ROSA], [DE_ROSA]],
  [
    'the surnames of a list put behind the name',
    { Nombre: 'Luna', ApPaterno: 'Díaz', ApMaterno: 'Rosa' },
    { tutorNombre: 'ROSA', tutorApPaterno: 'LUNA', tutorApMaterno: 'DÍAZ' },
    [DE_ROSA],
    [DE_ROSA],
  ],
  [
    'another second surname, though her e-mail and CURP are on record',
    { ApMaterno: 'Díaz', Email: 'rosa@ejemplo.com', CURP: 'LUDR800412MDFNZS03' },
    { tutorApMaterno: 'DÁVILA' },
    ['Rosa 5511112222 rosa@ejemplo.com'],
    ['Rosa 5511112222 rosa@ejemplo.com'],
  ],
  [
    'the name that she goes by',
    { Nombre: 'Ana Rosa', ApMaterno: 'Díaz' },
    { tutorNombre: 'ROSA', tutorTelefono: '5533334444' },
    ['Rosa 5533334444'],
    ['Rosa 5533334444'],
  ],
  ['no more e-mail', { Email: 'otra@ejemplo.com' }, { tutorEmail: '' }, [DE_ROSA], [DE_ROSA]],
  [
    'a grandmother of the same surname',
    {},
    { tutorNombre: 'CARMEN', tutorTelefono: '5533334444' },
    ['Carmen 5533334444', DE_ROSA],
    [DE_ROSA],
  ],
  [
    "the father, with the family's telephone",
    {},
    { tutorNombre: 'PEDRO', tutorApPaterno: 'SOTO' },
    ['Pedro 5511112222', DE_ROSA],
    [DE_ROSA],
  ],
  [
    "an aunt of a similar name, with the family's telephone",
    { Nombre: 'Rosa María', ApMaterno: 'Díaz' },
    { tutorNombre: 'ROSA ELENA' },
    ['Rosa Elena 5511112222', 'Rosa María 5511112222'],
    ['Rosa María 5511112222'],
  ],
])("a student's form with %s", async (_, antes, escritos, delHijo, deLaHija) => {
  const { hijo, hija, tutoresDe } = await abrirFamilia(antes);
  const dicho = await llenar(hijo, escritos);
  expect([tutoresDe(hijo), tutoresDe(hija)]).toEqual([delHijo, deLaHija]);
  expect(dicho.includes('aún puede ver sus datos')).toBe(delHijo.length > 1);
});

const ELENA = { tutorNombre: 'ELENA', tutorApPaterno: 'SOTO', tutorTelefono: '5533334444' };

test.each<[string, escritos: object, dicho: RegExp]>([
  [
    'empties the fields of the father',
    { tutorNombre: '', tutorApPaterno: '', tutorTelefono: '' },
    /^Alumno actualizado correctamente\. Rosa Luna aún puede ver sus datos\. .*desvincula/,
  ],
  ['writes a new telephone', { tutorTelefono: '5533334444' }, /^Alumno actualizado correctamente$/],
  [
    "writes the other guardian's new telephone, with her name",
    ELENA,
    /Elena Soto conserva el teléfono de su cuenta, 5522223333\. .*Tutores/,
  ],
  [
    "writes the other guardian's name and telephone",
    { ...ELENA, tutorTelefono: '5522223333' },
    /^(?!.*conserva).*Rosa Luna aún puede/,
  ],
])('who %s in a student’s form reads what it has not changed', async (_, escritos, dicho) => {
  const { tienda, hijo } = await abrirFamilia();
  const elena = registrarTutor(tienda, { ...ROSA, Nombre: 'Elena', ApPaterno: 'Soto', Telefono: '5522223333' });
  vincular(tienda, elena, hijo);
  for (const cuenta of tienda.cuentas) if (cuenta.persona === elena) ponerContrasena(cuenta, 'DeElena1');
  expect(await llenar(hijo, escritos)).toMatch(dicho);
  expect(elena.Telefono).toBe('5522223333');
});

test('a form that corrects the mother is refused where a colleague has put the father in her place: he stays there', async () => {
  const { hijo, tutoresDe } = await abrirFamilia();
  const abierto = await pedirExpediente(leerAlumno({ ...hijo }));
  await llenar(hijo, { tutorNombre: 'PEDRO', tutorApPaterno: 'SOTO', tutorTelefono: '5522223333' });
  const guardado = llenar(hijo, { tutorTelefono: '5533334444' }, abierto);
  await expect(guardado).rejects.toThrow('ahora es Pedro Soto.');
  expect(tutoresDe(hijo)).toEqual(['Pedro 5522223333', DE_ROSA]);
});

test('who gives a student a guardian with a child of another family reads whose, and nothing of a sister', async () => {
  const { tienda, hijo, hija } = await abrirFamilia();
  const datos = { ...ROSA, Nombre: 'Elena', ApPaterno: 'Soto', Telefono: ELENA.tutorTelefono };
  const elena = registrarTutor(tienda, datos);
  vincular(tienda, elena, hija);
  expect(await llenar(hijo, ELENA)).toContain(`Elena Soto puede ver también a ${hija.Nombre_Completo}.`);
  desvincular(tienda, elena, hijo.Id_Alumnado);
  const { Apellido_Paterno, Apellido_Materno } = hijo;
  Object.assign(hija, { Apellido_Paterno, Apellido_Materno });
  expect(await llenar(hijo, ELENA)).not.toContain('puede ver también');
});

test.each([
  ['keeps the account that she uses', true],
  ['whose account is closed gets him into her open one', false],
])("a mother %s when her son's form gives her the e-mail of another record of hers", async (_, abierta) => {
  const { tienda, rosa, hijo } = await abrirFamilia();
  const otra = registrarTutor(tienda, { ...ROSA, Telefono: '5533334444', Email: 'rosa@ejemplo.com' });
  for (const cuenta of tienda.cuentas) if (cuenta.persona === rosa) ponerContrasena(cuenta, 'DeRosa01');
  rosa.Activo = abierta;
  await llenar(hijo, { tutorEmail: 'rosa@ejemplo.com' });
  expect(tienda.tutoresDe(hijo.Id_Alumnado)).toEqual([abierta ? rosa : otra]);
});

const EVA = {
  Nro_de_Control: 'A777',
  Nombre_Completo: 'SOTO LUNA EVA',
  Sexo: 'M',
  curp: 'SOLE120305MDFXVF09',
  idTurno: 'MAT',
  Id_Grado: '1',
  Id_Grupo: 'A',
  crearTutor: true,
};

test("a page that takes the aunt for the mother renames nobody, and the mother's e-mail stays hers", async () => {
  const { pedir, rosa, hijo, hija, tutoresDe } = await abrirFamilia({ Email: 'rosa@ejemplo.com' });
  const { Nro_de_Control, Nombre_Completo, CURP: curp } = hijo;
  const conLaTia = {
    ...EVA,
    Nro_de_Control,
    Nombre_Completo,
    curp,
    idTutor: rosa.Id,
    Tutor_Nombre: 'CARMEN',
    Tutor_ApPaterno: 'LUNA',
    Tutor_Telefono: ROSA.Telefono,
  };
  const guardar = (Tutor_Email: string) =>
    pedir('PUT', `/api/alumnos/${hijo.Id_Alumnado}`, { ...conLaTia, Tutor_Email });
  expect(await guardar('rosa@ejemplo.com')).toMatchObject({ estado: 409 });
  expect(await guardar('')).toMatchObject({ success: true });
  const deRosa = 'Rosa 5511112222 rosa@ejemplo.com';
  expect([tutoresDe(hijo), tutoresDe(hija)]).toEqual([['Carmen 5511112222', deRosa], [deRosa]]);
});

test.each([
  ['enrolled', '/api/alumnos', (alumno: object) => alumno],
  ['imported', '/api/alumnos/importar', (alumno: object) => ({ alumnos: [alumno], crearCuentasTutores: true })],
])("a cousin is %s with the aunt, who has the mother's telephone: each has her own child", async (_, ruta, enviar) => {
  const { tienda, pedir, rosa, tutoresDe } = await abrirFamilia({ CURP: 'LUDR800412MDFNZS03' });
  const conLaTia = {
    Tutor_Nombre: 'ROSA',
    Tutor_ApPaterno: 'LUNA',
    Tutor_Telefono: ROSA.Telefono,
    Tutor_CURP: 'LUDR850930MDFNZS08',
  };
  expect(await pedir('POST', ruta, enviar({ ...EVA, ...conLaTia }))).toMatchObject({ success: true });
  const eva = tienda.alumnoConControl('A777');
  expect(eva && tutoresDe(eva)).toEqual([DE_ROSA]);
  expect([tienda.hijosDe(rosa.Id).length, rosa.CURP]).toEqual([2, 'LUDR800412MDFNZS03']);
});

test('a mother still signs in with her telephone when a sister is enrolled with the one that she had before', async () => {
  const { tienda, pedir, rosa } = await abrirFamilia({ CURP: 'LUDR800412MDFNZS03' });
  const cuenta = tienda.cuentaPorId(`tutor-${rosa.Id}`);
  if (!cuenta) throw new Error('Rosa has no account');
  ponerContrasena(cuenta, 'DeRosa01');
  const conElViejo = {
    Tutor_Nombre: 'ROSA',
    Tutor_ApPaterno: 'LUNA',
    Tutor_CURP: rosa.CURP,
    Tutor_Telefono: '5533334444',
    Tutor_Email: 'rosa@ejemplo.com',
  };
  expect(await pedir('POST', '/api/alumnos', { ...EVA, ...conElViejo })).toMatchObject({ success: true });
  const entrada = { identifier: ROSA.Telefono, password: 'DeRosa01' };
  expect(await pedir('POST', '/api/v2/auth/tutor', entrada)).toMatchObject({ success: true });
  expect([tienda.hijosDe(rosa.Id).length, rosa.Email]).toEqual([3, 'rosa@ejemplo.com']);
});

/** What is sent arrives, and its answer gets lost. */
function perderRespuestas() {
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (direccion: string, opciones?: RequestInit) => {
    const respuesta = await fetch(direccion, opciones);
    if (opciones?.method === 'POST') throw new TypeError('Failed to fetch');
    return respuesta;
  });
}

test('a student whose enrolment got no answer has one guardian, though that one has but a name', async () => {
  const { tienda, tutoresDe } = await abrirFamilia();
  perderRespuestas();
  const alumno = { control: 'A777', nombreDeLista: 'SOTO LUNA EVA', sexo: 'M', curp: 'SOLE120305MDFXVF09' };
  await guardarExpediente({ ...alumno, domicilio: '', grado: '1', grupo: 'A', turno: 'MAT', tutorNombre: 'PEDRO' });
  const eva = tienda.alumnoConControl('A777');
  expect(eva && tutoresDe(eva)).toEqual(['Pedro']);
});

test("a sister is enrolled with the father: the mother's record stays hers, though they share a telephone", async () => {
  const { tienda, pedir, hijo, tutoresDe } = await abrirFamilia({ Email: 'rosa@ejemplo.com' });
  const nueva = {
    ...EVA,
    Tutor_Nombre: 'PEDRO',
    Tutor_ApPaterno: 'SOTO',
    Tutor_Telefono: ROSA.Telefono,
  };
  const conSuCorreo = await pedir('POST', '/api/alumnos', { ...nueva, Tutor_Email: 'rosa@ejemplo.com' });
  expect(conSuCorreo).toMatchObject({ estado: 409, message: 'El correo rosa@ejemplo.com es de Rosa Luna.' });
  await pedir('POST', '/api/alumnos', { ...nueva, Tutor_Email: 'pedro@ejemplo.com' });
  const eva = tienda.alumnoConControl('A777');
  expect([tutoresDe(hijo), eva && tutoresDe(eva)]).toEqual([
    ['Rosa 5511112222 rosa@ejemplo.com'],
    ['Pedro 5511112222 pedro@ejemplo.com'],
  ]);
});

test('of two guardians with one telephone the first who activates the account signs in with it', async () => {
  const { tienda, pedir, hijo, hija } = await abrirFamilia();
  const pedro = registrarTutor(tienda, { ...ROSA, Nombre: 'Pedro' });
  vincular(tienda, pedro, hijo, { principal: true });
  const activar = async ({ CURP, Id_Alumnado }: typeof hijo, nombreTutor: string, password: string) => {
    const { alumnos } = await pedir('POST', '/api/tutor-registro/buscar-alumno', { termino: CURP });
    const datos = { nombreTutor, telefonoTutor: ROSA.Telefono, password };
    return pedir('POST', '/api/v2/auth/tutor/activar', { token: alumnos[0].token, idAlumnado: Id_Alumnado, ...datos });
  };
  expect(await activar(hijo, 'Pedro Luna', 'DePedro1')).toMatchObject({ success: true });
  expect(await activar(hija, 'Rosa Luna', 'DeRosa01')).toMatchObject({ estado: 409 });
  const entrada = { identifier: ROSA.Telefono, password: 'DePedro1' };
  expect(await pedir('POST', '/api/v2/auth/tutor', entrada)).toMatchObject({ success: true });
});

test("a father may have no e-mail, and the mother's telephone; nobody is registered twice under one, nor with another's e-mail", async () => {
  const { tienda, pedir, rosa } = await abrirFamilia({ Email: 'rosa@correo.test' });
  const pedro = registrarTutor(tienda, { ...ROSA, Nombre: 'Pedro', ApPaterno: '' });
  const cuenta = { nombre: 'PEDRO', apPaterno: 'SOTO', email: '', telefono: ROSA.Telefono };
  expect(await pedir('PUT', `/api/tutores/${pedro.Id}`, cuenta)).toMatchObject({ success: true });
  expect([pedro.ApPaterno, rosa.Nombre]).toEqual(['Soto', 'Rosa']);
  expect(await pedir('POST', '/api/tutores', cuenta)).toMatchObject({ estado: 409 });
  const tio = { ...cuenta, nombre: 'JUAN' };
  expect(await pedir('POST', '/api/tutores', { ...tio, email: rosa.Email })).toMatchObject({ estado: 409 });
  expect(await pedir('POST', '/api/tutores', tio)).toMatchObject({ success: true });
});

test('namesakes without a telephone are two, each saved once, and nobody signs in with the zeros that the office writes', async () => {
  const { tienda, pedir, hijo, tutoresDe } = await abrirFamilia();
  const ceros = '0000000000';
  const pedro = { nombre: 'PEDRO', apPaterno: 'SOTO', apMaterno: '', curp: '', email: '', telefono: ceros };
  const suyo = { ...leerAlumno({ ...hijo }), parentesco: 'Padre', principal: false };
  perderRespuestas();
  for (const _ of ['a father', 'his namesake']) await guardarTutor({ ...pedro, password: '', activo: true }, [suyo]);
  const deEva = { Tutor_Nombre: 'PEDRO', Tutor_ApPaterno: 'SOTO', Tutor_Telefono: ceros };
  await pedir('POST', '/api/alumnos', { ...EVA, ...deEva });
  const eva = tienda.alumnoConControl('A777');
  expect([tutoresDe(hijo), eva && tutoresDe(eva)]).toEqual([[DE_ROSA, 'Pedro', 'Pedro'], ['Pedro']]);
  expect(tienda.cuentasDe(ceros, 'tutor')).toEqual([]);
  expect(await pedir('POST', '/api/tutores', { ...pedro, telefono: '0445512345' })).toMatchObject({ estado: 400 });
});
