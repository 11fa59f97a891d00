/*
 * Tests how guardians reach their children's accounts: first access with a CURP, later sign-ins,
 * ties that the office makes or cuts, and letters from a teacher. abrirFamilia opens a school for
 * each test and returns helpers that share its server, its store and two brothers. The tests put
 * guardians on the list straight in the store, let them come through the HTTP routes, and then
 * read the outcome through those routes or in the store. Letters have to be written before anybody
 * looks for them, and the order in which guardians arrive changes what they get.
 */
import { expect, test } from 'vitest';
import { type Alumno, nombreDeTutor } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { activarAlumno, ponerContrasena } from '../../tienda/personas/cuentas';
import { enPartes } from '../../tienda/personas/nombre-de-lista';
import { registrarTutor } from '../../tienda/tutores/padron';
import { retirarTutor, vincular } from '../../tienda/tutores/por-quien-responde';

type Hijo = 'mateo' | 'lucas';

/**
 * These are telephones, not people: some tests give CARLOS to a grandmother, or to a second woman
 * called Elena.
 */
const [ELENA, CARLOS] = ['5511112222', '5533334444'];

/** Opens a school with two brothers in one class, whose guardians the office has written down or not. */
async function abrirFamilia() {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const { tienda } = docente;
  // Takes the brothers from the teacher's own first class, because that same teacher writes to
  // their homes in escribirACasa.
  const [clase] = tienda.asignacionesDe(String(Reflect.get(docente.cuenta.persona, 'Id_Profesor')));
  const [mateo, lucas] = clase ? tienda.alumnosDe(clase) : [];
  if (!mateo || !lucas) throw new Error('the class is empty');
  // Empties the array of ties itself, so that a test begins with no child tied to a guardian and
  // only its own ties count.
  tienda.vinculos.splice(0);
  const { Apellido_Paterno, Apellido_Materno } = mateo;
  // Equal surnames make the two pupils brothers. Tests about half-brothers or unrelated children
  // change one surname afterwards.
  Object.assign(lucas, { Apellido_Paterno, Apellido_Materno });
  const hijos: Record<Hijo, Alumno> = { mateo, lucas };

  // Writes to the store without a request, as a guardian on the list who has not come yet. With no
  // child given, no tie is made. Tests keep the returned record and read it again after requests
  // to see what these have changed.
  function registrar(nombre: string, Telefono: string, ...suyos: Hijo[]) {
    const tutor = registrarTutor(tienda, { ...enPartes(nombre), CURP: '', Email: '', Telefono });
    for (const hijo of suyos) vincular(tienda, tutor, hijos[hijo]);
    return tutor;
  }

  /** Finds a child as whoever knows its CURP does. Gives what opens an account for it. */
  async function buscar(hijo: Hijo) {
    // The search gives a token for the child, which the activation sends back together with the
    // child's id. A CURP names one child, so the first result is the one wanted.
    const { CURP: termino, Id_Alumnado: idAlumnado } = hijos[hijo];
    const { alumnos } = await servidor.pedir('POST', '/api/tutor-registro/buscar-alumno', { termino });
    return { idAlumnado, token: alumnos[0].token };
  }

  // Searches anew at each call, so every activation carries a token of its own. It returns the
  // answer unchecked: a refusal passes silently unless the test looks at it.
  const activar = async (nombreCompleto: string, telefono: string, hijo: Hijo) =>
    servidor.pedir('POST', '/api/tutor-registro/activar', { ...(await buscar(hijo)), nombreCompleto, telefono });

  /** Signs in with a child's CURP for a password. Gives nothing where that is refused. */
  async function entrar(identifier: string, hijo: Hijo) {
    // The password is the CURP, which works only until the account has a password of its own.
    // After that this helper gives undefined, and tests use it to show that somebody is shut out.
    const entrada = { identifier, password: hijos[hijo].CURP };
    const { accessToken } = await servidor.pedir('POST', '/api/v2/auth/tutor', entrada);
    const pedir = (camino: string) =>
      servidor.pedir('GET', camino, undefined, { authorization: `Bearer ${accessToken}` });
    // The function given back stays bound to this token, so a test can keep it and find out later
    // whether that session still works.
    return accessToken ? pedir : undefined;
  }

  // Filters a fixed list instead of mapping the ids, so the order is stable and repeats vanish:
  // the ids of lucas, mateo and lucas again give mateo, lucas.
  const nombrar = (ids: number[]) =>
    (['mateo', 'lucas'] as const).filter((uno) => ids.includes(hijos[uno].Id_Alumnado));

  /** Tells which children somebody sees, and about which of them he has got a teacher's letter. */
  async function mirar(telefono: string, ...claves: Hijo[]) {
    // Tries the CURPs in the order given and reports on the first that opens an account. The rest
    // are not tried, so the answer doesn't tell whether they would work too.
    for (const clave of claves) {
      const pedir = await entrar(telefono, clave);
      if (!pedir) continue;
      const { alumnos } = await pedir('/api/tutor/alumnos');
      const { hilos } = await pedir('/api/tutor/mensajes/hilos');
      return {
        ve: nombrar(alumnos.map(({ id }: { id: number }) => id)),
        lee: nombrar(hilos.map(({ Id_Alumnado }: { Id_Alumnado: number }) => Id_Alumnado)),
      };
    }
    // Reached only when each CURP given has been refused. An account without letters gives an
    // empty "lee" instead.
    return 'no entra';
  }

  /** Has the teacher write home about each child, to whom the page proposes. */
  async function escribirACasa() {
    for (const { Id_Alumnado: id_alumnado } of Object.values(hijos)) {
      const { data } = await docente.pedir('GET', `/api/profesor-asistencia/tutores/${id_alumnado}`);
      // Writes to the first guardian proposed, so the order of that list decides who gets the
      // letter. For a child without guardians the id is undefined, and the request is sent all the
      // same.
      const carta = { id_alumnado, id_tutor: data[0]?.id_tutor, asunto: 'Tareas', mensaje: 'Falta una' };
      await docente.pedir('POST', '/api/profesor-asistencia/enviar-mensaje-tutor', carta);
    }
  }

  return { servidor, tienda, hijos, registrar, buscar, activar, entrar, mirar, escribirACasa };
}

