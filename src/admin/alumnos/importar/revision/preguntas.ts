// Asks which class of the school each of those is that only the list knows.
import { html, nothing, render } from 'lit-html';
import { agrupar } from '../../../../runtime/agrupar';
import { alLado } from '../../../../runtime/avisos/fallo';
import { porId } from '../../../../runtime/elementos';
import { enumerar, pluralizar } from '../../../../runtime/formato/texto';
import { distinguir } from '../../../../runtime/formulario/opciones';
import type { Clase, Fila } from '../../../comun/datos/importacion';
import { loSeguro, PARTES } from '../clases/clase-escrita';
import { loQueDice, type Pista } from '../clases/pistas';
import { NOMBRES } from './clase-dada';
import { claseDeTodos, enRevision, pistasDeOtraClase, pistasLibres } from './en-revision';
import { esIncierta, sigueEnSuClase } from './revision';

/** Keeps what is chosen for a class of the list. An empty choice takes back the one before. */
function responder(nombre: string, parte: keyof Clase, codigo: string): void {
  const { respuestas } = enRevision();
  // Earlier answers for that name are copied first, so a group chosen after a grade leaves the
  // grade in place. The key has to be the name exactly as `juzgarClases` joins it, since the
  // answers are looked up there again.
  respuestas.set(nombre, { ...respuestas.get(nombre), [parte]: codigo });
}

/** Lets a choice for the whole list win over those that were made for single classes. */
export function olvidarRespuestas(parte: keyof Clase): void {
  // The part is deleted, not blanked: answers are spread over what is chosen for all, so an empty
  // string left here would still cover the new choice.
  for (const respuesta of enRevision().respuestas.values()) delete respuesta[parte];
}

function pregunta([nombre, filas]: [string, [Fila, ...Fila[]]], alResponder: () => unknown) {
  const { plantel, respuestas } = enRevision();
  // Merged in the same order as in `juzgarClases`: with `idTurno` chosen for all and `Id_Grupo`
  // answered here both count, and where the two name the same part the answer for this name wins.
  // The first row stands for its whole group.
  const clase = loSeguro(filas[0].claseEscrita.posibles, { ...claseDeTodos(), ...respuestas.get(nombre) });
  // A part that is still open selects the blank option and is marked invalid; `nothing` drops the
  // attribute once it is settled. The answer is stored before `alResponder` runs, so that the
  // callback already finds it.
  const caja = (parte: keyof Clase) => html`<select class="tesmor-input" aria-label="${NOMBRES[parte]} de «${nombre}»"
      aria-invalid=${clase[parte] ? nothing : 'true'}
      @change=${({ target }: { target: HTMLSelectElement }) => {
        responder(nombre, parte, target.value);
        alResponder();
      }}><option value="" .selected=${!clase[parte]}>${NOMBRES[parte]}...</option>${distinguir(plantel[parte]).map(
        ({ id, nombre: opcion }) => html`<option value=${id} .selected=${id === clase[parte]}>${opcion}</option>`,
      )}</select>`;
  return html`<div class="import-pregunta"><span><strong>«${nombre}»</strong> · ${pluralizar(filas.length, 'alumno', 'alumnos')}</span>${PARTES.map(caja)}</div>`;
}

function ofrecerPista(pista: Pista, alResponder: () => unknown) {
  const { usadas } = enRevision();
  const alternar = () => {
    // `delete` tells whether the clue was there, so one call both unmarks it and decides whether
    // it has to be added.
    if (!usadas.delete(pista)) usadas.add(pista);
    alResponder();
  };
  return html`<button type="button" class="tesmor-chip" aria-pressed=${usadas.has(pista)} @click=${alternar}>${pista.titulo}${pista.lugar === 'columna' ? `: ${enumerar(loQueDice(pista), 4)}` : ''}</button>`;
}

/** Leads to where the school's classes are made. Whoever comes back finds them here. */
function faltaAlguno() {
  const { href, aparte } = alLado({ texto: '', href: '/admin/gestion-academica.html' });
  return html`<p>¿Falta alguno en tu plantel? <a class="tesmor-link" href=${href} target=${aparte ? '_blank' : nothing}>Créalo en Gestión académica</a> y vuelve: lo encontrarás aquí.</p>`;
}

type Escrita = Parameters<typeof pregunta>[0];

/** Names the classes that a new school has yet to make. */
function porCrear(escritas: readonly Escrita[]) {
  const nombres = escritas.map(([nombre]) => `«${nombre}»`);
  return html`<p><strong>La lista trae ${enumerar(nombres, 30)}.</strong> Crea primero los grados, grupos y turnos de tu plantel. Cuando vuelvas, cada alumno estará en el suyo.</p>`;
}

const preguntar = (escritas: readonly Escrita[], alResponder: () => unknown) =>
  html`<p><strong>¿Qué grupos son estos?</strong> La lista los llama así. Elige cuál es cada uno en tu plantel. Lo que comparten todos, como el turno, elígelo una sola vez en "Asignar a grupo".</p>
    ${escritas.map((una) => pregunta(una, alResponder))}${faltaAlguno()}`;

const ofrecerPistas = (pistas: readonly Pista[], alResponder: () => unknown) =>
  html`<p><strong>¿Dónde más dice la lista el grupo?</strong> Cuenta lo que esté marcado:</p>
    <div class="tesmor-chips">${pistas.map((una) => ofrecerPista(una, alResponder))}</div>`;

function mostrar(partes: readonly unknown[]): void {
  // With nothing to show, an empty string is still rendered: that clears the notice which an
  // earlier call left in the same container.
  const aviso = partes.length ? html`<div class="tesmor-notice is-warn import-preguntas">${partes}</div>` : '';
  render(aviso, porId('import-preguntas'));
}

export const quitarPreguntas = (): void => mostrar([]);

/** Asks about the classes of these students that are not certain. What is chosen below for all is chosen here, too. */
export function mostrarPreguntas(filas: readonly Fila[], alResponder: () => unknown): void {
  const { plantel, usadas } = enRevision();
  // Goes by `claseEscrita` and `clase` as `juzgarClases` last set them, so the classes have to be
  // judged before the questions are drawn.
  const inciertas = filas.filter(esIncierta);
  const dudosas = agrupar(
    inciertas.filter((fila) => !sigueEnSuClase(fila)),
    ({ claseEscrita }) => claseEscrita.nombre,
  );
  // Rows without a name get no question, as there is nothing to call them by. They still count in
  // `dudosas`, and so bring up the free clues below.
  const escritas = dudosas.filter(([nombre]) => nombre);
  // One empty catalogue is enough: with grades and groups but no shifts no class could be
  // completed, so neither boxes nor clues are offered yet.
  const estaPorCrear = PARTES.some((parte) => !plantel[parte].length);
  // Clues in use stay listed so that they can be unmarked; `pistasLibres` leaves them out, so they
  // don't appear twice. Where nobody is in doubt, only those are added that name another class for
  // somebody who stays in his.
  const pistas = estaPorCrear ? [] : [...usadas, ...(dudosas.length ? pistasLibres() : pistasDeOtraClase(inciertas))];
  mostrar([
    ...(escritas.length ? [estaPorCrear ? porCrear(escritas) : preguntar(escritas, alResponder)] : []),
    ...(pistas.length ? [ofrecerPistas(pistas, alResponder)] : []),
  ]);
}
