// Shows who a guardian is to the school, and so begins this folder. It lives the first days of family accounts at random:
// parents come in any way, share telephones and add children, some children sign in with their mother's, classmates open
// accounts in her name, and the office's list has whatever lists have. Every day all parents have to get into their own
// accounts again, and the school keeps each right number that it has. `ESCUELAS=20` lives in many schools, `SEMILLA=41` in
// others.
import { expect, test } from 'vitest';
import { cuentaDelAlumno, cuentaDelTutor } from '../../acceso/cuentas';
import { Azar } from '../../azar';
import { type Alumno, nombreDeTutor, type Tutor } from '../../modelo/tipos';
import { abrirPrueba, type Metodo } from '../../servidor-de-prueba';
import { activarAlumno } from '../../tienda/personas/cuentas';

const { ESCUELAS = '2', SEMILLA = '15' } = process.env;
const DIAS = 10;

const MADRES = ['Elena', 'Laura', 'Rosa', 'Marta', 'Silvia', 'Teresa', 'Irma', 'Norma', 'Gloria', 'Alicia'];
const PADRES = ['Carlos', 'Jorge', 'Raúl', 'Hugo', 'Mario', 'Óscar', 'Víctor', 'Rubén', 'Arturo', 'Felipe'];

/** An account, with the password that opens it and the children whom it has shown. */
interface Cuenta {
  clave: string;
  cuenta: number;
  ve: number[];
}

interface Persona {
  nombre: string;
  apellido: string;
  telefono: string;
  equipo: string;
  hijos: Alumno[];
  /** The one under this person's own name. */
  suya: Cuenta | undefined;
  /** Shows that it is open. */
  sesion: Record<string, string>;
}

/** A child as the first access shows it, with the guardian whom the school knows. */
interface HijoVisto {
  tutor?: { nombreCompleto: string };
  /** The end of her telephone. */
  telefonoSugerido?: string;
}