type Persona = [nombre: string, telefono: string, ...hijos: Hijo[]];
/**
 * An arrival names one child, because an activation goes with one child's CURP, whereas a guardian
 * on the list may have several or none.
 */
type Llegada = [nombre: string, telefono: string, hijo: Hijo];
/**
 * These serve both as arguments to spread and as expected results. "ambos" has the order that
 * nombrar gives, which matters because toEqual compares arrays by position.
 */
const [mateo, lucas, ambos] = [['mateo'], ['lucas'], ['mateo', 'lucas']] as const;

// The last two columns tell what the telephones ELENA and CARLOS see and read at the end. In the
// first case Elena is on the list for both and Carlos activates for mateo: the letter about mateo
// goes to him, the one about lucas to her. She gets in without an activation, since being on the
// list is enough to sign in with a CURP.
test.each<[string, enLista: Persona[], llegan: Llegada[], elena: object | string, carlos: object | string]>([
  [
    'the mother is on record, and the father comes first',
    [['Elena Núñez Ávila', ELENA, ...ambos]],
    [['Carlos Ríos', CARLOS, 'mateo']],
    { ve: ambos, lee: lucas },
    { ve: mateo, lee: mateo },
  ],
  [
    'the mother is on record, and the father brings both children',
    [['Elena Núñez Ávila', ELENA, ...ambos]],
    [
      ['Carlos Ríos', CARLOS, 'mateo'],
      ['Carlos Ríos Soto', CARLOS, 'lucas'],
    ],
    { ve: ambos, lee: [] },
    { ve: ambos, lee: ambos },
  ],
  [
    'the mother comes after the father',
    [['Elena Núñez Ávila', ELENA, ...ambos]],
    [
      ['Carlos Ríos', CARLOS, 'mateo'],
      ['Elena Núñez Ávila', ELENA, 'mateo'],
    ],
    { ve: ambos, lee: ambos },
    { ve: mateo, lee: [] },
  ],
  [
    'nobody is on record, and the mother brings one child after the other',
    [],
    [
      ['Elena Núñez', ELENA, 'mateo'],
      ['Elena Núñez', ELENA, 'lucas'],
    ],
    { ve: ambos, lee: ambos },
    'no entra',
  ],
  [
    'each child has a record of its own for the mother',
    [
      ['Elena Núñez', ELENA, 'mateo'],
      ['Elena Núñez Ávila', '5500001111', 'lucas'],
    ],
    [
      ['Elena Núñez Ávila', ELENA, 'mateo'],
      ['Elena Núñez Ávila', ELENA, 'lucas'],
    ],
    { ve: ambos, lee: ambos },
    'no entra',
  ],
  [
    'the mother corrects her surname',
    [['Elena Núñez Dávila', ELENA, ...ambos]],
    [['Elena Núñez Ávila', ELENA, 'lucas']],
    { ve: ambos, lee: ambos },
    'no entra',
  ],
  [
    'the mother goes by her second name, and has another telephone now',
    [['Ana Elena Núñez Ávila', '5500001111', ...ambos]],
    [['Elena Núñez Ávila', ELENA, 'mateo']],
    { ve: ambos, lee: ambos },
    'no entra',
  ],
  [
    "the grandmother has the mother's given name, and brings one child",
    [['Elena Núñez Ávila', ELENA, ...ambos]],
    [['Elena Ávila Soto', CARLOS, 'lucas']],
    { ve: ambos, lee: mateo },
    { ve: lucas, lee: lucas },
  ],
  [
    'the father has the telephone with which the mother signs in',
    [['Elena Núñez Ávila', ELENA, 'mateo']],
    [
      ['Elena Núñez Ávila', ELENA, 'mateo'],
      ['Carlos Ríos', ELENA, 'lucas'],
    ],
    { ve: mateo, lee: mateo },
    'no entra',
  ],
  [
    'the father comes when the mother has her account: the school adds him',
    [],
    [
      ['Elena Núñez Ávila', ELENA, 'mateo'],
      ['Carlos Ríos', CARLOS, 'mateo'],
    ],
    { ve: mateo, lee: mateo },
    'no entra',
  ],
])('%s', async (_, enLista, llegan, elena, carlos) => {
  const { registrar, activar, mirar, escribirACasa } = await abrirFamilia();
  for (const persona of enLista) registrar(...persona);
  // Arrivals go one at a time, since the table tells apart who came first. The letters follow, so
  // that they go to whoever is proposed once everybody has come.
  for (const llegada of llegan) await activar(...llegada);
  await escribirACasa();
  // Each telephone is tried with both CURPs, so "no entra" means that neither child opens an
  // account for it.
  expect([await mirar(ELENA, ...ambos), await mirar(CARLOS, ...ambos)]).toEqual([elena, carlos]);
});

// Everybody here is called Rosa, so the last column really counts records. Rosa Díaz with another
// telephone gets a second one. With the telephone of the list, with "Nunes" for "Núñez", or with
// no surname at all, the child keeps a single one.
test.each([
  ['Rosa Díaz', CARLOS, ['Rosa', 'Rosa']],
  ['Rosa Díaz', ELENA, ['Rosa']],
  ['Rosa Nunes', CARLOS, ['Rosa']],
  ['Rosa', CARLOS, ['Rosa']],
])(
  'a grandmother, %s with %s, is not taken for Rosa Núñez Díaz, but the mother is',
  async (nombre, telefono, tutoras) => {
    const { tienda, hijos, registrar, activar } = await abrirFamilia();
    // Gives the child the first surname of the Rosa on the list, which fits a mother. Rosa Díaz
    // shares only that woman's second surname, as the mother's own mother would.
    hijos.mateo.Apellido_Materno = 'Núñez';
    registrar('Rosa Núñez Díaz', ELENA, 'mateo');
    await activar(nombre, telefono, 'mateo');
    expect(tienda.tutoresDe(hijos.mateo.Id_Alumnado).map(({ Nombre }) => Nombre)).toEqual(tutoras);
  },
);

