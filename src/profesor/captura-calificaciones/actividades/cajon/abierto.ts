// The open drawer: its activity, the students' marks, and which students the search and the filter show.
import { render } from 'lit-html';
import { ofrecerDeshacer } from '../../../../runtime/avisos/notificacion';
import { vacio } from '../../../../runtime/avisos/vacio';
import { prepararPanel } from '../../../../runtime/dialogos/panel';
import { campoPorId, escribir, estaAbierto, porId } from '../../../../runtime/elementos';
import { coincide } from '../../../../runtime/formato/busqueda';
import { soloLaUltima } from '../../../../runtime/la-ultima';
import { escucharSegmentos } from '../../../../runtime/segmentos';
import type { Actividad } from '../../../comun/datos/calificaciones/actividades';
import type { ClaseCargada } from '../../clases/clase-cargada';
import { lugarDe, ponerApuntes } from '../../sin-guardar/en-dispositivo';
import { dibujarFilas } from './filas';
import {
  type ApuntesDeNotas,
  apuntesDe,
  conApuntes,
  conLoTecleado,
  conValor,
  type Fila,
  type Nota,
  resumenDe,
  type Situacion,
  situacionDe,
  traerFilas,
} from './notas';

export interface Cajon {
  clase: ClaseCargada;
  actividad: Actividad;
  filas: Fila[];
  /** Ids of the students shown. Who no longer fits the filter once graded stays until the next search. */
  visibles: Set<string>;
  conRetroalimentacion: Set<string>;
}

const CAJON = 'modal-calificar-actividad';

let cajon: Cajon | undefined;
/** The chosen filter, which stays for the next activity. */
let filtroElegido: 'all' | Situacion = 'all';

export const cajonAbierto = (): Cajon | undefined => cajon;

/** Replaces the rows, and has the device keep their unsaved part. */
export function ponerFilas(abierto: Cajon, filas: Fila[]): void {
  abierto.filas = filas;
  ponerApuntes(lugarDe(abierto.clase, abierto.actividad.id), apuntesDe(filas));
}

export function mostrarCajon(abierto: Cajon): void {
  cajon = abierto;
  const { nombre, tipo, criterio, valorMaximo } = abierto.actividad;
  escribir(`${CAJON}-titulo`, nombre);
  escribir('cajon-detalle', `${tipo || 'Actividad'} • Valor máx: ${valorMaximo} pts • ${criterio || 'General'}`);
  ponerFilas(abierto, abierto.filas);
  campoPorId('buscar-en-cajon').value = '';
  aplicarFiltros();
  porId('filas-cajon').parentElement?.scrollTo(0, 0);
  prepararPanel(CAJON).abrir();
}

/** Forgets the drawer as it closes, with all that is unsaved in it. */
export function soltarCajon(): void {
  if (cajon) ponerApuntes(lugarDe(cajon.clase, cajon.actividad.id), {});
  cajon = undefined;
}

const enPantalla = ({ filas, visibles }: Cajon) => filas.filter(({ idAlumnado }) => visibles.has(idAlumnado));

export function escribirNotas(notas: [fila: Fila, nota: Nota][]): void {
  if (!cajon) return;
  const porAlumno = new Map(notas.map(([{ idAlumnado }, nota]) => [idAlumnado, nota]));
  ponerFilas(
    cajon,
    cajon.filas.map((fila) => ({ ...fila, escrita: porAlumno.get(fila.idAlumnado) ?? fila.escrita })),
  );
  dibujarAlumnos();
}

/** Gives these points to all students shown. Where they take the place of others, the teacher can have those back. */
export function calificarVisibles(valor: string): void {
  if (!cajon) return;
  const abierto = cajon;
  const antes = enPantalla(abierto);
  escribirNotas(antes.map((fila) => [fila, conValor(fila, valor)]));
  if (!antes.some(({ escrita }) => escrita.valor && escrita.valor !== valor)) return;
  ofrecerDeshacer('Se cambiaron calificaciones que ya estaban escritas', () => {
    if (cajon !== abierto || !estaAbierto(CAJON)) mostrarCajon(abierto);
    escribirNotas(antes.map((fila) => [fila, fila.escrita]));
  });
}

function alternarRetroalimentacion({ idAlumnado }: Fila): void {
  const abiertas = cajon?.conRetroalimentacion;
  if (!abiertas?.delete(idAlumnado)) abiertas?.add(idAlumnado);
  dibujarAlumnos();
}

function dibujarAlumnos(): void {
  if (!cajon) return;
  const { actividad, filas, conRetroalimentacion } = cajon;
  const maximo = actividad.valorMaximo;
  for (const [cifra, valor] of Object.entries(resumenDe(filas, maximo))) escribir(`cajon-${cifra}`, valor);
  const elegidas = enPantalla(cajon);
  render(
    elegidas.length
      ? dibujarFilas(elegidas, {
          maximo,
          conRetroalimentacion,
          alternarRetroalimentacion,
          escribir: (fila, nota) => escribirNotas([[fila, nota]]),
        })
      : vacio({ title: 'Ningún alumno', description: 'Nadie coincide con la búsqueda y el filtro.' }),
    porId('filas-cajon'),
  );
}

function aplicarFiltros(): void {
  if (!cajon) return;
  const { filas, actividad } = cajon;
  const buscado = campoPorId('buscar-en-cajon').value;
  const elegidas = filas.filter(
    (fila) =>
      (filtroElegido === 'all' || situacionDe(fila, actividad.valorMaximo) === filtroElegido) &&
      coincide(buscado, fila.nombre, fila.control),
  );
  cajon.visibles = new Set(elegidas.map(({ idAlumnado }) => idAlumnado));
  dibujarAlumnos();
}

const pedirGuardadas = soloLaUltima();

/** Shows what another tab writes or saves in the same activity, so that nothing older is sent from here. */
export async function seguirOtraPestana(lugar: string, cambios: ApuntesDeNotas): Promise<void> {
  const abierto = cajon;
  if (!abierto || lugar !== lugarDe(abierto.clase, abierto.actividad.id)) return;
  abierto.filas = conApuntes(abierto.filas, cambios);
  dibujarAlumnos();
  const haGuardado = Object.values(cambios).some((apunte) =>
    Object.values(apunte).some((valor) => valor === undefined),
  );
  if (!haGuardado) return;
  const esLaUltima = pedirGuardadas();
  try {
    const guardadas = await traerFilas(abierto.actividad.id);
    if (cajon !== abierto || !esLaUltima()) return;
    abierto.filas = conLoTecleado(guardadas, abierto.filas);
    dibujarAlumnos();
  } catch (error) {
    console.warn('[Calificaciones] Sin las notas que guardó otra pestaña:', error);
  }
}

export function mostrarTodos(): void {
  campoPorId('buscar-en-cajon').value = '';
  porId('filtros-cajon').querySelector<HTMLElement>('[value="all"]')?.click();
}

export function prepararFiltros(): void {
  campoPorId('buscar-en-cajon').addEventListener('input', () => {
    aplicarFiltros();
    porId('filas-cajon').querySelector('li > p, .tesmor-empty h2')?.scrollIntoView({ block: 'nearest' });
  });
  escucharSegmentos('filtros-cajon', (filtro) => {
    filtroElegido = filtro as typeof filtroElegido;
    aplicarFiltros();
  });
}
