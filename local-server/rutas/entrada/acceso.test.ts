import { expect, test } from 'vitest';
import { guardarContrasena } from '../../acceso/contrasenas';
import { correoDe, type DeAlumno } from '../../acceso/cuentas';
import { nombreDe } from '../../acceso/sesiones';
import { type Alumno, nombreDeTutor, type Profesor, type Tutor, type Usuario } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { ponerContrasena } from '../../tienda/personas/cuentas';
import { registrarTutor } from '../../tienda/tutores/padron';
import { vincular } from '../../tienda/tutores/por-quien-responde';
import { CURP_DEL_HIJO } from './acceso';

type Servidor = Awaited<ReturnType<typeof abrirPrueba>>;

const entrar = (servidor: Servidor, tipo: string, cuerpo: object) =>
  servidor.pedir('POST', `/api/v2/auth/${tipo}`, { password: servidor.clave, ...cuerpo });

test('an account is asked for what it owes, one thing at a time', async () => {
  const servidor = await abrirPrueba();
  const { cuenta } = servidor.como('docente.nuevo', 'profesor');
  cuenta.terminosAceptados = false;
  const identifier = 'docente.nuevo';

  const [malo, terminos, codigo] = [
    await entrar(servidor, 'personal', { identifier, password: 'otra' }),
    await entrar(servidor, 'personal', { identifier }),
    await entrar(servidor, 'personal', { identifier, terminosAceptados: true }),
  ];
  expect(malo).toMatchObject({ estado: 401, success: false, message: 'Usuario o contraseña incorrectos.' });
  expect(terminos).toMatchObject({ estado: 200, requiresTermsAcceptance: true });
  expect(terminos.requiresOtp).toBeUndefined();
  expect(codigo).toMatchObject({ estado: 200, requiresOtp: true, identifier });
  expect([terminos.accessToken, codigo.accessToken, codigo.galletas]).toEqual([undefined, undefined, {}]);

  const otp = servidor.bandeja.mensajes[0]?.codigo;
  const comprobar = (cuerpo: object) => servidor.pedir('POST', '/api/login/unified/verify-otp', cuerpo);
  const { preAuthToken } = codigo;
  expect(await comprobar({ otp: '0000000', preAuthToken })).toMatchObject({ estado: 400 });
  expect(await comprobar({ otp })).toMatchObject({ estado: 400 });
  const dentro = await comprobar({ otp, preAuthToken });
  expect(dentro).toMatchObject({ success: true, userType: 'profesor', role: 'profesor' });
  expect(dentro.galletas.tesmor_profesor_token).toBe(dentro.accessToken);
  expect(await comprobar({ otp, preAuthToken })).toMatchObject({ estado: 400 });

  const { deviceId } = dentro;
  expect(await entrar(servidor, 'profesor', { identifier, deviceId })).toMatchObject({ success: true });
  expect(await entrar(servidor, 'profesor', { identifier, deviceId: 'otro' })).toMatchObject({ requiresOtp: true });
});

test('after five wrong passwords even the right one must wait, and so with a telephone, however it is written', async () => {
  const servidor = await abrirPrueba();
  const { Telefono } = servidor.como('tutor', 'tutor').cuenta.persona as Tutor;
  const conGuion = (lugar: number) => `+52 ${Telefono.slice(0, lugar)}-${Telefono.slice(lugar)}`;
  for (const [tipo, nombre] of [
    ['personal', () => 'finanzas'],
    ['tutor', conGuion],
  ] as const) {
    for (let vez = 1; vez < 6; vez++) await entrar(servidor, tipo, { identifier: nombre(vez), password: 'otra' });
    const identifier = nombre(6);
    expect(await entrar(servidor, tipo, { identifier })).toMatchObject({ estado: 429, cooldown: true });
    servidor.reloj.avanzar(61_000);
    expect(await entrar(servidor, tipo, { identifier })).toMatchObject({ estado: 200, userType: tipo });
  }
});

const DIA = 24 * 3600_000;

test.each([
  ['alumno', 'alumno', 90 * DIA, { tesmor_alumno_token: 90 * 86_400 }],
  ['tutor', 'tutor', 90 * DIA, { tesmor_tutor_token: 90 * 86_400 }],
  ['docente', 'profesor', DIA / 2, { tesmor_profesor_token: undefined }],
  ['control', 'personal', DIA / 2, { tesmor_admin_token: undefined }],
])('%s stays signed in as long as the pages say', async (identifier, tipo, dura, galleta) => {
  const servidor = await abrirPrueba();
  const { accessToken, duran } = await entrar(servidor, tipo, { identifier });
  const sigueDentro = async () =>
    (await servidor.pedir('GET', '/api/user', undefined, { authorization: `Bearer ${accessToken}` })).estado === 200;
  servidor.reloj.avanzar(dura - 60_000);
  expect(await sigueDentro()).toBe(true);
  servidor.reloj.avanzar(120_000);
  expect(await sigueDentro()).toBe(false);
  expect(duran).toMatchObject(galleta);
});

test('a refresh token serves until the one that it brought is used, and the session ends for good', async () => {
  const servidor = await abrirPrueba();
  const primera = await entrar(servidor, 'alumno', { identifier: 'alumno' });
  const renovar = (refreshToken: string) => servidor.pedir('POST', '/api/v2/auth/refresh', { refreshToken });
  const quien = (token: string) =>
    servidor.pedir('GET', '/api/user', undefined, { authorization: `Bearer ${token}`, 'x-portal-role': 'alumno' });

  servidor.reloj.avanzar(91 * DIA);
  expect(await quien(primera.accessToken)).toMatchObject({ estado: 401 });
  await renovar(primera.refreshToken); // the answer gets lost
  const segunda = await renovar(primera.refreshToken);
  const conGalleta = { cookie: `tesmor_alumno_token=${segunda.accessToken}` }; // of a page that has gone
  expect(await servidor.pedir('GET', '/api/user', undefined, conGalleta)).toMatchObject({
    estado: 200,
    role: 'alumno',
  });
  const tercera = await renovar(primera.refreshToken);
  expect(await renovar(tercera.refreshToken)).toMatchObject({ estado: 200 });
  expect(await renovar(primera.refreshToken)).toMatchObject({ estado: 401 });
  expect(await quien(segunda.refreshToken)).toMatchObject({ estado: 401 });

  const cabeceras = { authorization: `Bearer ${segunda.accessToken}` };
  const salida = await servidor.pedir('POST', '/api/v2/auth/logout', {}, cabeceras);
  expect(salida.galletas).toHaveProperty('tesmor_alumno_token', '');
  expect(await quien(segunda.accessToken)).toMatchObject({ estado: 401 });
  expect(await renovar(segunda.refreshToken)).toMatchObject({ estado: 401 });
});