// All three cases send the same final request. Only what happened before it differs, and the
// telephones left on the child tell whether the second person was added.
test.each([
  ['has an account of his own', 'new', [ELENA, CARLOS]],
  ['comes too late once her account is in use', 'late', [ELENA]],
  ['stays out if the office has untied him', 'untied', [ELENA]],
])('who insists that he isn’t the main guardian, whose name he has, %s', async (_, llega, telefonos) => {
  const { servidor, tienda, hijos, registrar, buscar, activar } = await abrirFamilia();
  registrar('Elena Núñez', ELENA, 'mateo');
  if (llega === 'late') await activar('Elena Núñez', ELENA, 'mateo');
  // The tie is made and then cut, not merely left out: without that past, the same request
  // succeeds in the first case.
  if (llega === 'untied') retirarTutor(tienda, registrar('Elena Núñez', CARLOS, 'mateo'), hijos.mateo);
  // The name equals that of the guardian on the list, so esOtraPersona is what says that somebody
  // else is asking.
  const quien = { nombreCompleto: 'Elena Núñez', telefono: CARLOS, esOtraPersona: true };
  await servidor.pedir('POST', '/api/tutor-registro/activar', { ...(await buscar('mateo')), ...quien });
  expect(tienda.tutoresDe(hijos.mateo.Id_Alumnado).map(({ Telefono }) => Telefono)).toEqual(telefonos);
});

const DE_ANTES = '5500001111';

// Only the last two digits are expected, never the whole number. With ELENA on the list the hint
// is 22; where the list has none, it comes from the guardian's telephone in the child's record,
// 5500001111, and is 11.
test.each([
  ['the one that the office has corrected', ELENA, '5500002222', ELENA.slice(-2), false],
  ['the one that her son has named, where the office has none', '', '5500002222', DE_ANTES.slice(-2), true],
  ["the office's, where her son signs in with hers and had to name another", ELENA, ELENA, ELENA.slice(-2), false],
])("a mother's first access tells the end of %s", async (_, deLaLista, delHijo, propuesto, esDelHijo) => {
  const { servidor, hijos, registrar } = await abrirFamilia();
  registrar('Elena Núñez', deLaLista, 'mateo');
  // Telefono_Alu is the child's own telephone and telefonoTutor the one that he gave for his
  // guardian. In the third case his own equals his mother's on the list, and hers is still the one
  // hinted at.
  Object.assign(hijos.mateo, { Telefono_Alu: delHijo, telefonoTutor: DE_ANTES });
  const { CURP } = hijos.mateo;
  const entrada = await servidor.pedir('POST', '/api/v2/auth/tutor', { identifier: CURP, password: CURP });
  const { alumnos } = await servidor.pedir('POST', '/api/tutor-registro/buscar-alumno', { termino: CURP });
  // The sign-in and the search both lead to the first access, so they have to hint at the same
  // number.
  expect([entrada.alumno.telefonoTutor, alumnos[0].telefonoSugerido]).toEqual([propuesto, propuesto]);
  expect(alumnos[0].telefonoRegistradoPorAlumno).toBe(esDelHijo);
});

test('with a telephone that the list lacks, a child’s CURP begins the first access, until the family has an account', async () => {
  const { servidor, hijos, registrar, activar } = await abrirFamilia();
  registrar('Elena Núñez', ELENA, 'mateo');
  const llegar = (identifier: string, password: string) =>
    servidor.pedir('POST', '/api/v2/auth/tutor', { identifier, password });
  const { CURP: curp } = hijos.mateo;
  // Elena is on the list but nobody has activated yet, so an unknown telephone with a valid CURP
  // leads to the first access instead of a refusal.
  expect(await llegar(CARLOS, curp)).toMatchObject({ requiresTutorActivation: true, alumno: { curp } });
  await activar('Elena Núñez', ELENA, 'mateo');
  // The same request as before is now refused, because the family has an account. The message
  // repeats the telephone, so that a mistyped one can be noticed.
  expect(await llegar(CARLOS, curp)).toMatchObject({
    estado: 401,
    message: expect.stringContaining(`Ningún tutor entra con ${CARLOS}`),
  });

  // Telephone and CURP both change with each try: 0 gives 5510000000 with AAAA010100HDFBBBA1. No
  // pair repeats, so a limit that counted by identifier alone would not be reached.
  const tantear = (vez: number) => llegar(`551000000${vez}`, `AAAA01010${vez}HDFBBBA1`);
  for (let vez = 0; vez < 10; vez++) expect(await tantear(vez)).toMatchObject({ estado: 401 });
  // This CURP has not been tried before either. The 429 shows that the failures above add up
  // across identifiers.
  expect(await llegar(CARLOS, 'AAAA010110HDFBBBA1')).toMatchObject({ estado: 429 });
});

test('so it does with one that the list has for a brother alone', async () => {
  const { servidor, hijos, registrar } = await abrirFamilia();
  registrar('Elena Núñez', ELENA, 'lucas');
  // The telephone is on the list, but its guardian is tied to lucas alone, so mateo's CURP opens
  // nothing of hers and begins a first access.
  const llegada = { identifier: ELENA, password: hijos.mateo.CURP };
  expect(await servidor.pedir('POST', '/api/v2/auth/tutor', llegada)).toMatchObject({ requiresTutorActivation: true });
});

