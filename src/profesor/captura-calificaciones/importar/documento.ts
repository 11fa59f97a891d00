// Grades from a teacher's own document: the service reads it, the teacher sees which students were recognised, and applies
// the grades to the table as if they were typed.
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { fallo } from '../../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import { campoPorId, mostrar, porId } from '../../../runtime/elementos';
import { olvidarArchivo, revisarArchivo } from '../../../runtime/formulario/archivo';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import { ACREDITA, escribirCalificacion } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import { extraerDocumento, type RegistroExtraido } from '../../comun/datos/calificaciones/documento';
import { alDia, type ClaseCargada, claseCargada } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { decirQuienesBajan, enLaTabla } from '../rapida/quienes-bajan';
import { type Apunte, apuntar } from '../sin-guardar/borrador';
import { buscarCoincidencias, type Coincidencia } from './coincidencias';
import { abrirLibro, type Libro } from './hojas';

const documento = () => campoPorId('documento-calificaciones');

/** Stops the reading of a document when another one is chosen or the dialog closes: its answer would come too late. */
let lectura = new AbortController();

/** The recognised grades, which the main button writes into the table. */
let porAplicar: { clase: ClaseCargada; apuntes: [AlumnoCalificado, Apunte][] } | undefined;

function ponerResultado(contenido: TemplateResult | typeof nothing): void {
  render(contenido, porId('resultado-importacion'));
  mostrar(porAplicar !== undefined, 'btn-aplicar-importacion');
}

function empezarDeNuevo(): AbortSignal {
  lectura.abort();
  lectura = new AbortController();
  porAplicar = undefined;
  ponerResultado(nothing);
  return lectura.signal;
}

const ponerHojas = (hojas: TemplateResult | typeof nothing) => render(hojas, porId('hojas-documento'));

/** Empties the dialog for the next document. */
export function vaciarDialogo(): void {
  olvidarArchivo(documento());
  ponerHojas(nothing);
  empezarDeNuevo();
}

const LEYENDO = html`
  <p class="flex items-center gap-3" role="status"><span class="contents *:animate-spin">${icono('sync')}</span>Leyendo las calificaciones del documento...</p>`;

const NADIE = html`
  <p class="tesmor-notice" role="status">${icono('info')}<span class="grow">No se encontraron coincidencias de alumnos con los números de control o nombres en el documento.</span></p>`;

const renglon = ({ alumno, registro: { calificacion } }: Coincidencia) => html`
  <li class="flex items-center justify-between gap-4 py-2">
    <span class="min-w-0 wrap-anywhere"><b>${alumno.nombre}</b><span class="block text-xs text-ink-2">${alumno.control}</span></span>
    ${
      calificacion === undefined
        ? insignia('Sin calificación')
        : insignia(`${escribirCalificacion(calificacion)} / 10`, calificacion >= ACREDITA ? 'ok' : 'bad')
    }
  </li>`;

/** Names who has to be graded by hand. */
function sinReconocer({ alumnos }: ClaseCargada, coincidencias: Coincidencia[]): TemplateResult | typeof nothing {
  const faltan = alumnos.filter((uno) => !coincidencias.some(({ alumno }) => alumno === uno));
  return faltan.length
    ? html`<p class="mt-4 text-sm text-ink-2">Sin reconocer: ${faltan.map(({ nombre }) => nombre).join(', ')}.</p>`
    : nothing;
}

function mostrarCoincidencias(clase: ClaseCargada, coincidencias: Coincidencia[], columna: string): void {
  const apuntes = coincidencias.flatMap(({ alumno, registro }): [AlumnoCalificado, Apunte][] => {
    const { calificacion, observaciones } = registro;
    if (calificacion === undefined) return [];
    return [[alumno, { calificacion: escribirCalificacion(calificacion), ...(observaciones && { observaciones }) }]];
  });
  porAplicar = apuntes.length ? { clase, apuntes } : undefined;
  ponerResultado(
    coincidencias.length
      ? html`
          <p class="text-sm font-bold" role="status">${coincidencias.length} de ${clase.alumnos.length} alumnos reconocidos</p>
          ${columna && html`<p class="text-sm text-ink-2">Calificaciones de la columna “${columna}”</p>`}
          <ul class="divide-y divide-line">${coincidencias.map(renglon)}</ul>
          ${sinReconocer(clase, coincidencias)}`
      : NADIE,
  );
}

/** Asks which sheet has these grades. Another one can be chosen after its result. */
function ofrecerHojas(clase: ClaseCargada, libro: Libro, elegida?: string): void {
  const elegir = (hoja: string) => {
    ofrecerHojas(clase, libro, hoja);
    void leer(clase, libro.soloCon(hoja));
  };
  ponerHojas(html`
    <p id="cual-hoja" class="mb-2 text-sm">El documento tiene varias hojas. Elige la de ${clase.grado} ${clase.grupo}, ${clase.periodo}:</p>
    <div class="tesmor-chips" role="group" aria-labelledby="cual-hoja">${libro.hojas.map(
      (hoja) =>
        html`<button type="button" class="tesmor-chip" aria-pressed=${hoja === elegida} @click=${() => elegir(hoja)}>${hoja}</button>`,
    )}</div>`);
}

/** Has the service read a document, and shows which students have a grade in it. */
async function leer(clase: ClaseCargada, archivo: File): Promise<void> {
  const signal = empezarDeNuevo();
  ponerResultado(LEYENDO);
  try {
    const libro = await abrirLibro(archivo);
    if (signal.aborted) return;
    if (libro) {
      ponerResultado(nothing);
      ofrecerHojas(clase, libro);
      return;
    }
    const esDeAlumno = (registro: RegistroExtraido) => buscarCoincidencias(clase.alumnos, [registro]).length > 0;
    const { idPeriodo } = clase;
    const { registros, columna } = await extraerDocumento(archivo, { idPeriodo, corte: signal, esDeAlumno });
    if (!signal.aborted) mostrarCoincidencias(clase, buscarCoincidencias(clase.alumnos, registros), columna);
  } catch (error) {
    if (signal.aborted) return;
    console.warn('[Calificaciones] Documento sin leer:', error);
    const motivo = mensajeDe(error, 'Error al procesar documento');
    mostrarNotificacion(motivo, 'error');
    ponerResultado(fallo(motivo, () => leer(clase, archivo)));
  }
}

/** Reads the chosen document for the class that the page shows. */
export async function procesarDocumento(): Promise<void> {
  ponerHojas(nothing);
  const signal = empezarDeNuevo();
  const archivo = await revisarArchivo(documento());
  const clase = claseCargada();
  if (archivo && clase && !signal.aborted) await leer(clase, archivo);
}

/** Writes the recognised grades into the table. The other students keep theirs. */
export function aplicarCalificaciones(): void {
  if (!porAplicar) return;
  const { clase, apuntes } = porAplicar;
  const antes = enLaTabla(clase, apuntes);
  apuntar(
    clase,
    apuntes.map(([alumno, apunte]) => [alDia(clase, alumno), apunte]),
  );
  dibujar();
  mostrarNotificacion(`Se aplicaron ${apuntes.length} calificaciones exitosamente`, 'success');
  decirQuienesBajan(clase, antes);
}
