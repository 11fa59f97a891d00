// The card with the students who are out of the room, and the minutes that they have left.
import { html, render } from 'lit-html';
import { mostrar, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { idDe } from '../../runtime/registro';
import { alumnosGuardados } from '../comun/copias-de-clases';
import type { ClaseDeHoy } from '../comun/datos/clases-de-hoy';
import { irAPaseDeLista } from '../comun/direcciones';
import { alumnosFuera, type Fuera } from '../comun/salidas-temporales';

const ULTIMO_MINUTO = 60;

/** Adds a missing name, from the class's list on this device: passes that the roll call has taken over have none. */
async function conNombre(alumno: Fuera): Promise<Fuera> {
  if (alumno.nombre) return alumno;
  const lista = await alumnosGuardados(alumno);
  const nombre = lista?.find(({ id }) => id === alumno.idAlumno)?.nombre;
  return { ...alumno, nombre: nombre || 'Alumno' };
}

/** Gives the students who are out of one of these classes, as far as this device knows. */
const alumnosFueraDeHoy = (clases: ClaseDeHoy[]): Promise<Fuera[]> =>
  Promise.all(alumnosFuera(clases.map(({ id }) => idDe(id))).map(conNombre));

const fila = ({ idClase, nombre, segundosRestantes }: Fuera) => html`
  <a href=${irAPaseDeLista(idClase)} title="Ir a pase de lista" class="fuera">
    <span class="key num ${segundosRestantes <= ULTIMO_MINUTO ? 'text-bad-ink!' : ''}">${Math.ceil(segundosRestantes / 60)} min</span>
    <b>${nombre.split(' ').slice(0, 2).join(' ')}</b>${icono('chevron_right')}
  </a>`;

/**
 * Shows who is out of the room. `contados` is the server's last count, which may include passes of other devices.
 * `clases` are those that aren't over, where they are known.
 */
export async function mostrarFueraDelAula(contados = 0, clases?: ClaseDeHoy[]): Promise<void> {
  const fuera = await alumnosFueraDeHoy(clases ?? []);
  const total = clases?.length === 0 ? 0 : Math.max(contados, fuera.length);
  const [tono, texto] = total ? ['is-warn', `${total} en permiso`] : ['is-ok', 'Aula completa'];
  render(
    html`<span class="tesmor-badge ${tono}"><span class="tesmor-dot"></span>${texto}</span>`,
    porId('estado-aula'),
  );
  render(fuera.map(fila), porId('alumnos-fuera'));
  mostrar(fuera.length > 0, 'alumnos-fuera');
  const [primero] = fuera;
  if (primero) porId('gestionar-salidas', HTMLAnchorElement).href = irAPaseDeLista(primero.idClase);
}