test('a student who signs in on the families’ page by mistake is not offered his mother’s account', async () => {
  const { servidor, tienda, hijos, registrar } = await abrirFamilia();
  registrar('Elena Núñez', ELENA, 'mateo');
  const { CURP: password, Id_Alumnado } = hijos.mateo;
  const cuenta = tienda.cuentaPorId(`alumno-${Id_Alumnado}`);
  // The check of the portal narrows the type. Were the account missing, the activation would be
  // skipped and the student's sign-in below would fail, so the test can't pass by accident.
  if (cuenta?.portal === 'alumno') activarAlumno(cuenta, { correo: 'mateo@correo.mx', telefono: CARLOS });
  for (const identifier of [CARLOS, 'mateo@correo.mx']) {
    // Identifier and password are the same for both portals and only the path differs, so the
    // refusal comes from the page chosen and not from wrong data.
    const entrar = (tipo: string) => servidor.pedir('POST', `/api/v2/auth/${tipo}`, { identifier, password });
    expect(await entrar('alumno')).toMatchObject({ estado: 200 });
    expect(await entrar('tutor')).toMatchObject({
      estado: 401,
      message: expect.stringMatching(/Si es tu primer acceso.*en los dos campos\. Si eres el alumno, elige arriba/),
    });
  }
});

// The last column is her record after both activations. In the first case the second record has
// the telephone that she gives and an e-mail that hers lacks, so both move over. In the second its
// telephone is another one and she has an e-mail already, so her record keeps its own.
test.each([
  ['her telephone, and the e-mail that her account lacks', ELENA, '', { Telefono: ELENA, Email: 'elena@correo.mx' }],
  [
    'no older telephone, nor another e-mail',
    '5500002222',
    'mia@correo.mx',
    { Telefono: DE_ANTES, Email: 'mia@correo.mx' },
  ],
])(
  'a mother whom the list has twice brings into her account, with the younger son, %s',
  async (_, deLucas, suyo, queda) => {
    const { registrar, activar } = await abrirFamilia();
    const elena = registrar('Elena Núñez Ávila', DE_ANTES, 'mateo');
    // A second record for the same woman, tied to the younger son and with one surname only. The
    // activation for lucas has to join it to the first.
    Object.assign(registrar('Elena Núñez', deLucas, 'lucas'), { Email: 'elena@correo.mx' });
    await activar('Elena Núñez', ELENA, 'mateo');
    // Set between the two activations, so that it is the e-mail that her account has when the
    // second record meets it.
    elena.Email = suyo;
    expect(await activar('Elena Núñez', ELENA, 'lucas')).toMatchObject({ accountAlreadyActivated: true });
    // She typed one surname both times, and still the fuller name of the list remains.
    expect(elena).toMatchObject({ ...queda, Nombre: 'Elena', ApPaterno: 'Núñez', ApMaterno: 'Ávila' });
  },
);

test('until a mother sets a password, the CURP of either child opens her account, in both fields too', async () => {
  const { tienda, hijos, registrar, activar, entrar } = await abrirFamilia();
  // The list ties her to both sons before she activates, so lucas's CURP works although she came
  // with mateo's. A child added only after the activation doesn't open the account, as a later
  // test shows.
  const elena = registrar('Elena Núñez', ELENA, ...ambos);
  await activar('Elena Núñez', ELENA, 'mateo');
  // Tries her telephone and then lucas's CURP as the user, with that CURP as the password both
  // times. Promise.all keeps this order in the result.
  const entran = async () =>
    Promise.all([ELENA, hijos.lucas.CURP].map(async (quien) => (await entrar(quien, 'lucas')) !== undefined));
  expect(await entran()).toEqual([true, true]);
  const cuenta = tienda.cuentaPorId(`tutor-${elena.Id}`);
  if (cuenta) ponerContrasena(cuenta, 'DeElena1');
  // Once she has a password, the CURP is refused for either user, not just for the telephone.
  expect(await entran()).toEqual([false, false]);
});

test('a mother who works abroad signs in with her telephone as she writes it, also after the office has saved her form', async () => {
  const { servidor, registrar, entrar } = await abrirFamilia();
  const elena = registrar('Elena Núñez', '+1 (915) 555-0142', 'mateo');
  const oficina = servidor.como('control', 'personal');
  // The two spellings are one number, with and without punctuation. entrar gives undefined for a
  // refusal, so the checks below demand that both get in.
  const entran = () => Promise.all(['+1 (915) 555-0142', '+19155550142'].map((uno) => entrar(uno, 'mateo')));
  expect(await entran()).not.toContain(undefined);
  const cuenta = { nombre: 'Elena', apPaterno: 'Núñez', telefono: elena.Telefono };
  // Sends back the telephone just as the record has it, as a form saved without changes does.
  // Saving reduces it to the plus sign and digits, and both spellings must still work afterwards.
  expect(await oficina.pedir('PUT', `/api/tutores/${elena.Id}`, cuenta)).toMatchObject({ success: true });
  expect(elena.Telefono).toBe('+19155550142');
  expect(await entran()).not.toContain(undefined);
});

// In the first case a plus sign stands before ten digits, and she gets in with it or without it.
// In the second the spaces fall in other places than on the list.
test.each([
  ['a "+" alone', '+55 9988 7766', ['+5599887766', '5599887766']],
  ['the code of Cuba', '+53 5 234 5678', ['+5352345678', '+53 5234 5678']],
])('a mother whose telephone the office has with %s signs in with it', async (_, telefono, escritos) => {
  const { registrar, mirar } = await abrirFamilia();
  registrar('Rosa Vega', telefono, 'lucas');
  for (const uno of escritos) expect(await mirar(uno, 'lucas')).toMatchObject({ ve: lucas });
});