const DEL_SITIO = { sameSite: 'Lax', secure: true };

test.each([
  ['its own page, behind a web server that ends TLS', 'https://orvic318.tesmor.example', DEL_SITIO],
  ['another site', 'https://otro.example', DEL_SITIO],
  ["the phone app's page", 'tesmor://pagina', { sameSite: 'None', secure: true }],
  ["the Windows app's page", 'https://tesmor.local', { sameSite: 'None', secure: true }],
  ['a page of this machine', 'http://localhost:8123', { sameSite: 'None', secure: true }],
])('the cookie of a session that begins on %s goes along with no other site’s requests', async (_, origin, alcance) => {
  const servidor = await abrirPrueba();
  const { clave, pedir } = servidor;
  const { alcances } = await pedir(
    'POST',
    '/api/v2/auth/personal',
    { identifier: 'admin', password: clave, deviceId: 'x' },
    { origin, host: 'orvic318.tesmor.example', 'x-forwarded-proto': 'https' },
  );
  expect(alcances.tesmor_admin_token).toEqual(alcance);
});

test('a session sees its own school only, whatever the request says', async () => {
  const servidor = await abrirPrueba();
  const identifier = 'docente';
  const otra = { 'x-tenant-id': 'tolmera' };
  const { accessToken } = await servidor.pedir(
    'POST',
    '/api/v2/auth/profesor',
    { identifier, password: servidor.clave },
    otra,
  );
  const cabeceras = { authorization: `Bearer ${accessToken}`, 'x-tenant-id': 'orvic318', host: 'orvic318.localhost' };
  const { profesor } = await servidor.pedir('GET', '/api/auth-profesor/verify', undefined, cabeceras);
  expect(`profesor-${profesor.id}`).toBe(servidor.como('docente', 'profesor', 'tolmera').cuenta.id);
  expect(profesor.plantel).toBe('Colegio de Bachilleres Tolmera');
});

test.each([
  ['the portal that the page names', { 'x-portal-role': 'tutor' }, 'tutor'],
  ['the page that asks', { referer: 'http://localhost/alumnos/dashboard.html' }, 'alumno'],
])('among several cookies, %s decides who is asking', async (_, cabeceras, role) => {
  const servidor = await abrirPrueba();
  const galletas = await Promise.all(
    (['alumno', 'tutor'] as const).map(async (tipo) => {
      const { accessToken } = await entrar(servidor, tipo, { identifier: tipo });
      return `tesmor_${tipo}_token=${accessToken}`;
    }),
  );
  const respuesta = await servidor.pedir('GET', '/api/user', undefined, { cookie: galletas.join('; '), ...cabeceras });
  expect(respuesta).toMatchObject({ estado: 200, role });
});

test.each([
  'Activo',
  'Huerfano', // a teacher has taken him off a wrong list, and the office looks for his group
] as const)('a student, %s, and then the guardian activate their accounts with the CURP', async (Estado_Alu) => {
  const servidor = await abrirPrueba();
  const { cuentas, alumnos } = servidor.como('admin', 'personal').tienda;
  const identifier = cuentas.find(({ portal, activada }) => portal === 'tutor' && !activada)?.usuario ?? '';
  for (const alumno of alumnos.values()) if (alumno.CURP === identifier) alumno.Estado_Alu = Estado_Alu;
  const conCurp = (tipo: string) => entrar(servidor, tipo, { identifier, password: identifier });

  const { activationToken, data } = await conCurp('alumno');
  const { idAlumnado } = data.alumno;
  const contacto = { email: 'Nueva@correo.test', telefono: '5511112222', telefonoTutor: '5533334444' };
  const completar = (cambios: object) =>
    servidor.pedir('POST', '/api/v2/auth/alumno/completar-activacion', { activationToken, ...contacto, ...cambios });
  expect(await completar({ telefonoTutor: contacto.telefono })).toMatchObject({ estado: 400 });
  const { preAuthToken } = await completar({ telefonoTutor: '' }); // the school has it
  const otp = servidor.bandeja.mensajes[0]?.codigo;
  const verificar = { idAlumnado, preAuthToken, otp };
  const dentro = await servidor.pedir('POST', '/api/v2/auth/alumno/verificar-activacion-otp', verificar);
  expect(dentro).toMatchObject({ success: true, userType: 'alumno', alumno: { idAlumnado } });
  expect(await conCurp('alumno')).toMatchObject({ accountAlreadyActivated: true });
  const despues = { identifier: 'nueva@correo.test', password: identifier };
  expect(await entrar(servidor, 'alumno', despues)).toMatchObject({ success: true });

  const { alumno } = await conCurp('tutor');
  expect(alumno).toMatchObject({ idAlumnado, telefonoTutor: data.alumno.telefonoTutor });
  const activar = (cambios: object) =>
    servidor.pedir('POST', '/api/v2/auth/tutor/activar', {
      idAlumnado,
      token: alumno.token,
      nombreTutor: alumno.nombreTutor,
      telefonoTutor: '5533334444',
      ...cambios,
    });
  expect(await activar({ idAlumnado: idAlumnado + 1 })).toMatchObject({ estado: 400 });
  expect(await activar({})).toMatchObject({
    success: true,
    tutor: { nombre: alumno.nombreTutor, alumnoId: idAlumnado },
  });
  const tutor = { identifier: '5533334444', password: identifier };
  expect(await entrar(servidor, 'tutor', tutor)).toMatchObject({ success: true });
  expect(await conCurp('tutor')).toMatchObject({ success: true, directCurpLogin: true });
  expect(await activar({ nombreTutor: 'Otra Persona' })).toMatchObject({ estado: 409 });
});

