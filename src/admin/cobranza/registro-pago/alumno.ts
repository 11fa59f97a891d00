import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import { botonPorId, campoPorId, porId } from '../../../runtime/elementos';
import { alPedirBusqueda } from '../../comun/atajos';
import { prepararBuscadorDePersonas } from '../../comun/buscador-alumno';
import { type AlumnoParaCobrar, buscarAlumnosParaCobrar, pedirAlumnoParaCobrar } from '../../comun/datos/alumnos';
import { pedirCuenta } from '../../comun/datos/cobranza/cuentas';
import { circuloDe } from '../../comun/iniciales';
import { cambiarCuenta, conAlumno, conEstado, cuentaActual } from './cuenta';
import { detalleDeAlumno } from './partes';

const BUSCADOR = 'search-alumno';

/** What has a use of its own for the keys. */
const OCUPADO = '[role="dialog"], input:not([type="checkbox"])';

const conNombre = (alumno: AlumnoParaCobrar): AlumnoParaCobrar => ({
  ...alumno,
  nombre: alumno.nombre || 'Sin nombre',
});

/** Asks what the student owes. The answer is dropped if another one stands at the window when it comes. */
async function cargarCargos(alumno: AlumnoParaCobrar): Promise<void> {
  const esSuTurno = () => cuentaActual().alumno === alumno;
  cambiarCuenta((cuenta) => ({ ...cuenta, fallos: { ...cuenta.fallos, cargos: undefined } }));
  try {
    const estado = await pedirCuenta(alumno.id);
    if (esSuTurno()) cambiarCuenta((cuenta) => conEstado(cuenta, estado));
  } catch (error) {
    if (!esSuTurno()) return;
    mostrarNotificacion('Error al cargar cargos del alumno', 'error');
    const fallo = { motivo: mensajeDe(error), reintentar: () => cargarCargos(alumno) };
    cambiarCuenta((cuenta) => ({ ...cuenta, fallos: { ...cuenta.fallos, cargos: fallo } }));
  }
}

/** Moves the focus on to the first charge, unless the person has taken it elsewhere by then. */
function seguirEnLosCargos() {
  const { activeElement: actual, body } = document;
  if (actual === body || actual === porId('lista-cargos')) porId('lista-cargos').querySelector('input')?.focus();
}

/** Has the address name who stands at the window, or nobody: a reload and the way back lead to no one else. */
const anotarEnLaDireccion = (id?: string) =>
  history.replaceState(history.state, '', location.pathname + (id ? `?alumno=${encodeURIComponent(id)}` : ''));

async function elegirAlumno(elegido: AlumnoParaCobrar): Promise<void> {
  const alumno = conNombre(elegido);
  anotarEnLaDireccion(alumno.id);
  cambiarCuenta((cuenta) => conAlumno(cuenta, alumno));
  await cargarCargos(alumno);
  if (cuentaActual().alumno === alumno) seguirEnLosCargos();
}

/** A code reader types that fast, and this much before its Enter. People don't. */
const ENTRE_TECLAS_MS = 100;
const CODIGO_MINIMO = 3;

/** Says who stands at the window when another student's code is read: nothing else would tell that it didn't count. */
function atenderOtroCodigo(): void {
  let codigo = '';
  let ultima = 0;
  document.addEventListener('keydown', (evento) => {
    const { key, target, timeStamp } = evento;
    const { alumno } = cuentaActual();
    if (timeStamp - ultima > ENTRE_TECLAS_MS) codigo = '';
    ultima = timeStamp;
    if (!alumno || !(target instanceof Element) || target.closest(OCUPADO)) return;
    if (/^\w$/.test(key)) codigo += key;
    if (key !== 'Enter') return;
    if (codigo.length >= CODIGO_MINIMO) {
      evento.preventDefault();
      mostrarNotificacion(`Estás cobrando a ${alumno.nombre}`, 'warning', {
        texto: 'Para atender a otro alumno pulsa primero «Cambiar».',
      });
    }
    codigo = '';
  });
}

/** Prepares the search for who pays. Gives the function that lets the next one come. */
export function prepararAlumno(): () => void {
  const buscador = prepararBuscadorDePersonas<AlumnoParaCobrar>({
    caja: BUSCADOR,
    hallados: 'alumnos-hallados',
    clave: ({ control }) => control,
    detalle: detalleDeAlumno,
    retrato: ({ nombre }) => circuloDe(nombre),
    buscar: async (escrito) => (await buscarAlumnosParaCobrar(escrito)).map(conNombre),
    siNoHayNadie: 'No se encontraron alumnos',
    alElegir: elegirAlumno,
    seguir: () => porId('lista-cargos').focus({ preventScroll: true }),
  });
  const soltar = () => {
    anotarEnLaDireccion();
    cambiarCuenta((cuenta) => conAlumno(cuenta));
    buscador.vaciar();
    campoPorId(BUSCADOR).focus();
  };
  botonPorId('btn-cambiar-alumno').addEventListener('click', soltar);
  atenderOtroCodigo();
  alPedirBusqueda(BUSCADOR, () => !cuentaActual().alumno);
  return soltar;
}

/** Takes the student whom another page's link names. Somebody who is looked for here meanwhile comes first. */
export async function traerAlumnoDeLaDireccion(): Promise<void> {
  const id = new URLSearchParams(location.search).get('alumno');
  const alumno = id ? await pedirAlumnoParaCobrar(id).catch(() => undefined) : undefined;
  if (alumno && !cuentaActual().alumno && !campoPorId(BUSCADOR).value) await elegirAlumno(alumno);
}