test.each([
  [
    'a mother adds her next child, of another father, to the account that is open on her phone, whatever telephone the list has',
    'Elena Núñez',
    true,
    ambos,
  ],
  ['a father who adds a child on the phone where hers is open gets an account of his own', 'Carlos Ríos', true, mateo],
  ['another mother of her name, who activates on that phone, gets an account of her own', 'Elena Núñez', false, mateo],
])('%s', async (_, nombreCompleto, enMiCuenta, elena) => {
  const { servidor, hijos, registrar, buscar, mirar } = await abrirFamilia();
  // A different paternal surname makes the boys half-brothers, so surnames alone don't show that
  // one mother has both.
  hijos.lucas.Apellido_Paterno = 'Ibarra';
  registrar('Elena Núñez', ELENA, 'mateo');
  registrar('Elena Núñez', CARLOS, 'lucas');
  const suya = { identifier: ELENA, password: hijos.mateo.CURP };
  const { accessToken } = await servidor.pedir('POST', '/api/v2/auth/tutor', suya);
  // The telephone is that of lucas's record, not the one of the open account. The session goes
  // along in all three cases, so enMiCuenta and the name have to decide whether the child joins
  // it.
  const datos = { ...(await buscar('lucas')), nombreCompleto, telefono: CARLOS, enMiCuenta };
  const authorization = `Bearer ${accessToken}`;
  const respuesta = await servidor.pedir('POST', '/api/tutor-registro/activar', datos, { authorization });
  // Compares the array itself, not its contents: the row whose last column is "ambos" is the one
  // in which the child joins her account.
  const esSuya = elena === ambos;
  expect(respuesta).toMatchObject(esSuya ? { accountAlreadyActivated: true, identifier: ELENA } : { success: true });
  expect(await mirar(ELENA, 'mateo')).toMatchObject({ ve: elena });
  // If lucas joined her account, the telephone CARLOS opens nothing. Otherwise it opens a separate
  // account with lucas alone, and without letters, since nobody has written.
  expect(await mirar(CARLOS, 'lucas')).toEqual(esSuya ? 'no entra' : { ve: lucas, lee: [] });
});

test('a mother whose sons have one surname alone brings the next one into her account', async () => {
  const { hijos, activar, mirar } = await abrirFamilia();
  // With the maternal surname empty in both, only the paternal one is left to compare, and it must
  // suffice to take them for brothers.
  for (const hijo of Object.values(hijos)) hijo.Apellido_Materno = '';
  for (const hijo of ambos) await activar('Elena Núñez', ELENA, hijo);
  expect(await mirar(ELENA, 'mateo')).toMatchObject({ ve: ambos });
});

test('a mother who types the CURP of the child whom she added reads whose opens her account', async () => {
  const { servidor, hijos, activar } = await abrirFamilia();
  // The order counts: mateo's CURP opens the account, while lucas is added to it later, so his
  // CURP isn't a password for it.
  for (const hijo of ['mateo', 'lucas'] as const) await activar('Elena Núñez', ELENA, hijo);
  const entrada = { identifier: ELENA, password: hijos.lucas.CURP };
  expect((await servidor.pedir('POST', '/api/v2/auth/tutor', entrada)).message).toMatch(
    /incorrectos.*la CURP del hijo\/a con quien activaste la cuenta/,
  );
});

// The record keeps the fuller and better accented form. A short or unaccented spelling doesn't
// replace it, but "José Cortés Moreno" does replace "Jose Cortes". From Dávila to Ávila neither is
// shorter by a whole word, and there what she writes wins.
test.each([
  ['José Luis Cortés Moreno', 'Jose Luis Cortes', 'José Luis Cortés Moreno'],
  ['Ximena Núñez Ávila', 'XIMENA', 'Ximena Núñez Ávila'],
  ['María del Carmen López Ruiz', 'Ma. del Carmen López Ruiz', 'María del Carmen López Ruiz'],
  ['Marta González Ruiz', 'Martha Gonzalez', 'Marta González Ruiz'],
  ['Jose Cortes', 'José Cortés Moreno', 'José Cortés Moreno'],
  ['Elena Núñez Dávila', 'Elena Núñez Ávila', 'Elena Núñez Ávila'],
])('%s, who writes %s at the first access, is %s from then on', async (enLista, escrito, queda) => {
  const { registrar, activar } = await abrirFamilia();
  const tutor = registrar(enLista, ELENA, 'mateo');
  await activar(escrito, ELENA, 'mateo');
  expect(nombreDeTutor(tutor)).toBe(queda);
});

test("who knows a mother's name and telephone, and her other son's CURP, doesn't get into her account", async () => {
  const { servidor, hijos, activar, entrar, buscar } = await abrirFamilia();
  await activar('Elena Núñez', ELENA, 'mateo');
  const { CURP } = hijos.lucas;
  // Everything here is right except for the proof: the CURP of lucas, whom she hasn't added. The
  // request also tries to set a password of its own.
  const deElena = { nombreTutor: 'Elena Núñez', telefonoTutor: ELENA, password: 'DeOtro01' };
  const respuesta = await servidor.pedir('POST', '/api/v2/auth/tutor/activar', {
    ...(await buscar('lucas')),
    ...deElena,
  });
  // The answer admits that an account exists but carries neither cookies nor a token, so it opens
  // no session.
  expect(respuesta).toMatchObject({ success: false, accountAlreadyActivated: true, galletas: {} });
  expect(respuesta.accessToken).toBeUndefined();
  // Two users with two passwords make four tries: neither the CURP of lucas nor the password sent
  // with the refused request may have become a way in.
  for (const identifier of [ELENA, CURP])
    for (const password of [CURP, 'DeOtro01']) {
      const entrada = await servidor.pedir('POST', '/api/v2/auth/tutor', { identifier, password });
      expect(entrada.accessToken).toBeUndefined();
    }
  // Her own way in still works, so the refused request has not changed her password either.
  expect(await entrar(ELENA, 'mateo')).toBeDefined();
});