test.each([
  ['/api/tutor-registro/activar', 'nombreCompleto', 'telefono'],
  ['/api/v2/auth/tutor/activar', 'nombreTutor', 'telefonoTutor'],
])(
  "a father's first access by %s leaves the mother's account and her other child to her",
  async (ruta, nombre, tel) => {
    const { pedir, escuelas } = await abrirPrueba();
    const tienda = escuelas.cuenta('control').tienda;
    const [mateo, lucas] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
    if (!mateo || !lucas) throw new Error('the class is empty');
    tienda.vinculos.splice(0);
    const datos = { Nombre: 'Elena', ApPaterno: 'Núñez', ApMaterno: 'Ávila', CURP: '', Email: '' };
    const elena = registrarTutor(tienda, { ...datos, Telefono: '5511112222' });
    for (const hijo of [mateo, lucas]) vincular(tienda, elena, hijo);
    const activar = async (quien: string, telefono: string) => {
      const { alumnos } = await pedir('POST', '/api/tutor-registro/buscar-alumno', { termino: mateo.CURP });
      const cuerpo = { idAlumnado: mateo.Id_Alumnado, token: alumnos[0].token, tutorId: elena.Id };
      return pedir('POST', ruta, { ...cuerpo, [nombre]: quien, [tel]: telefono });
    };
    const hijosDe = async (identifier: string, password = mateo.CURP) => {
      const { accessToken } = await pedir('POST', '/api/v2/auth/tutor', { identifier, password });
      const { alumnos } = await pedir('GET', '/api/tutor/alumnos', undefined, {
        authorization: `Bearer ${accessToken}`,
      });
      return alumnos?.map(({ id }: { id: number }) => id);
    };

    expect(await activar('Carlos Ríos', '5533334444')).toMatchObject({ success: true });
    expect(await hijosDe('5533334444')).toEqual([mateo.Id_Alumnado]);
    expect(await activar('Elena Nuñez de Ríos', '5511113333')).toMatchObject({ success: true });
    expect(await hijosDe('5511113333')).toEqual([mateo.Id_Alumnado, lucas.Id_Alumnado]);
    expect(await hijosDe(mateo.CURP)).toBeUndefined();
    expect(tienda.tutoresDe(mateo.Id_Alumnado)).toHaveLength(2);
  },
);

test('who signs in with the CURP alone is asked for the telephone once the child has a second guardian', async () => {
  const servidor = await abrirPrueba();
  const { tienda } = servidor.como('control', 'personal');
  const hijo = [...tienda.alumnos.values()].find(({ Id_Alumnado }) => tienda.tutoresDe(Id_Alumnado).length === 1);
  const madre = tienda.cuentaPorId(`tutor-${tienda.tutoresDe(hijo?.Id_Alumnado ?? 0)[0]?.Id}`);
  if (!hijo || !madre) throw new Error('no child has one guardian');
  ponerContrasena(madre, hijo.CURP);
  const conCurp = (identifier = hijo.CURP) => entrar(servidor, 'tutor', { identifier, password: hijo.CURP });
  expect(await conCurp()).toMatchObject({ tutor: { nombre: nombreDe(madre) } });

  const datos = { Nombre: 'Carlos', ApPaterno: 'Ríos', ApMaterno: '', CURP: '', Email: '', Telefono: '5533334444' };
  vincular(tienda, registrarTutor(tienda, datos), hijo);
  expect(await conCurp()).toMatchObject({
    accountAlreadyActivated: true,
    message: expect.stringContaining('teléfono'),
  });
  expect(await conCurp(datos.Telefono)).toMatchObject({ tutor: { nombre: 'Carlos Ríos' } });
});

test('two brothers share telephone and e-mail: the password tells whose account opens, and else the CURP', async () => {
  const servidor = await abrirPrueba();
  const { cuentas } = servidor.como('admin', 'personal').tienda;
  const hermanos = cuentas.filter(({ portal, activada }) => portal === 'alumno' && !activada).slice(0, 2);
  const contacto = { email: 'familia@correo.test', telefono: '5511112222' };
  for (const { persona } of hermanos as DeAlumno[]) {
    const buscado = await servidor.pedir('POST', '/api/auth-alumno/buscar-alumno', { query: persona.CURP });
    const [{ idAlumnado, token }] = buscado.alumnos;
    const alta = await servidor.pedir('POST', '/api/auth-alumno/register-simple', { ...contacto, idAlumnado, token });
    expect(alta).toMatchObject({ success: true });
  }
  for (const { persona } of hermanos as DeAlumno[])
    for (const identifier of Object.values(contacto)) {
      const dentro = await entrar(servidor, 'alumno', { identifier, password: persona.CURP });
      expect(dentro).toMatchObject({ alumno: { idAlumnado: persona.Id_Alumnado } });
      const cabeceras = { authorization: `Bearer ${dentro.accessToken}` };
      const guardado = await servidor.pedir('PUT', '/api/alumno-config/contacto', contacto, cabeceras);
      expect(guardado).toMatchObject({ success: true });
    }

  const olvido = { identifier: contacto.email, loginType: 'alumno' };
  expect(await servidor.pedir('POST', '/api/auth/recover/solicitar', olvido)).toMatchObject({ estado: 409 });
  for (const uno of hermanos) guardarContrasena(uno, 'Futbol10');
  const conLaMisma = { identifier: contacto.telefono, password: 'Futbol10' };
  expect(await entrar(servidor, 'alumno', conLaMisma)).toMatchObject({
    estado: 401,
    message: expect.stringMatching(/CURP/),
  });
  const [hermano] = hermanos as DeAlumno[];
  const { deviceId } = await entrar(servidor, 'alumno', { ...conLaMisma, identifier: hermano?.persona.CURP });
  expect(await entrar(servidor, 'alumno', { ...conLaMisma, deviceId })).toMatchObject({
    alumno: { idAlumnado: hermano?.persona.Id_Alumnado },
  });
});

test('the second parent, whom the office registers without a password, gets in with telephone and CURP of the child', async () => {
  const servidor = await abrirPrueba();
  const { pedir, tienda } = servidor.como('control', 'personal');
  const [hijo, ajeno] = tienda.hijosDe((servidor.como('tutor', 'tutor').cuenta.persona as Tutor).Id);
  const padre = { nombre: 'PEDRO', apPaterno: 'SOTO', email: 'pedro@correo.test', telefono: '5533334444' };
  const alumnos = [{ id_alumnado: hijo?.Id_Alumnado }];
  expect(await pedir('POST', '/api/tutores', { ...padre, password: '', alumnos })).toMatchObject({ success: true });
  const con = (password = '') => entrar(servidor, 'tutor', { identifier: padre.telefono, password });
  expect(await con(ajeno?.CURP)).toMatchObject({ estado: 401 });
  expect(await con(hijo?.CURP)).toMatchObject({ success: true });
  expect(await con(hijo?.CURP)).toMatchObject({ success: true });
});

