// The panel that lets a student out of the room: it asks for class, student and minutes, and leads on to the roll call.

import { html, render } from 'lit-html';
import { cargando } from '../../runtime/avisos/carga';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { icono } from '../../runtime/icono';
import { soloLaUltima } from '../../runtime/la-ultima';
import { idDe } from '../../runtime/registro';
import { escucharSegmentos } from '../../runtime/segmentos';
import { alumnosGuardados } from '../comun/copias-de-clases';
import { type Alumno, porNumeroDeLista } from '../comun/datos/alumnos';
import { textoGradoYGrupo, textoHorario } from '../comun/datos/clases';
import { type ClaseDeHoy, clasesDeHoyGuardadas, pedirClasesDeHoy } from '../comun/datos/clases-de-hoy';
import { pedirAlumnosDeHoy } from '../comun/datos/listas';
import { irAPaseDeLista } from '../comun/direcciones';
import { SALIDA_HABITUAL } from '../comun/salida-habitual';
import { guardarSalidaTemporal, leerSalidaTemporal } from '../comun/salidas-temporales';
import { clasesDeHoy, sonDeCopia } from './dibujo';
import { claseParaSalir, dejaSalir, estaAbierta } from './estado';

export const PANEL_DE_SALIDA = 'modal-salida-temporal';

const ANTES_DE_IR_MS = 350;

let clases: ClaseDeHoy[] = [];
let idClase = '';
/** Students of the chosen class; missing while they load. */
let alumnos: Alumno[] | undefined;
let duracionSegundos = SALIDA_HABITUAL.duracionSegundos;

const listaDeClases = () => porId('salida-clase', HTMLSelectElement);
const panel = () => prepararPanel(PANEL_DE_SALIDA);

const decir = (texto: string) => render(html`<p class="tesmor-empty">${texto}</p>`, porId('salida-alumnos'));

/** Tells whether the class's list has the student as out. It may be old, so the roll call must not renew that pass. */
const constaFuera = ({ enSalidaTemporal, estado }: Alumno) => enSalidaTemporal || estado === 'EN_PAUSA';

const nombreDe = ({ nombre, nombres, apellidoPaterno }: Alumno) =>
  nombre || `${nombres} ${apellidoPaterno}`.trim() || 'Alumno';

/** Stores the pass and opens the roll call, which knows the student's mark and tells the school. */
function darSalidaTemporal(idAlumno: string, nombre: string, idHorario: string): void {
  guardarSalidaTemporal(idHorario, idAlumno, {
    idAlu: idAlumno,
    idHorario,
    nombre,
    inicioEpoch: Date.now(),
    duracionSegundos,
    motivo: SALIDA_HABITUAL.motivo,
    estadoPrevio: 'PRESENTE',
  });
  panel().cerrar();
  mostrarNotificacion('Permiso de baño activado', 'info', {
    texto: `${nombre} se abrirá al inicio de la lista de asistencia.`,
  });
  setTimeout(() => location.assign(irAPaseDeLista(idHorario, idAlumno)), ANTES_DE_IR_MS);
}

function fila(alumno: Alumno, lugar: number) {
  const { id, numeroDeLista, control } = alumno;
  const [nombre, clase] = [nombreDe(alumno), idClase];
  const conSalida = leerSalidaTemporal(clase, id) !== undefined;
  const fuera = conSalida || constaFuera(alumno);
  const numero = numeroDeLista || lugar + 1;
  if (!coincide(campoPorId('salida-busqueda').value, nombre, control, numero)) return '';
  return html`
    <div class="alumno">
      <span class="key num">${numero}</span>
      <p><b>${nombre}</b><span>${control ? `Mat: ${control}` : 'Alumno'}${fuera ? html` · <strong>En el baño</strong>` : ''}</span></p>
      ${
        fuera
          ? html`<a class="tesmor-btn is-quiet" href=${irAPaseDeLista(clase, conSalida ? id : undefined)} aria-label="Ver en lista a ${nombre}">Ver en lista</a>`
          : html`<button type="button" class="tesmor-btn" aria-label="Marcar salida de ${nombre}"
              @click=${() => darSalidaTemporal(id, nombre, clase)}>Marcar salida</button>`
      }
    </div>`;
}