// Runs the same clash in both orders: whoever activates first keeps the telephone, whichever child
// is involved.
test.each([
  ['has an account already', 'mateo', 'lucas'],
  ['has yet to come', 'lucas', 'mateo'],
] as const)(
  'who gives the name and telephone of a mother who %s, with his own CURP, shares no child with her',
  async (_, primero, despues) => {
    const { servidor, hijos, buscar, mirar, entrar } = await abrirFamilia();
    // The children still share the paternal surname. One surname in common, when the other
    // differs, must not be enough to join them under one guardian.
    hijos.lucas.Apellido_Materno = 'Ibarra';
    const activar = async (hijo: Hijo) =>
      servidor.pedir('POST', '/api/v2/auth/tutor/activar', {
        ...(await buscar(hijo)),
        nombreTutor: 'Elena Núñez',
        telefonoTutor: ELENA,
        password: hijos[hijo].CURP,
      });
    expect(await activar(primero)).toMatchObject({ success: true });
    const negada = await activar(despues);
    const { Nombre } = hijos[despues];
    // The message names the child of the refused request and the telephone that was typed, but
    // nothing about the account that holds it.
    expect(negada).toMatchObject({
      estado: 409,
      message: `${ELENA} ya pertenece a otra cuenta. Si es la tuya, entra en ella y agrega a ${Nombre} en Preferencias. Si no, pide ayuda en la escuela.`,
    });
    expect(await mirar(ELENA, primero)).toMatchObject({ ve: [primero] });
    // The refusal must leave no half-made account: neither the telephone nor the child's CURP
    // signs in with that CURP.
    for (const identifier of [ELENA, hijos[despues].CURP]) expect(await entrar(identifier, despues)).toBeUndefined();
  },
);

test('a father and a grandfather of one name keep their accounts when one of them comes again', async () => {
  const { registrar, activar, entrar, mirar } = await abrirFamilia();
  registrar('José Torres Peña', ELENA, ...ambos);
  registrar('José Torres Peña', CARLOS, 'mateo');
  // Both sign in before one of them activates again, so that both accounts have been used by then.
  for (const telefono of [ELENA, CARLOS]) await entrar(telefono, 'mateo');
  await activar('José Torres Peña', CARLOS, 'mateo');
  // Name and child are the same for both, so only the telephone tells them apart. Had the records
  // been joined, Carlos's number would see both children or none.
  expect([await mirar(ELENA, 'mateo'), await mirar(CARLOS, 'mateo')]).toEqual([
    { ve: ambos, lee: [] },
    { ve: mateo, lee: [] },
  ]);
});

test('a father who comes again reads that he has an account, also where the form names the mother', async () => {
  const { registrar, activar } = await abrirFamilia();
  registrar('Elena Núñez', ELENA, 'mateo');
  expect(await activar('Carlos Ríos', CARLOS, 'mateo')).toMatchObject({ success: true });
  // Repeating the same activation counts as a success, so sending the form twice does no harm.
  expect(await activar('Carlos Ríos', CARLOS, 'mateo')).toMatchObject({ success: true });
  // Here the telephone weighs more than the name: it belongs to the father's account, so the
  // answer is meant for him although the form says Elena.
  expect(await activar('Elena Núñez', CARLOS, 'mateo')).toMatchObject({
    estado: 409,
    message: expect.stringContaining('Ya tienes cuenta. Entra con tu teléfono.'),
  });
  // His number is new, or he mistyped the first one.
  expect(await activar('Carlos Ríos', '5522220009', 'mateo')).toMatchObject({
    estado: 409,
    message: expect.stringContaining('pide ayuda en la escuela'),
  });
  // For a brother the known telephone leads to the account that he has, and the message points him
  // to his usual password instead of the new child's CURP.
  expect(await activar('Carlos Ríos', CARLOS, 'lucas')).toMatchObject({
    accountAlreadyActivated: true,
    identifier: CARLOS,
    message: expect.stringContaining('tu contraseña de siempre'),
  });
});

test('a mother who gives the e-mail with which the father signs in reads that she may leave it out', async () => {
  const { servidor, registrar, buscar } = await abrirFamilia();
  registrar('Elena Núñez', ELENA, 'mateo');
  const activar = async (nombreCompleto: string, telefono: string, email: string) =>
    servidor.pedir('POST', '/api/tutor-registro/activar', {
      ...(await buscar('mateo')),
      nombreCompleto,
      telefono,
      email,
    });
  expect(await activar('Carlos Ríos', CARLOS, 'casa@correo.mx')).toMatchObject({ success: true });
  expect(await activar('Elena Núñez', ELENA, 'casa@correo.mx')).toMatchObject({
    estado: 409,
    message: expect.stringMatching(/^casa@correo.mx ya pertenece a otra cuenta.*Si no, deja vacío el correo\.$/),
  });
  // The same request without the e-mail goes through, so the refusal before it has left nothing
  // behind that blocks her.
  expect(await activar('Elena Núñez', ELENA, '')).toMatchObject({ success: true });
});