test('so does a father whom the office registers with the mother’s telephone, but not who forgets her own password', async () => {
  const servidor = await abrirPrueba();
  const { pedir, tienda } = servidor.como('control', 'personal');
  const madre = servidor.como('tutor', 'tutor').cuenta.persona as Tutor;
  const [hijo] = tienda.hijosDe(madre.Id);
  const con = async (password?: string, deviceId = 'de ella') =>
    (await entrar(servidor, 'tutor', { identifier: madre.Telefono, password, deviceId })).user?.nombre;
  expect(await con(servidor.clave)).toBe(nombreDeTutor(madre));
  const padre = { nombre: 'PEDRO', apPaterno: 'SOTO', telefono: madre.Telefono };
  const alumnos = [{ id_alumnado: hijo?.Id_Alumnado }];
  expect(await pedir('POST', '/api/tutores', { ...padre, alumnos })).toMatchObject({ success: true });
  expect(await con(hijo?.CURP)).toBeUndefined();
  expect(await con(hijo?.CURP, 'de él')).toBe('Pedro Soto');
  expect(await con(servidor.clave)).toBe(nombreDeTutor(madre));
});

test.each([
  ['student', '/api/auth-alumno/buscar-alumno', '/api/auth-alumno/register-simple'],
  ['guardian', '/api/tutor-registro/buscar-alumno', '/api/tutor-registro/activar'],
])('a name only finds the student: the account opens to a %s who knows the whole CURP', async (_, busqueda, alta) => {
  const servidor = await abrirPrueba();
  const { tienda } = servidor.como('admin', 'personal');
  const curp = tienda.cuentas.find(({ portal, activada }) => portal === 'tutor' && !activada)?.usuario ?? '';
  const alumno = [...tienda.alumnos.values()].find(({ CURP }) => CURP === curp);
  const otro = tienda.cuentas.findLast(({ portal, activada }) => portal === 'alumno' && !activada)?.persona;
  if (!alumno || !otro || !('Id_Alumnado' in otro)) throw new Error('everybody has an account');
  const { Id_Alumnado: idAlumnado, Nombre_Completo: nombreCompleto, Nro_de_Control } = alumno;
  const buscar = async (escrito: string) =>
    (await servidor.pedir('POST', busqueda, { query: escrito, termino: escrito })).alumnos;
  const contacto = { nombreCompleto: 'Otra Persona', email: 'otra@correo.test', telefono: '5511112222' };
  const activar = (token?: string) => servidor.pedir('POST', alta, { idAlumnado, token, ...contacto });

  for (const escrito of [nombreCompleto, Nro_de_Control])
    expect(await buscar(escrito)).toEqual([{ idAlumnado, nombreCompleto }]);
  expect(await buscar(curp.slice(0, 17))).toEqual([]);

  const [ajeno] = await buscar(otro.CURP);
  for (const token of [undefined, '', ajeno.token]) expect(await activar(token)).toMatchObject({ estado: 400 });

  const [propio] = await buscar(` ${curp.toLowerCase()} `);
  expect(propio).toMatchObject({ idAlumnado, curp });
  expect(await activar(propio.token)).toMatchObject({ success: true });
});

test('who tries one CURP after the other is stopped for an hour at every door; names are found, and classmates get in', async () => {
  const servidor = await abrirPrueba();
  const [alumno] = servidor.como('admin', 'personal').tienda.alumnos.values();
  const puertas = [
    '/api/auth-alumno/buscar-alumno',
    '/api/tutor-registro/buscar-alumno',
    '/api/auth/recover/solicitar',
    '/api/auth/webauthn/login/opciones',
    '/api/v2/auth/alumno',
  ];
  const probar = async (escrito = '', unas = puertas) => {
    const campos = { loginType: 'alumno', query: escrito, termino: escrito, identifier: escrito, password: escrito };
    const estados = [];
    for (const puerta of unas) estados.push((await servidor.pedir('POST', puerta, campos)).estado);
    return estados;
  };
  const equivocada = (numero: number, inicial = 'A') => `${inicial}AAA0101${String(numero).padStart(2, '0')}HDFBBBA1`;
  const deUnNombre = 10;
  for (let vez = 0; vez < deUnNombre; vez++) expect(await probar(equivocada(vez))).toEqual([200, 200, 404, 404, 401]);
  expect(await probar(equivocada(deUnNombre))).toEqual([429, 429, 429, 429, 429]);
  expect(await probar(alumno?.CURP)).not.toContain(429);

  for (const inicial of 'BCDEFGHIJKLMNOPQRST')
    for (let vez = 0; vez < deUnNombre; vez++) await probar(equivocada(vez, inicial), puertas.slice(0, 1));
  expect(await probar(alumno?.CURP)).toEqual([429, 429, 429, 429, 429]);
  expect(await probar(alumno?.Nombre_Completo)).toEqual([200, 200, 404, 404, 401]);
  const curp = equivocada(99);
  guardarContrasena(servidor.como('alumno', 'alumno').cuenta, curp);
  expect(await entrar(servidor, 'alumno', { identifier: 'alumno', password: curp })).toMatchObject({ estado: 200 });
  servidor.reloj.avanzar(3_601_000);
  expect(await probar(alumno?.CURP)).not.toContain(429);
});

const BUSQUEDA = '/api/auth-alumno/buscar-alumno';
const ENTRADA = '/api/v2/auth/alumno';

test.each<[string, string, (curp: string, vez: number, numeros: string[]) => object]>([
  ['another word before it each time', BUSQUEDA, (curp, vez) => ({ query: `no. ${vez} ${curp}` })],
  ['the letter O for its zeros', BUSQUEDA, (curp) => ({ query: curp.replace(/0/g, 'O') })],
  [
    'another classmate’s number each time',
    ENTRADA,
    (password, vez, numeros) => ({ identifier: numeros[vez], password }),
  ],
  ['the same as a name, and a word before it', ENTRADA, (password) => ({ identifier: `no. ${password}`, password })],
  ['any password, as a guardian', '/api/v2/auth/tutor', (identifier) => ({ identifier, password: 'otra' })],
])('who guesses a CURP learns nothing after ten, also with %s', async (_, puerta, escribir) => {
  const servidor = await abrirPrueba();
  const { cuenta, tienda } = servidor.como('alumno', 'alumno');
  const { CURP } = cuenta.persona as Alumno;
  guardarContrasena(cuenta, CURP);
  const otros = [...tienda.alumnos.values()].filter((uno) => uno !== cuenta.persona);
  const numeros = otros.map(({ Nro_de_Control }) => Nro_de_Control);
  const probar = (curp: string, vez: number) => servidor.pedir('POST', puerta, escribir(curp, vez, numeros));
  const equivocada = (vez: number) => CURP.replace(/^(.{4})\d\d/, `$1${60 + vez}`);
  const acertada = await probar(CURP, 0);
  for (let vez = 1; vez < 11; vez++) {
    const contestada = await probar(equivocada(vez), vez);
    expect(contestada.estado).not.toBe(429);
    expect(contestada).not.toEqual(acertada);
  }
  expect(await probar(CURP, 12)).toEqual(await probar(equivocada(11), 11));
});

