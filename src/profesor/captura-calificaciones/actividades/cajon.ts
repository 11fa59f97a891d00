// The drawer in which one activity is graded, student by student.
import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { vacio } from '../../../runtime/avisos/vacio';
import { conEspera } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, campo, escribir, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { cuidarAlCerrar } from '../../../runtime/formulario/cambios';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { escucharSegmentos } from '../../../runtime/segmentos';
import { leerPuntos } from '../../comun/calificacion';
import type { Actividad } from '../../comun/datos/calificaciones/actividades';
import { type ClaseCargada, claseCargada, esLaMisma } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { preguntarNota } from '../notas/preguntar-nota';
import { apuntesEn, lugarDe, ponerApuntes } from '../sin-guardar/en-dispositivo';
import { dibujarFilas } from './filas';
import { guardarNotas } from './guardar-notas';
import {
  apuntesDe,
  conApuntes,
  conGuardadas,
  conValor,
  esIlegible,
  type Fila,
  type Nota,
  notasPorEnviar,
  pedirFilas,
  resumenDe,
  type Situacion,
  sinGuardar,
  situacionDe,
} from './notas';

/** The activity and its students, always of the same request. */
interface Cajon {
  clase: ClaseCargada;
  actividad: Actividad;
  filas: Fila[];
  /** On display: whoever is graded meanwhile stays where he is. */
  visibles: Set<string>;
  conRetroalimentacion: Set<string>;
}

let cajon: Cajon | undefined;
/** The newest request: what an earlier one brings is too late. */
let pedido: object | undefined;
/** Stays when the drawer closes. */
let drawerCurrentFilter: 'all' | Situacion = 'all';

const enPantalla = ({ filas, visibles }: Cajon) => filas.filter(({ idAlumnado }) => visibles.has(idAlumnado));

const lugarDelCajon = ({ clase, actividad }: Cajon) => lugarDe(clase, actividad.Id_Actividad);

/** Takes these rows, and has the device keep what is written in them. */
function ponerFilas(abierto: Cajon, filas: Fila[]): void {
  abierto.filas = filas;
  ponerApuntes(lugarDelCajon(abierto), apuntesDe(filas));
}

/** Writes for one student, or the same for all of these. */
function escribirNotas(elegidas: Fila[], cambio: (nota: Nota) => Nota): void {
  if (!cajon) return;
  const ids = new Set(elegidas.map(({ idAlumnado }) => idAlumnado));
  ponerFilas(
    cajon,
    cajon.filas.map((fila) => (ids.has(fila.idAlumnado) ? { ...fila, escrita: cambio(fila.escrita) } : fila)),
  );
  renderEstudiantesEnDrawer();
}

function alternarRetroalimentacion({ idAlumnado }: Fila): void {
  const abiertas = cajon?.conRetroalimentacion;
  if (!abiertas?.delete(idAlumnado)) abiertas?.add(idAlumnado);
  renderEstudiantesEnDrawer();
}

function renderEstudiantesEnDrawer(): void {
  if (!cajon) return;
  const { actividad, filas, conRetroalimentacion } = cajon;
  const maximo = actividad.Valor_Maximo;
  for (const [cifra, valor] of Object.entries(resumenDe(filas, maximo))) escribir(`cajon-${cifra}`, valor);
  const elegidas = enPantalla(cajon);
  render(
    elegidas.length
      ? dibujarFilas(elegidas, {
          maximo,
          conRetroalimentacion,
          alternarRetroalimentacion,
          escribir: (fila, nota) => escribirNotas([fila], () => nota),
        })
      : vacio({ title: 'Ningún alumno', description: 'Nadie coincide con la búsqueda y el filtro.' }),
    porId('filas-cajon'),
  );
}

function aplicarFiltrosDrawer(): void {
  if (!cajon) return;
  const { filas, actividad } = cajon;
  const buscado = campo('buscar-en-cajon').value;
  const elegidas = filas.filter(
    (fila) =>
      (drawerCurrentFilter === 'all' || situacionDe(fila, actividad.Valor_Maximo) === drawerCurrentFilter) &&
      coincide(buscado, fila.nombre, fila.control),
  );
  cajon.visibles = new Set(elegidas.map(({ idAlumnado }) => idAlumnado));
  renderEstudiantesEnDrawer();
}

function abrir(clase: ClaseCargada, actividad: Actividad, guardadas: Fila[]): void {
  const filas = conApuntes(guardadas, apuntesEn(lugarDe(clase, actividad.Id_Actividad)));
  const conTexto = filas.filter(({ escrita }) => escrita.retroalimentacion);
  const conRetroalimentacion = new Set(conTexto.map(({ idAlumnado }) => idAlumnado));
  cajon = { clase, actividad, filas, visibles: new Set(), conRetroalimentacion };
  ponerFilas(cajon, filas);
  const { Nombre, Tipo_Nombre, Criterio_Nombre, Valor_Maximo } = actividad;
  escribir('modal-calificar-actividad-titulo', Nombre);
  escribir(
    'cajon-detalle',
    `${Tipo_Nombre || 'Actividad'} • Valor máx: ${Valor_Maximo} pts • ${Criterio_Nombre || 'General'}`,
  );
  campo('buscar-en-cajon').value = '';
  aplicarFiltrosDrawer();
  porId('filas-cajon').parentElement?.scrollTo(0, 0);
  prepararPanel('modal-calificar-actividad').abrir();
}