test('whom the office has untied comes back by it alone: neither by himself nor by a list', async () => {
  const { servidor, hijos, registrar, buscar, activar, mirar, escribirACasa } = await abrirFamilia();
  const carlos = registrar('Carlos Ríos', CARLOS, ...ambos);
  // He signs in with lucas's CURP because the office will untie him from mateo only, and this
  // session has to outlive that.
  const { accessToken } = await servidor.pedir('POST', '/api/v2/auth/tutor', {
    identifier: CARLOS,
    password: hijos.lucas.CURP,
  });
  const authorization = `Bearer ${accessToken}`;
  await escribirACasa();
  const enSuCampana = async () =>
    nombrar((await servidor.pedir('GET', '/api/notifications', undefined, { authorization })).notifications);
  // Gives one boolean for each notice, true if it is about mateo. Being a const, it has to be
  // declared before enSuCampana is first called, though not before it is written.
  const nombrar = (avisos: { Id_Alumnado: number }[]) =>
    avisos.map((uno) => uno.Id_Alumnado === hijos.mateo.Id_Alumnado);
  expect(await enSuCampana()).toContain(true);

  const oficina = servidor.como('admin', 'personal');
  const { Id_Alumnado, Nro_de_Control, Nombre_Completo, CURP: curp } = hijos.mateo;
  await oficina.pedir('DELETE', `/api/tutores/${carlos.Id}/desvincular/${Id_Alumnado}`);
  // The session is the one opened before the tie was cut, so the notices about mateo must vanish
  // without a new sign-in.
  expect(await enSuCampana()).not.toContain(true);
  // The three ways back are tried in turn: through his open account, with a new telephone, and
  // through a list that the office imports.
  const loSuyo = { ...(await buscar('mateo')), nombreCompleto: 'Carlos Ríos', telefono: CARLOS, enMiCuenta: true };
  const ayuda = { estado: 409, message: expect.stringContaining('pide ayuda en la escuela') };
  expect(await servidor.pedir('POST', '/api/tutor-registro/activar', loSuyo, { authorization })).toMatchObject(ayuda);
  expect(await activar('Carlos Ríos', '5522220009', 'mateo')).toMatchObject(ayuda);
  // The row carries the pupil's own control number, name and CURP, so it matches mateo. The
  // guardian is in capitals, and the answer still names him as the one who isn't tied.
  const fila = { Nro_de_Control, Nombre_Completo, curp, NomTutor: 'CARLOS RÍOS', Tutor_Telefono: CARLOS };
  const lista = { alumnos: [fila], crearCuentasTutores: true };
  expect((await oficina.pedir('POST', '/api/alumnos/importar', lista)).message).toContain(
    `no vincula a Carlos Ríos (${Nombre_Completo})`,
  );
  // Losing mateo doesn't cost him his account: lucas's CURP still opens it.
  expect(await mirar(CARLOS, 'lucas')).toMatchObject({ ve: lucas });

  // What is barred is this guardian's return, not the child: another guardian can still activate
  // for mateo.
  expect(await activar('Elena Núñez', ELENA, 'mateo')).toMatchObject({ success: true });
  await oficina.pedir('POST', `/api/tutores/${carlos.Id}/vincular`, { id_alumnado: Id_Alumnado });
  expect(await mirar(CARLOS, 'lucas')).toMatchObject({ ve: ambos });
});

test('a mother whom the office has untied by mistake, and tied again, opens her account', async () => {
  const { servidor, hijos, registrar, activar } = await abrirFamilia();
  const elena = registrar('Elena Núñez', ELENA, 'mateo');
  const oficina = servidor.como('admin', 'personal');
  const { Id_Alumnado: id_alumnado } = hijos.mateo;
  await oficina.pedir('DELETE', `/api/tutores/${elena.Id}/desvincular/${id_alumnado}`);
  // The same request is sent before and after the office ties her again, so the tie alone accounts
  // for the different result.
  expect(await activar('Elena Núñez', ELENA, 'mateo')).toMatchObject({ estado: 409 });
  await oficina.pedir('POST', `/api/tutores/${elena.Id}/vincular`, { id_alumnado });
  expect(await activar('Elena Núñez', ELENA, 'mateo')).toMatchObject({ success: true });
});

test('who opens a mother’s account with the CURP leaves the school her telephone, reads none of it, and is out once she has a password', async () => {
  const { servidor, hijos, registrar, buscar, entrar } = await abrirFamilia();
  const elena = registrar('Elena Núñez', ELENA, 'mateo');
  const { CURP } = hijos.mateo;
  // Gathers every answer that somebody with just the CURP can get, from both portals, the search
  // and the activation, to look for her telephone in all of them at once.
  const leido = [
    await servidor.pedir('POST', '/api/v2/auth/tutor', { identifier: CURP, password: CURP }),
    await servidor.pedir('POST', '/api/v2/auth/alumno', { identifier: CURP, password: CURP }),
    await servidor.pedir('POST', '/api/tutor-registro/buscar-alumno', { termino: CURP }),
    await servidor.pedir('POST', '/api/v2/auth/tutor/activar', {
      ...(await buscar('mateo')),
      nombreTutor: 'Elena Núñez',
      telefonoTutor: CARLOS,
    }),
  ];
  expect(JSON.stringify(leido)).not.toContain(ELENA);
  // The last answer is that of the activation. It gives the final two digits, 22, of the telephone
  // on the list, not of the one just typed.
  expect(leido.at(-1)).toMatchObject({ success: true, telefonoDeAvisos: ELENA.slice(-2) });
  // The typed telephone becomes another way into the account but doesn't replace the one on the
  // list, by which the school reaches her.
  expect(elena.Telefono).toBe(ELENA);
  expect([await entrar(ELENA, 'mateo'), await entrar(CARLOS, 'mateo')]).not.toContain(undefined);
  // Opened before she has a password and used again after the office has set one, to show that
  // open sessions end too.
  const pedir = await entrar(CURP, 'mateo');

  const oficina = servidor.como('admin', 'personal');
  const leer = async () => (await oficina.pedir('GET', `/api/tutores/${elena.Id}`)).data;
  // The office sees both numbers apart, so it can notice that the account is opened with one that
  // isn't on the list.
  expect(await leer()).toMatchObject({ Telefono: ELENA, Telefono_Cuenta: CARLOS });
  hijos.mateo.Telefono_Alu = CARLOS; // it was he
  expect(await leer()).toMatchObject({ Telefono: ELENA, Telefono_Cuenta: '' });
  const cuenta = { nombre: 'Elena', apPaterno: 'Núñez', telefono: ELENA, password: 'DeElena1' };
  await oficina.pedir('PUT', `/api/tutores/${elena.Id}`, cuenta);
  // The token was valid when it was issued, so the 401 comes from the new password and not from a
  // failed sign-in.
  expect(await pedir?.('/api/tutor/alumnos')).toMatchObject({ estado: 401 });
  for (const usuario of [ELENA, CARLOS, CURP]) expect(await entrar(usuario, 'mateo')).toBeUndefined();
  const suya = { identifier: ELENA, password: 'DeElena1' };
  expect(await servidor.pedir('POST', '/api/v2/auth/tutor', suya)).toMatchObject({ success: true });
});