test('a whole class that mistypes its CURPs under its own names keeps nobody from a first access, nor itself out', async () => {
  const servidor = await abrirPrueba();
  const { cuentas } = servidor.como('alumno', 'alumno').tienda;
  const alumnos = cuentas.filter((una): una is DeAlumno => una.portal === 'alumno');
  const activos = alumnos.filter(({ activada }) => activada).map(({ persona }) => persona);
  const conNumero = ({ Nro_de_Control: identifier }: Alumno, password: string) =>
    entrar(servidor, 'alumno', { identifier, password });
  for (const [vez, alumno] of activos.slice(0, 210).entries()) {
    const inicial = String.fromCharCode(65 + (vez % 21));
    const equivocada = `${inicial}AAA0101${10 + Math.floor(vez / 21)}HDFBBBA1`;
    expect(await conNumero(alumno, equivocada)).toMatchObject({ estado: 401 });
  }
  const CURP = alumnos.find(({ activada }) => !activada)?.persona.CURP;
  expect(await entrar(servidor, 'alumno', { identifier: CURP, password: CURP })).toMatchObject({
    requiresProfileCompletion: true,
  });

  const [uno, ...otros] = activos.slice(-6) as [Alumno, ...Alumno[]];
  for (const { CURP: ajena } of otros) expect(await conNumero(uno, ajena)).toMatchObject({ estado: 401 });
  expect(await conNumero(uno, uno.CURP)).toMatchObject({ estado: 429, cooldown: true });
});

test('a whole school that types its own CURPs at the wrong door keeps nobody out', async () => {
  const servidor = await abrirPrueba();
  const { cuentas, alumnos } = servidor.como('admin', 'personal').tienda;
  for (const { CURP } of alumnos.values())
    expect(await entrar(servidor, 'personal', { identifier: CURP, password: CURP })).toMatchObject({ estado: 401 });
  const nuevo = cuentas.find(({ portal, activada }) => portal === 'alumno' && !activada) as DeAlumno;
  const { CURP } = nuevo.persona;
  expect(await entrar(servidor, 'alumno', { identifier: CURP, password: CURP })).toMatchObject({
    requiresProfileCompletion: true,
  });
});

test('of two students who have the same name, a search tells the groups', async () => {
  const servidor = await abrirPrueba();
  const { tienda } = servidor.como('admin', 'personal');
  const [uno] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  const [otro] = tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'B', Id_Turno: 'MAT' });
  if (!uno || !otro) throw new Error('the classes are empty');
  otro.Nombre_Completo = uno.Nombre_Completo.toUpperCase();
  const { alumnos } = await servidor.pedir('POST', '/api/tutor-registro/buscar-alumno', {
    termino: uno.Nombre_Completo,
  });
  expect(alumnos).toEqual([
    expect.objectContaining({ idAlumnado: uno.Id_Alumnado, grupo: 'A' }),
    expect.objectContaining({ idAlumnado: otro.Id_Alumnado, grupo: 'B' }),
  ]);
  expect(JSON.stringify(alumnos)).not.toMatch(/curp|token|tutor|telefono|control/i);
});

test.each([
  ['a wrong letter in both fields', 'PEBJ100808HMCNTNA9', 'pebj100808hmcntna9', /^En .* 318 .*pide en la escuela/],
  ['an O for a zero, and a letter too few', 'PEBJ1OO8O8HMCNTNA', 'PEBJ1OO8O8HMCNTNA', /letra por letra/],
  ['a wrong letter in the hidden field', 'PEBJ100808HMCNTNA8', 'PEBJ100808HMCMTNA8', /dos CURP distintas/],
  ['a telephone, and a wrong letter', '5512345678', 'PEBJ100808HMCNTNA9', /^En .* 318 .*letra por letra/],
  ['another password', 'PEBJ100808HMCNTNA9', 'Orvic3180', /^Usuario o contraseña incorrectos\.$/],
  ['a name that is no CURP', 'ana@correo.mx', 'ana@correo.mx', /^Usuario o contraseña incorrectos\.$/],
])('a student or guardian at first access reads what may be wrong: %s', async (_, identifier, password, message) => {
  const servidor = await abrirPrueba();
  for (const tipo of ['alumno', 'tutor'])
    expect(await entrar(servidor, tipo, { identifier, password })).toMatchObject({
      estado: 401,
      message: expect.stringMatching(message),
    });
});

test('a guardian who gives the child’s CURP with a password of her own is asked for what names her account', async () => {
  const servidor = await abrirPrueba();
  const { tienda, cuenta } = servidor.como('alumno', 'alumno');
  const { CURP, Id_Alumnado } = cuenta.persona as Alumno;
  const entrada = { identifier: CURP, password: servidor.clave };
  expect(await entrar(servidor, 'tutor', entrada)).toMatchObject({
    estado: 401,
    message: expect.stringContaining(CURP_DEL_HIJO),
  });
  for (const familiar of tienda.tutoresDe(Id_Alumnado)) {
    const suya = tienda.cuentaPorId(`tutor-${familiar.Id}`);
    if (suya) suya.activada = false;
  }
  expect((await entrar(servidor, 'tutor', entrada)).message).toBe('Usuario o contraseña incorrectos.');
});

test('who has left and gives the right password reads that the account is closed; anybody else reads nothing of it', async () => {
  const servidor = await abrirPrueba();
  const { cuenta } = servidor.como('alumno', 'alumno');
  if (cuenta.portal === 'alumno') cuenta.persona.Estado_Alu = 'Inactivo';
  const conContrasena = async (password?: string) =>
    (await entrar(servidor, 'alumno', { identifier: 'alumno', ...(password && { password }) })).message;
  expect(await conContrasena()).toMatch(/^Esta cuenta está cerrada/);
  expect(await conContrasena('otra')).toBe('Usuario o contraseña incorrectos.');
});

test('an empty CURP is nobody’s, also where the school has yet to write down a student’s', async () => {
  const servidor = await abrirPrueba();
  const [alumno] = servidor.como('admin', 'personal').tienda.alumnos.values();
  if (alumno) alumno.CURP = '';
  for (const tipo of ['alumno', 'tutor'])
    expect(await entrar(servidor, tipo, { identifier: '', password: ' ' })).toMatchObject({ estado: 401 });
});