function mostrarAlumnos(): void {
  if (!alumnos) return;
  if (alumnos.length) render(alumnos.map(fila), porId('salida-alumnos'));
  else decir('No se encontraron alumnos para esta clase.');
}

async function alumnosDe(id: string): Promise<Alumno[]> {
  const guardados = await alumnosGuardados({ idClase: id });
  if (guardados) return guardados;
  return pedirAlumnosDeHoy(id).catch((error) => {
    console.warn('[Profesor:Banio] Alumnos sin respuesta del servidor:', error);
    return [];
  });
}

const sinSalidas = ({ estado }: ClaseDeHoy, id: string) =>
  vacio({
    icon: icono('schedule'),
    title: estado === 'FINALIZADA' ? 'Esta clase ya concluyó' : 'Esta clase no está activa',
    description: 'Los permisos se dan mientras la clase está activa.',
    acciones: html`<a class="tesmor-btn" href=${irAPaseDeLista(id)}>Ir a pase de lista</a>`,
  });

async function elegirClase(id: string): Promise<void> {
  idClase = id;
  alumnos = undefined;
  campoPorId('salida-busqueda').value = '';
  const clase = clases.find((una) => idDe(una.id) === id);
  if (clase && !dejaSalir(clase, enLaEscuela(), sonDeCopia())) {
    render(sinSalidas(clase, id), porId('salida-alumnos'));
    return;
  }
  render(cargando(5, 'Cargando lista de alumnos...'), porId('salida-alumnos'));
  const suyos = porNumeroDeLista(await alumnosDe(id));
  if (id !== idClase) return;
  alumnos = suyos;
  mostrarAlumnos();
}

async function clasesDelDia(): Promise<ClaseDeHoy[]> {
  const conocidas = clasesDeHoy() ?? (await clasesDeHoyGuardadas());
  if (conocidas?.length) return conocidas;
  return pedirClasesDeHoy().catch((error) => {
    console.warn('[Profesor:Banio] Clases sin respuesta del servidor:', error);
    return [];
  });
}

const opcion = (clase: ClaseDeHoy) =>
  new Option(
    `${clase.materia} - ${textoGradoYGrupo(clase)} (${textoHorario(clase)})${estaAbierta(clase) ? ' • Activa' : ''}`,
    idDe(clase.id),
  );

const preguntar = soloLaUltima();

async function abrir(): Promise<void> {
  const esLaUltima = preguntar();
  const lista = listaDeClases();
  lista.replaceChildren(new Option('Cargando clases del día...', ''));
  render('', porId('salida-alumnos'));
  panel().abrir();
  const delDia = await clasesDelDia();
  if (!esLaUltima()) return;
  clases = delDia;
  if (!clases.length) {
    lista.replaceChildren(new Option('No hay clases programadas hoy', ''));
    decir('Sin sesiones escolares asignadas para hoy.');
    return;
  }
  lista.replaceChildren(...clases.map(opcion));
  lista.value = idDe(claseParaSalir(clases, enLaEscuela())?.id);
  await elegirClase(lista.value);
}

export function prepararSalidaTemporal(): void {
  prepararPanel(PANEL_DE_SALIDA, () => {
    campoPorId('salida-busqueda').value = '';
  });
  botonPorId('btn-salida-temporal').addEventListener('click', abrir);
  botonPorId('btn-salida-temporal').disabled = false;
  listaDeClases().addEventListener('change', ({ target }) => void elegirClase((target as HTMLSelectElement).value));
  campoPorId('salida-busqueda').addEventListener('input', mostrarAlumnos);
  escucharSegmentos('salida-minutos', (minutos) => {
    duracionSegundos = Number(minutos) * 60;
  });
}