test('a father whose telephone the list gives another family’s mother opens his account with it, but not with hers', async () => {
  const { servidor, hijos, registrar, activar, mirar } = await abrirFamilia();
  registrar('Elena Núñez', CARLOS, 'mateo');
  await activar('Elena Núñez', ELENA, 'mateo');
  const llegada = { identifier: CARLOS, password: hijos.lucas.CURP };
  // CARLOS is on the list for mateo's mother, but the CURP is that of lucas, so the father is led
  // to a first access and not to her account.
  expect(await servidor.pedir('POST', '/api/v2/auth/tutor', llegada)).toMatchObject({ requiresTutorActivation: true });
  // ELENA is refused because the mother signs in with it. CARLOS is accepted on the next line
  // because the list alone gives it to her.
  expect(await activar('Carlos Ríos', ELENA, 'lucas')).toMatchObject({ estado: 409 });
  expect(await activar('Carlos Ríos', CARLOS, 'lucas')).toMatchObject({ success: true });
  expect([await mirar(ELENA, 'mateo'), await mirar(CARLOS, 'lucas')]).toMatchObject([{ ve: mateo }, { ve: lucas }]);
  const olvido = { identifier: CARLOS, loginType: 'tutor' };
  // The answer is about the missing e-mail and not about a conflict, so the number that the list
  // had for Elena as well names one account here.
  expect((await servidor.pedir('POST', '/api/auth/recover/solicitar', olvido)).message).toMatch(/no tiene correo/);
});

test('a father whose telephone the list gives the mother of his son enters the account that the office opens for him, not hers', async () => {
  const { servidor, hijos, registrar, activar, mirar } = await abrirFamilia();
  registrar('Elena Núñez', CARLOS, ...ambos);
  await activar('Elena Núñez', ELENA, 'mateo');
  const alumnos = [{ id_alumnado: hijos.mateo.Id_Alumnado }];
  const carlos = { nombre: 'Carlos', apPaterno: 'Ríos', telefono: CARLOS, alumnos };
  expect(await servidor.como('admin', 'personal').pedir('POST', '/api/tutores', carlos)).toMatchObject({ estado: 200 });
  // He signs in twice, since a first sign-in must not change where the next one leads. Seeing
  // mateo alone shows that it is his account: hers has both children.
  const ven = [await mirar(CARLOS, 'mateo'), await mirar(CARLOS, 'mateo'), await mirar(ELENA, 'mateo')];
  expect(ven).toMatchObject([{ ve: mateo }, { ve: mateo }, { ve: ambos }]);
});

test.each<[string, deElena: string, suyo: Hijo]>([
  ['the list gives her his telephone, and both know one CURP', ELENA, 'mateo'],
  ['they share a telephone, and each has come with another child', CARLOS, 'lucas'],
])('parents get into their own accounts on one phone, and on any other: %s', async (_, deElena, suyo) => {
  const { servidor, hijos, registrar, activar } = await abrirFamilia();
  const elena = registrar('Elena Núñez', CARLOS, ...ambos);
  await activar('Carlos Ríos', CARLOS, suyo);
  // In the second case she doesn't activate: she gets in from the list, with the very telephone
  // that Carlos uses.
  if (deElena === ELENA) await activar('Elena Núñez', ELENA, 'mateo');
  const entra = async (identifier: string, hijo: Hijo, deviceId: string) => {
    const entrada = { identifier, password: hijos[hijo].CURP, deviceId };
    // Gives the name on the account and not just whether one opened, because the wrong parent's
    // account would also count as a success.
    return (await servidor.pedir('POST', '/api/v2/auth/tutor', entrada)).user?.nombre;
  };
  // The first device is used twice, to see that one parent's sign-in doesn't decide the other's
  // next one, and then a device without any past. In the second case lucas's CURP fits both
  // parents, and it still has to open Carlos's account.
  for (const equipo of ['de casa', 'de casa', 'otro'])
    expect([await entra(deElena, 'mateo', equipo), await entra(CARLOS, suyo, equipo)]).toEqual([
      nombreDeTutor(elena),
      'Carlos Ríos',
    ]);
});

test('a father who got into the mother’s account by the telephone that the list gives her is in his own once the office opens it', async () => {
  const { servidor, hijos, registrar, activar } = await abrirFamilia();
  registrar('Elena Núñez', CARLOS, 'mateo');
  await activar('Elena Núñez', ELENA, 'mateo');
  const llegada = { identifier: CARLOS, password: hijos.mateo.CURP, deviceId: 'de él' };
  const entra = async () => (await servidor.pedir('POST', '/api/v2/auth/tutor', llegada)).user?.nombre;
  expect(await entra()).toBe('Elena Núñez');
  registrar('Carlos Ríos', CARLOS, 'mateo');
  // The device has just been used for Elena's account, and that must not hold him there. Both
  // calls run in order, so the second checks that the change lasts.
  expect([await entra(), await entra()]).toEqual(['Carlos Ríos', 'Carlos Ríos']);
});

test('a telephone with which the student signs in is not his mother’s: hers takes its place', async () => {
  const { hijos, registrar, activar } = await abrirFamilia();
  const elena = registrar('Elena Núñez', CARLOS, 'mateo');
  // The list gives the mother a number that turns out to be her son's. In that case the one that
  // she types replaces it, whereas a number that isn't his stays on the list.
  hijos.mateo.Telefono_Alu = CARLOS;
  await activar('Elena Núñez', ELENA, 'mateo');
  expect(elena.Telefono).toBe(ELENA);
});