test('a guardian whom the office enters with a new student has yet to activate the account, like everybody', async () => {
  const servidor = await abrirPrueba();
  const curp = 'NUAS120305MDFXVF09';
  const alta = await servidor.como('control', 'personal').pedir('POST', '/api/alumnos', {
    Nro_de_Control: 'A777',
    Nombre_Completo: 'NÚÑEZ ÁVILA SOFÍA',
    Sexo: 'M',
    curp,
    idTurno: 'MAT',
    Id_Grado: '1',
    Id_Grupo: 'A',
    crearTutor: true,
    Tutor_Nombre: 'ROSA',
    Tutor_ApPaterno: 'ÁVILA',
    Tutor_Telefono: '5512345678',
  });
  expect(alta).toMatchObject({ success: true });

  const { alumno, ...pide } = await entrar(servidor, 'tutor', { identifier: curp, password: curp });
  expect(pide).toMatchObject({ requiresTutorActivation: true });
  expect(alumno.nombreTutor).toBe('Rosa Ávila');
  const { idAlumnado, token } = alumno;
  const datos = { nombreCompleto: 'Rosa Ávila', telefono: '5512345678' };
  const activada = await servidor.pedir('POST', '/api/tutor-registro/activar', { idAlumnado, token, ...datos });
  expect(activada).toMatchObject({ success: true });
  expect(await entrar(servidor, 'tutor', { identifier: '5512345678', password: curp })).toMatchObject({
    success: true,
  });
});

test('a forgotten password is replaced with the code that the owner gets', async () => {
  const servidor = await abrirPrueba();
  const quien = { identifier: 'control', loginType: 'personal' };
  await servidor.pedir('POST', '/api/auth/recover/solicitar', quien);
  const pin = servidor.bandeja.mensajes[0]?.codigo;
  const cambiar = (cuerpo: object) =>
    servidor.pedir('POST', '/api/auth/recover/verificar', { ...quien, newPassword: 'Nueva1234', ...cuerpo });
  expect(await cambiar({ pin: 'nada' })).toMatchObject({ estado: 400 });
  expect(await cambiar({ pin, newPassword: 'corta' })).toMatchObject({ estado: 400 });
  expect(await cambiar({ pin })).toMatchObject({ success: true });
  expect(await entrar(servidor, 'personal', quien)).toMatchObject({ estado: 401 });
  expect(await entrar(servidor, 'personal', { ...quien, password: 'Nueva1234' })).toMatchObject({ success: true });

  const tutor = servidor.como('tutor', 'tutor').cuenta;
  if (tutor.portal === 'tutor') tutor.persona.Email = '';
  const sinCorreo = { identifier: 'tutor', loginType: 'tutor' };
  expect(await servidor.pedir('POST', '/api/auth/recover/solicitar', sinCorreo)).toMatchObject({
    estado: 409,
    message: expect.stringContaining('Si nunca cambiaste tu contraseña, es la CURP del hijo/a con quien'),
  });
  const conOtroCorreo = { identifier: 'mama@correo.test', loginType: 'tutor' };
  expect(await servidor.pedir('POST', '/api/auth/recover/solicitar', conOtroCorreo)).toMatchObject({
    message: expect.stringContaining('Escribe el teléfono con el que entras.'),
  });
  const { persona: hijo } = servidor.como('alumno', 'alumno').cuenta;
  const conLaDelHijo = { identifier: Reflect.get(hijo, 'CURP'), loginType: 'tutor' };
  expect(await servidor.pedir('POST', '/api/auth/recover/solicitar', conLaDelHijo)).toMatchObject({
    message: expect.stringContaining('Escribe el teléfono o el correo'),
  });
});

const PIN_DEL_ALUMNO = '/api/auth-alumno/cambiar-password';

test.each<[string, string, (servidor: Servidor, cabeceras: Record<string, string>) => Promise<unknown>]>([
  [
    'alumno',
    'types it',
    ({ pedir, clave }, cabeceras) => {
      const cuerpo = { currentPassword: clave, newPassword: 'Nueva1234' };
      return pedir('POST', '/api/alumno-config/cambiar-password', cuerpo, cabeceras);
    },
  ],
  [
    'alumno',
    'has a code',
    async ({ pedir, bandeja }, cabeceras) => {
      await pedir('POST', `${PIN_DEL_ALUMNO}/solicitar-pin`, {}, cabeceras);
      const cuerpo = { pin: bandeja.mensajes[0]?.codigo, newPassword: 'Nueva1234' };
      return pedir('POST', `${PIN_DEL_ALUMNO}/confirmar`, cuerpo, cabeceras);
    },
  ],
  [
    'admin',
    'corrects the own account',
    ({ pedir, como }, cabeceras) => {
      const { id, persona } = como('admin', 'personal').cuenta;
      const { Nombre_Completo: nombreCompleto, Correo: correo } = persona as Usuario;
      const cuerpo = { nombreCompleto, correo, nombreUsuario: 'admin', idRol: '1', password: 'Nueva1234' };
      return pedir('PUT', `/api/config/usuarios/${id.replace('personal-', '')}`, cuerpo, cabeceras);
    },
  ],
])('a new password of %s, who %s, ends every other session for good', async (usuario, _, cambiar) => {
  const servidor = await abrirPrueba();
  const { pedir } = servidor;
  const tipo = usuario === 'admin' ? 'personal' : usuario;
  const [suya, ajena] = [
    await entrar(servidor, tipo, { identifier: usuario }),
    await entrar(servidor, tipo, { identifier: usuario }),
  ];
  const comoEn = ({ accessToken }: typeof suya) => ({ authorization: `Bearer ${accessToken}` });
  const sigue = async (una: typeof suya) => [
    (await pedir('GET', '/api/user', undefined, comoEn(una))).estado,
    (await pedir('POST', '/api/v2/auth/refresh', { refreshToken: una.refreshToken })).estado,
  ];
  expect(await cambiar(servidor, comoEn(suya))).toMatchObject({ success: true });
  expect(await sigue(ajena)).toEqual([401, 401]);
  expect(await sigue(suya)).toEqual([200, 200]);
});

test.each([
  ['teacher', 'docente', 'profesor', '/api/profesor-asistencia/perfil', 'correo'],
  ['student', 'alumno', 'alumno', '/api/alumno-config/contacto', 'email'],
] as const)(
  'whoever finds a %s signed in needs the password to change the e-mail',
  async (_, usuario, portal, ruta, campo) => {
    const servidor = await abrirPrueba();
    const { pedir, cuenta } = servidor.como(usuario, portal);
    const guardar = (correo: string, password?: string) =>
      pedir('PUT', ruta, { [campo]: correo, telefono: '5512345678', password });
    expect(await guardar(correoDe(cuenta))).toMatchObject({ success: true });
    for (const otra of [undefined, 'otra'])
      expect(await guardar('otro@correo.test', otra)).toMatchObject({
        estado: 400,
        message: expect.stringContaining('pide ayuda en la escuela'),
      });
    expect(await guardar('otro@correo.test', servidor.clave)).toMatchObject({ success: true });
    expect(correoDe(cuenta)).toBe('otro@correo.test');
    for (let vez = 0; vez < 5; vez++) await guardar('ajeno@correo.test', 'otra');
    expect(await guardar('ajeno@correo.test', servidor.clave)).toMatchObject({ estado: 429 });
  },
);