/** Opens a school whose office has a list of mothers, and some of their telephones. */
async function abrirEscuela(semilla: number) {
  const azar = new Azar(`escuela ${semilla}`);
  const ocurre = (parte: number) => azar.numero() < parte;
  const servidor = await abrirPrueba();
  const { tienda } = servidor.como('admin', 'personal');
  tienda.vinculos.splice(0);
  const alumnos = [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo');
  let numeros = 0;
  // No two end alike: pages know a telephone by its last digits.
  const otroTelefono = () => `55${azar.digitos(6)}${10 + (numeros++ % 90)}`;

  const familias = MADRES.map((nombreDeElla, lugar) => {
    const [mayor, menor] = alumnos.slice(2 * lugar) as [Alumno, Alumno];
    const { Apellido_Paterno, Apellido_Materno } = mayor;
    Object.assign(menor, { Apellido_Materno, ...(ocurre(0.9) && { Apellido_Paterno }) });
    const persona = (nombre: string, apellido: string): Persona => {
      const hijos = [mayor, menor];
      return {
        nombre,
        apellido,
        telefono: otroTelefono(),
        equipo: `${nombre} ${lugar}`,
        hijos,
        suya: undefined,
        sesion: {},
      };
    };
    const madre = persona(nombreDeElla, Apellido_Materno);
    const padre = persona(PADRES[lugar] ?? '', Apellido_Paterno);
    if (ocurre(0.2)) padre.equipo = madre.equipo;
    if (ocurre(0.1)) Object.assign(padre, { telefono: madre.telefono, equipo: madre.equipo });
    return { madre, padre };
  });
  const lista = familias.flatMap(({ madre, padre }) => {
    const anotar = () => {
      const ajeno = azar.uno(familias).padre;
      return azar.uno([madre, madre, madre, padre, ajeno, { telefono: otroTelefono() }, { telefono: '' }]).telefono;
    };
    const deLaFamilia = anotar();
    return madre.hijos.map(({ Nro_de_Control, Nombre_Completo, CURP: curp }) => ({
      Nro_de_Control,
      Nombre_Completo,
      curp,
      ...(ocurre(0.8) && {
        NomTutor: nombreDe(madre),
        Tutor_Telefono: ocurre(0.7) ? deLaFamilia : anotar(),
      }),
    }));
  });
  for (const { madre } of familias)
    for (const hijo of madre.hijos.filter(() => ocurre(0.3))) {
      const cuenta = cuentaDelAlumno(tienda, hijo);
      activarAlumno(cuenta, { correo: hijo.Correo_Alu, telefono: madre.telefono });
    }
  const gente = familias.flatMap(({ madre, padre }) => [madre, padre]);
  /** Each opens an account with his own CURP, and a mother's name and telephone. */
  const bromistas = familias
    .filter(() => ocurre(0.2))
    .map(({ madre }, lugar): Persona => ({ ...madre, equipo: `broma ${lugar}`, hijos: alumnos.splice(-1) }));
  const oficina = (metodo: Metodo, direccion: string, cuerpo?: object) =>
    servidor.como('admin', 'personal').pedir(metodo, `/api/${direccion}`, cuerpo);
  const importar = () => oficina('POST', 'alumnos/importar', { alumnos: lista, crearCuentasTutores: true });
  await importar();
  return { ...servidor, azar, ocurre, tienda, gente, bromistas, oficina, importar };
}

type EscuelaAlAzar = Awaited<ReturnType<typeof abrirEscuela>>;

const nombreDe = ({ nombre, apellido }: Persona) => `${nombre} ${apellido}`;

const esDe = ({ nombre }: Persona, tutor: Tutor) => nombreDeTutor(tutor).startsWith(nombre);

/** Signs in, and notes who gets into an account under her own name. Nobody sees other children. Gives why she is refused. */
async function entrar({ pedir, tienda }: EscuelaAlAzar, quien: Persona, clave: string, nombre = quien.telefono) {
  const entrada = { identifier: nombre, password: clave, deviceId: quien.equipo };
  const dentro = await pedir('POST', '/api/v2/auth/tutor', entrada);
  if (!dentro.accessToken) return dentro;
  const sesion = { authorization: `Bearer ${dentro.accessToken}` };
  const { alumnos } = await pedir('GET', '/api/tutor/alumnos', undefined, sesion);
  const ve: number[] = alumnos.map(({ id }: { id: number }) => id);
  expect(quien.hijos.map(({ Id_Alumnado }) => Id_Alumnado)).toEqual(expect.arrayContaining(ve));
  const tutor = tienda.tutores.get(dentro.user.id);
  if (tutor && esDe(quien, tutor) && nombre === quien.telefono)
    Object.assign(quien, { suya: { clave, cuenta: dentro.user.id, ve }, sesion });
  return undefined;
}

/**
 * Has the office correct somebody's record, or make one. Of two it is the one that has the telephone already. Where a
 * classmate's account has her name and telephone, the office deletes that first.
 */
async function anotar({ tienda, oficina }: EscuelaAlAzar, quien: Persona, password = '') {
  const { nombre, apellido: apPaterno, telefono, hijos } = quien;
  const suyos = hijos.flatMap(({ Id_Alumnado }) => tienda.tutoresDe(Id_Alumnado)).filter((uno) => esDe(quien, uno));
  const tutor = suyos.find(({ Telefono }) => Telefono === telefono) ?? suyos[0];
  const datos = { nombre, apPaterno, telefono, password };
  const alumnos = hijos.map(({ Id_Alumnado }) => ({ id_alumnado: Id_Alumnado }));
  const esAjena = ({ Id }: Tutor) => !tienda.hijosDe(Id).some((uno) => hijos.includes(uno));
  for (const una of tienda.tutores.values())
    if (una.Telefono === telefono && esDe(quien, una) && esAjena(una)) await oficina('DELETE', `tutores/${una.Id}`);
  const hecho = await (tutor
    ? oficina('PUT', `tutores/${tutor.Id}`, datos)
    : oficina('POST', 'tutores', { ...datos, alumnos }));
  expect(hecho).toMatchObject({ success: true });
}

/** Has the office help whoever asks for it. With the password that it gives she gets into an account of her own. */
async function ayudar(escuela: EscuelaAlAzar, quien: Persona) {
  const clave = `Clave${escuela.azar.digitos(5)}`;
  await anotar(escuela, quien, clave);
  expect(await entrar(escuela, quien, clave)).toBeUndefined();
  expect(quien.suya).toMatchObject({ clave });
}

/** Lists the children beside whom the school has a parent with the right number. */
const numerosBuenos = ({ tienda, gente }: EscuelaAlAzar) =>
  gente.flatMap((quien) =>
    quien.hijos
      .filter(({ Id_Alumnado }) =>
        tienda.tutoresDe(Id_Alumnado).some((tutor) => esDe(quien, tutor) && tutor.Telefono === quien.telefono),
      )
      .map(({ Nombre_Completo }) => `${quien.nombre}, ${Nombre_Completo}`),
  );

/**
 * Gives the name that somebody writes at the first access. Some leave the one that the form proposes, unless the page
 * asks them whether they are that guardian: it does where the school has another telephone of hers.
 */
function elegirNombre({ ocurre }: EscuelaAlAzar, quien: Persona, { tutor, telefonoSugerido = '' }: HijoVisto): string {
  const seLoPreguntan = telefonoSugerido !== '' && !quien.telefono.endsWith(telefonoSugerido);
  return tutor && !quien.suya && !seLoPreguntan && ocurre(0.5) ? tutor.nombreCompleto : nombreDe(quien);
}

/**
 * Opens an account with a child's CURP, or adds the child to the one that there is: who is refused tries it once more in
 * her own. Gives why it doesn't.
 */
async function registrarse(escuela: EscuelaAlAzar, quien: Persona, { CURP, Id_Alumnado }: Alumno) {
  const { pedir } = escuela;
  const { alumnos } = await pedir('POST', '/api/tutor-registro/buscar-alumno', { termino: CURP });
  const suyos = { idAlumnado: Id_Alumnado, token: alumnos[0].token, telefono: quien.telefono };
  const activar = (nombreCompleto: string, sesion = {}) =>
    pedir('POST', '/api/tutor-registro/activar', { ...suyos, nombreCompleto, enMiCuenta: true }, sesion);
  const buenos = numerosBuenos(escuela);
  const dicho = await activar(elegirNombre(escuela, quien, alumnos[0]));
  const hecho = dicho.estado === 409 ? await activar(nombreDe(quien), quien.sesion) : dicho;
  expect(numerosBuenos(escuela)).toEqual(expect.arrayContaining(buenos));
  if (hecho.accountAlreadyActivated) return undefined;
  return hecho.success ? entrar(escuela, quien, CURP) : hecho;
}

/**
 * Has somebody come for the first time, in one of three ways. Who doesn't get in reads that the school helps, and only
 * where somebody uses the child's family account, or one with this telephone.
 */
async function llegar(escuela: EscuelaAlAzar, quien: Persona) {
  const { azar, tienda } = escuela;
  const hijo = azar.uno(quien.hijos);
  const nombre = azar.uno([hijo.CURP, quien.telefono, '']);
  const pide = nombre ? await entrar(escuela, quien, hijo.CURP, nombre) : { requiresTutorActivation: true };
  const empieza =
    pide?.requiresTutorActivation || pide?.message.includes('escribe la CURP de tu hijo/a en los dos campos');
  const negada = empieza ? await registrarse(escuela, quien, hijo) : pide;
  const sigueFuera = negada && (await entrar(escuela, quien, hijo.CURP));
  if (!sigueFuera) return;
  expect(sigueFuera.message).toContain('en la escuela');
  const ocupadas = [cuentaDelTutor(tienda, hijo), ...tienda.cuentasDe(quien.telefono, 'tutor')];
  expect(ocupadas.some((una) => una?.activada)).toBe(true);
  await ayudar(escuela, quien);
}

/** Has somebody who has an account bring a child: it shows that one, too, or the school has to see to it. */
async function traerHijo(escuela: EscuelaAlAzar, quien: Persona, { clave, cuenta }: Cuenta) {
  const hijo = escuela.azar.uno(quien.hijos);
  const negada = await registrarse(escuela, quien, hijo);
  if (negada) return expect(negada.message).toContain('en la escuela');
  await entrar(escuela, quien, clave);
  expect(quien.suya).toMatchObject({ cuenta, ve: expect.arrayContaining([hijo.Id_Alumnado]) });
}

async function vivirUnDia(escuela: EscuelaAlAzar) {
  const { ocurre, gente, bromistas, importar, reloj } = escuela;
  for (const quien of gente) {
    if (!quien.suya && ocurre(0.3)) await llegar(escuela, quien);
    else if (quien.suya && ocurre(0.1)) await traerHijo(escuela, quien, quien.suya);
    else if (ocurre(0.03)) await anotar(escuela, quien);
  }
  for (const quien of bromistas) {
    if (quien.suya) await entrar(escuela, quien, quien.suya.clave);
    else for (const suyo of quien.hijos) await registrarse(escuela, quien, suyo);
  }
  if (ocurre(0.3)) await importar();
  reloj.avanzar(3600_000);
}

test('who has got into an account of her own gets into it every day, with the children whom it has shown', async () => {
  for (let semilla = Number(SEMILLA); semilla < Number(SEMILLA) + Number(ESCUELAS); semilla++) {
    const escuela = await abrirEscuela(semilla);
    const { ocurre, gente } = escuela;
    for (let dia = 1; dia <= DIAS; dia++) {
      await vivirUnDia(escuela);
      for (const quien of gente) {
        const ayer = quien.suya;
        if (!ayer) continue;
        const hoy: Persona = { ...quien, suya: undefined, equipo: ocurre(0.7) ? quien.equipo : 'prestado' };
        const negada = await entrar(escuela, hoy, ayer.clave);
        expect({ negada: negada?.message, suya: hoy.suya }, `school ${semilla}, day ${dia}, ${quien.nombre}`).toEqual({
          suya: { ...ayer, ve: expect.arrayContaining(ayer.ve) },
        });
      }
    }
  }
}, 600_000);
