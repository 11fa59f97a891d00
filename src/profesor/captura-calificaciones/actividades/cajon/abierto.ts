// The activity that is being graded: its students, what is written of them, and which of them are on display.
import { render } from 'lit-html';
import { vacio } from '../../../../runtime/avisos/vacio';
import { campo, escribir, porId } from '../../../../runtime/elementos';
import { coincide } from '../../../../runtime/formato/busqueda';
import { escucharSegmentos } from '../../../../runtime/segmentos';
import type { Actividad } from '../../../comun/datos/calificaciones/actividades';
import type { ClaseCargada } from '../../clases/clase-cargada';
import { lugarDe, ponerApuntes } from '../../sin-guardar/en-dispositivo';
import { dibujarFilas } from './filas';
import {
  type ApuntesDeNotas,
  apuntesDe,
  conApuntes,
  conValor,
  type Fila,
  type Nota,
  pedirFilas,
  resumenDe,
  type Situacion,
  situacionDe,
} from './notas';

/** The activity and its students, always of the same request. */
export interface Cajon {
  clase: ClaseCargada;
  actividad: Actividad;
  filas: Fila[];
  /** On display: whoever is graded meanwhile stays where he is. */
  visibles: Set<string>;
  conRetroalimentacion: Set<string>;
}

let cajon: Cajon | undefined;
/** Stays when the drawer closes. */
let drawerCurrentFilter: 'all' | Situacion = 'all';

export const cajonAbierto = (): Cajon | undefined => cajon;

/** Takes these rows, and has the device keep what is written in them. */
export function ponerFilas(abierto: Cajon, filas: Fila[]): void {
  abierto.filas = filas;
  ponerApuntes(lugarDe(abierto.clase, abierto.actividad.Id_Actividad), apuntesDe(filas));
}

/** Shows an activity's students. */
export function ponerCajon(abierto: Cajon): void {
  cajon = abierto;
  ponerFilas(abierto, abierto.filas);
  campo('buscar-en-cajon').value = '';
  aplicarFiltrosDrawer();
}

/** Nobody is being graded any more: what was written and not saved is lost. */
export function soltarCajon(): void {
  if (cajon) ponerApuntes(lugarDe(cajon.clase, cajon.actividad.Id_Actividad), {});
  cajon = undefined;
}

const enPantalla = ({ filas, visibles }: Cajon) => filas.filter(({ idAlumnado }) => visibles.has(idAlumnado));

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

export function calificarVisibles(valor: string): void {
  if (cajon) escribirNotas(enPantalla(cajon), (nota) => conValor(nota, valor));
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

/** Shows what another tab writes or saves of the open activity: nothing older is sent from here. */
export async function seguirOtraPestana(lugar: string, cambios: ApuntesDeNotas): Promise<void> {
  const abierto = cajon;
  if (!abierto || lugar !== lugarDe(abierto.clase, abierto.actividad.Id_Actividad)) return;
  abierto.filas = conApuntes(abierto.filas, cambios);
  renderEstudiantesEnDrawer();
  const haGuardado = Object.values(cambios).some((apunte) =>
    Object.values(apunte).some((valor) => valor === undefined),
  );
  if (!haGuardado) return;
  try {
    const guardadas = await pedirFilas(abierto.actividad.Id_Actividad);
    abierto.filas = conApuntes(guardadas, apuntesDe(abierto.filas));
    if (cajon === abierto) renderEstudiantesEnDrawer();
  } catch (error) {
    console.warn('[Calificaciones] Sin las notas que guardó otra pestaña:', error);
  }
}

export function mostrarTodos(): void {
  campo('buscar-en-cajon').value = '';
  porId('filtros-cajon').querySelector<HTMLElement>('[value="all"]')?.click();
}

export function prepararFiltros(): void {
  campo('buscar-en-cajon').addEventListener('input', aplicarFiltrosDrawer);
  escucharSegmentos('filtros-cajon', (filtro) => {
    drawerCurrentFilter = filtro as typeof drawerCurrentFilter;
    aplicarFiltrosDrawer();
  });
}