test('a new password that the office gives a guardian ends the open sessions', async () => {
  const servidor = await abrirPrueba();
  const tutor = servidor.como('tutor', 'tutor');
  const { Id, Nombre, ApPaterno, Email, Telefono } = tutor.cuenta.persona as Tutor;
  const cuerpo = { nombre: Nombre, apPaterno: ApPaterno, email: Email, telefono: Telefono, password: 'Nueva1234' };
  const oficina = servidor.como('control', 'personal');
  expect(await oficina.pedir('PUT', `/api/tutores/${Id}`, { ...cuerpo, password: '' })).toMatchObject({
    success: true,
  });
  expect(await tutor.pedir('GET', '/api/user')).toMatchObject({ estado: 200 });
  await oficina.pedir('PUT', `/api/tutores/${Id}`, cuerpo);
  expect(await tutor.pedir('GET', '/api/user')).toMatchObject({ estado: 401 });
});

test('wrong codes make the account wait, however many new ones it is sent', async () => {
  const servidor = await abrirPrueba();
  const quien = { identifier: 'control', loginType: 'personal' };
  const pedirCodigo = () => servidor.pedir('POST', '/api/auth/recover/solicitar', quien);
  const probar = async (pin?: string) =>
    (await servidor.pedir('POST', '/api/auth/recover/verificar', { ...quien, pin, newPassword: 'Nueva1234' })).estado;
  for (let vez = 0; vez < 5; vez++) {
    await pedirCodigo();
    expect(await probar('nada')).toBe(400);
  }
  await pedirCodigo();
  const pin = servidor.bandeja.mensajes[0]?.codigo;
  expect(await probar(pin)).toBe(429);
  servidor.reloj.avanzar(61_000);
  expect(await probar(pin)).toBe(200);
});

test('a code that comes when its student has asked for the next one still serves, once, and only for that address', async () => {
  const servidor = await abrirPrueba();
  const { cuentas } = servidor.como('admin', 'personal').tienda;
  const { CURP } = (cuentas.find(({ portal, activada }) => portal === 'alumno' && !activada) as DeAlumno).persona;
  const { activationToken: preAuthToken } = await entrar(servidor, 'alumno', { identifier: CURP, password: CURP });
  const paso = (nombre: string, cuerpo = {}) =>
    servidor.pedir('POST', `/api/v2/auth/alumno/${nombre}`, { preAuthToken, ...cuerpo });
  const ultimo = () => servidor.bandeja.mensajes[0]?.codigo;
  const verificar = async (otp?: string) => (await paso('verificar-activacion-otp', { otp })).estado;
  const contacto = { telefono: '5511112222', telefonoTutor: '5533334444' };
  expect(await paso('completar-activacion', { ...contacto, email: 'mal@correo.test' })).toMatchObject({
    emailHint: 'mal@correo.test',
  });
  const deOtro = ultimo();
  await paso('completar-activacion', { ...contacto, email: 'bien@correo.test' });
  const tardio = ultimo();
  await paso('reenviar-activacion-otp');
  expect([await verificar(deOtro), await verificar(tardio)]).toEqual([400, 200]);

  const quien = { identifier: CURP, loginType: 'alumno' };
  const recuperar = (nombre: string, cuerpo = {}) =>
    servidor.pedir('POST', `/api/auth/recover/${nombre}`, { ...quien, ...cuerpo });
  await recuperar('solicitar');
  const pin = ultimo();
  await recuperar('solicitar');
  const cambiar = async () => (await recuperar('verificar', { pin, newPassword: 'Nueva1234' })).estado;
  expect([await cambiar(), await cambiar()]).toEqual([200, 400]);
});

test('a first access goes on for an hour after each code, and then says that it begins anew', async () => {
  const servidor = await abrirPrueba();
  const { cuentas } = servidor.como('admin', 'personal').tienda;
  const { CURP } = (cuentas.find(({ portal, activada }) => portal === 'alumno' && !activada) as DeAlumno).persona;
  const { activationToken } = await entrar(servidor, 'alumno', { identifier: CURP, password: CURP });
  const paso = (nombre: string, cuerpo: object) =>
    servidor.pedir('POST', `/api/v2/auth/alumno/${nombre}`, { preAuthToken: activationToken, ...cuerpo });
  const contacto = { email: 'a@correo.test', telefono: '5511112222', telefonoTutor: '5533334444' };
  await paso('completar-activacion', contacto);
  for (let vez = 0; vez < 2; vez++) {
    servidor.reloj.avanzar(55 * 60_000);
    expect(await paso('reenviar-activacion-otp', {})).toMatchObject({ success: true });
  }
  const otp = servidor.bandeja.mensajes[0]?.codigo;
  servidor.reloj.avanzar(61 * 60_000);
  for (const respuesta of [await paso('verificar-activacion-otp', { otp }), await paso('reenviar-activacion-otp', {})])
    expect(respuesta).toMatchObject({ estado: 400, message: expect.stringContaining('empieza de nuevo') });
});

test('an activation that was begun earlier opens no account that its student has activated since', async () => {
  const servidor = await abrirPrueba();
  const { cuentas } = servidor.como('admin', 'personal').tienda;
  const { persona } = cuentas.find(({ portal, activada }) => portal === 'alumno' && !activada) as DeAlumno;
  const { CURP } = persona;
  const { activationToken } = await entrar(servidor, 'alumno', { identifier: CURP, password: CURP });
  const ajeno = { email: 'otro@correo.test', telefono: '5511112222', telefonoTutor: '5533334444' };
  const activacion = '/api/v2/auth/alumno';
  const { preAuthToken } = await servidor.pedir('POST', `${activacion}/completar-activacion`, {
    ...ajeno,
    activationToken,
  });
  const otp = servidor.bandeja.mensajes[0]?.codigo;

  const { alumnos } = await servidor.pedir('POST', '/api/auth-alumno/buscar-alumno', { query: CURP });
  const [{ idAlumnado, token }] = alumnos;
  const propio = { email: 'propio@correo.test', telefono: '5555556666', idAlumnado, token };
  expect(await servidor.pedir('POST', '/api/auth-alumno/register-simple', propio)).toMatchObject({ success: true });
  expect(await servidor.pedir('POST', `${activacion}/verificar-activacion-otp`, { preAuthToken, otp })).toMatchObject({
    estado: 409,
  });
  expect(persona.Correo_Alu).toBe(propio.email);
});