/** Loads an activity's students and opens the drawer for them, if this is still what the teacher waits for. */
export async function abrirDrawerCalificacion(activityId: string): Promise<void> {
  const clase = claseCargada();
  const actividad = clase?.actividades.find(({ Id_Actividad }) => Id_Actividad === activityId);
  if (!clase || !actividad) return;
  const este = {};
  pedido = este;
  const seEspera = () => pedido === este && esLaMisma(claseCargada(), clase);
  const { activeElement: pulsado } = document;
  pulsado?.setAttribute('aria-busy', 'true');
  try {
    const filas = await pedirFilas(activityId);
    if (seEspera()) abrir(clase, actividad, filas);
  } catch (error) {
    console.warn('[Calificaciones] Alumnos de la actividad sin cargar:', error);
    const seNego = error instanceof PeticionRechazada;
    if (seEspera()) mostrarNotificacion(seNego ? 'Error al cargar alumnos' : 'Error de conexión', 'error');
  } finally {
    pulsado?.removeAttribute('aria-busy');
  }
}

const calificarVisibles = (valor: string): void => {
  if (cajon) escribirNotas(enPantalla(cajon), (nota) => conValor(nota, valor));
};

async function asignarNota(): Promise<void> {
  const maximo = cajon?.actividad.Valor_Maximo ?? 0;
  const escrita = await preguntarNota({
    titulo: 'Asignar calificación a todos',
    pregunta: html`Ingresa la nota a asignar a los alumnos visibles (escala 0 a <b>${maximo}</b> puntos):`,
    confirmar: 'Asignar nota',
    sugerida: String(maximo),
  });
  if (!escrita) return;
  const puntos = leerPuntos(escrita) ?? -1;
  if (puntos < 0 || puntos > maximo) mostrarNotificacion(`Ingresa una nota válida (0 a ${maximo})`, 'warning');
  else calificarVisibles(String(puntos));
}

function mostrarTodos(): void {
  campo('buscar-en-cajon').value = '';
  porId('filtros-cajon').querySelector<HTMLElement>('[value="all"]')?.click();
}

/** What is no number is neither sent nor left out in silence. */
function hayIlegibles({ filas, visibles }: Cajon): boolean {
  const ilegibles = filas.filter(esIlegible);
  if (!ilegibles.length) return false;
  if (!ilegibles.some(({ idAlumnado }) => visibles.has(idAlumnado))) mostrarTodos();
  porId('filas-cajon').querySelector<HTMLInputElement>('.campo-nota[aria-invalid="true"]')?.focus();
  mostrarNotificacion('Revisa las calificaciones marcadas', 'warning', { texto: 'Escribe un número de puntos.' });
  return true;
}

const hayCambios = () => sinGuardar(cajon?.filas ?? []).length > 0;

/** Who saves what is saved already is done; marks that are still to be written are another matter. */
function sinNotasNuevas({ filas }: Cajon): void {
  if (hayCambios() || !filas.some(({ guardada }) => guardada.valor)) {
    mostrarNotificacion('No hay notas ingresadas para guardar', 'warning');
    return;
  }
  mostrarNotificacion('Las calificaciones ya estaban guardadas', 'info');
  boton('btn-cerrar-cajon').click();
}

async function guardar(): Promise<void> {
  const abierto = cajon;
  if (!abierto || hayIlegibles(abierto)) return;
  const notas = notasPorEnviar(abierto.filas);
  if (!notas.length) return sinNotasNuevas(abierto);
  const guardadas = await conEspera(boton('btn-guardar-cajon'), 'Guardando...', () =>
    guardarNotas(abierto.clase, abierto.actividad.Id_Actividad, notas),
  );
  if (!guardadas) return;
  ponerFilas(abierto, conGuardadas(abierto.filas, notas));
  boton('btn-cerrar-cajon').click();
}

/** What stays behind after a save belongs to students without a mark. */
const sePierde = (): string => {
  const quedan = sinGuardar(cajon?.filas ?? []);
  return notasPorEnviar(quedan).length
    ? 'Si cierras ahora, se pierde lo que escribiste.'
    : 'Solo se guarda a quien tiene calificación. Si cierras ahora, se pierde lo que escribiste de los demás.';
};

export function prepararCajon(): void {
  cuidarAlCerrar(porId('modal-calificar-actividad'), {
    hayCambios,
    seEnvia: () => boton('btn-guardar-cajon').disabled,
    olvidar() {
      if (cajon) ponerApuntes(lugarDelCajon(cajon), {});
      cajon = undefined;
      dibujar();
    },
    sePierde,
  });
  campo('buscar-en-cajon').addEventListener('input', aplicarFiltrosDrawer);
  escucharSegmentos('filtros-cajon', (filtro) => {
    drawerCurrentFilter = filtro as typeof drawerCurrentFilter;
    aplicarFiltrosDrawer();
  });
  porId('btn-maximo-a-todos').addEventListener('click', () =>
    calificarVisibles(String(cajon?.actividad.Valor_Maximo ?? '')),
  );
  porId('btn-cero-a-todos').addEventListener('click', () => calificarVisibles('0'));
  porId('btn-nota-a-todos').addEventListener('click', asignarNota);
  porId('btn-guardar-cajon').addEventListener('click', guardar);
}