test('who works in a colleague’s place is out once the own account is closed', async () => {
  const servidor = await abrirPrueba();
  const { cuenta, pedir } = servidor.como('admin', 'personal');
  const colega = servidor.como('prefectura', 'personal').cuenta.id.replace('personal-', '');
  const { token } = await pedir('POST', `/api/config/usuarios/${colega}/ir-a-portal`);
  const prestada = async () =>
    (await servidor.pedir('GET', '/api/user', undefined, { authorization: `Bearer ${token}` })).estado;
  expect(await prestada()).toBe(200);
  Object.assign(cuenta.persona, { Activo: false });
  expect(await prestada()).toBe(401);
});

test('who works in the office and also teaches opens either with the same e-mail: the password tells which', async () => {
  const servidor = await abrirPrueba();
  const { cuenta, pedir } = servidor.como('control', 'personal');
  const { Correo: identifier, Nombre_Completo } = cuenta.persona as Usuario;
  const profesor = { Nombre_Completo, Nro_Empleado: 'E900', Telefono: '5512345678', Correo: identifier };
  expect(await pedir('POST', '/api/profesores', profesor)).toMatchObject({ success: true });
  const olvido = { identifier: 'E900', loginType: 'personal' };
  const solicitar = '/api/auth/recover/solicitar';
  const numero = {
    message: expect.stringContaining('Para la de tus clases, cancela y escribe tu teléfono o tu número de empleado'),
  };
  expect(await servidor.pedir('POST', solicitar, { ...olvido, identifier })).toMatchObject(numero);
  for (const nombre of ['5512345678', 'E900'])
    expect(await servidor.pedir('POST', solicitar, { ...olvido, identifier: nombre })).toMatchObject({
      success: true,
      message: expect.not.stringContaining('oficina'),
    });
  const pin = servidor.bandeja.mensajes[0]?.codigo;
  await servidor.pedir('POST', '/api/auth/recover/verificar', { ...olvido, pin, newPassword: 'Clases2026' });
  expect(await entrar(servidor, 'personal', { identifier, password: 'Clases2026' })).toMatchObject({
    userType: 'profesor',
  });
  expect(await entrar(servidor, 'personal', { identifier })).toMatchObject({ userType: 'personal' });
  expect(await entrar(servidor, 'profesor', { identifier, password: 'Clases2026' })).toMatchObject({ success: true });
});

test('who has one password for office and classes goes on where that device has been, and else to the office', async () => {
  const servidor = await abrirPrueba();
  const { persona } = servidor.como('docente', 'profesor').cuenta as { persona: Profesor };
  const { Correo: identifier, Nombre_Completo: nombreCompleto } = persona;
  const abre = async (deviceId: string, nombre = identifier) =>
    (await entrar(servidor, 'personal', { identifier: nombre, deviceId })).userType;
  expect(await abre('telefono')).toBe('profesor');
  const prefecta = {
    nombreCompleto,
    nombreUsuario: 'prefecta',
    correo: identifier,
    idRol: '5',
    password: servidor.clave,
  };
  await servidor.como('admin', 'personal').pedir('POST', '/api/config/usuarios', prefecta);
  expect([await abre('telefono'), await abre('computadora')]).toEqual(['profesor', 'personal']);
  expect([await abre('telefono', 'prefecta'), await abre('computadora', 'docente')]).toEqual(['personal', 'profesor']);
});

test("a teacher's phone keeps its access after signing out, and is no key for a browser", async () => {
  const servidor = await abrirPrueba();
  const telefono = { 'x-client-platform': 'tesmor-movil', 'x-device-id': 'suyo', 'x-portal-role': 'profesor' };
  const identifier = 'docente';
  const { accessToken, refreshToken } = await entrar(servidor, 'profesor', { identifier });
  const como = { ...telefono, authorization: `Bearer ${accessToken}` };
  await servidor.pedir('POST', '/api/auth/webauthn/registro/nativo', {}, como);

  const salida = await servidor.pedir('POST', '/api/logout', {}, como);
  expect(salida.galletas).toHaveProperty('tesmor_profesor_token', '');
  expect(await servidor.pedir('POST', '/api/v2/auth/refresh', { refreshToken })).toMatchObject({ estado: 401 });
  const verificar = () => servidor.pedir('GET', '/api/auth-profesor/verify', undefined, como);
  expect(await verificar()).toMatchObject({ success: true });
  servidor.reloj.avanzar(13 * 3600_000);
  expect(await verificar()).toMatchObject({ estado: 401 });

  const cuerpo = { identifier, password: servidor.clave };
  expect(await entrar(servidor, 'profesor', cuerpo)).not.toHaveProperty('requiresWebAuthn');
  expect(await servidor.pedir('POST', '/api/v2/auth/profesor', cuerpo, telefono)).toMatchObject({
    requiresWebAuthn: true,
  });
});

test.each([
  ['student', 'alumno', '/api/auth-alumno/buscar-alumno', '/api/auth-alumno/register-simple'],
  ['guardian', 'tutor', '/api/tutor-registro/buscar-alumno', '/api/tutor-registro/activar'],
])(
  'a %s gets in with the right CURP though the school has the letter O for its zeros',
  async (_, tipo, busqueda, alta) => {
    const servidor = await abrirPrueba();
    const { tienda } = servidor.como('admin', 'personal');
    const curp = 'LOPO100503HOCRROA0';
    const cuenta = tienda.cuentas.findLast(({ portal, activada }) => portal === 'alumno' && !activada);
    const alumno = cuenta?.persona as Alumno;
    alumno.CURP = 'LOPO1OO5O3HOCRROAO';
    const buscado = await servidor.pedir('POST', busqueda, { query: curp, termino: curp });
    const [{ idAlumnado, token }] = buscado.alumnos;
    const contacto = { nombreCompleto: 'Otra Persona', email: 'otra@correo.test', telefono: '5511112222' };
    expect(await servidor.pedir('POST', alta, { idAlumnado, token, ...contacto })).toMatchObject({ success: true });
    const dentro = await entrar(servidor, tipo, { identifier: contacto.telefono, password: curp });
    expect(dentro).toMatchObject({ success: true });
  },
);
