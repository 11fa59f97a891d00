import { html, type TemplateResult } from 'lit-html';
import { escribirGrado } from '../../../runtime/formato/grado';
import { porPartes } from '../../../runtime/listas/por-partes';
import type { Asignacion } from '../../comun/datos/asignaciones';
import { circuloDe } from '../../comun/iniciales';
import { abrirModalNuevaAsignacion } from '../editor/editor';
import { insigniaDeBaja, insigniaDeSalvedad, vigentesDe } from '../vigencia';
import { acciones } from './acciones';
import { agrupar, type Conjunto, cuantosGrupos, distintos, porMateria, porProfesor, siDistingue } from './agrupar';

const nombreDeProfesor = ({ profesor }: Asignacion) => profesor || 'Sin profesor';
const nombreDeMateria = (una: Asignacion) => una.materia || porMateria(una);
const insigniaDeGrado = ({ grado, idGrado }: Asignacion) =>
  grado || idGrado ? html`<span class="tesmor-badge">${grado || escribirGrado(idGrado, '° Semestre')}</span>` : '';

const TEXTOS = {
  ver: 'Ver detalle de asignación',
  horario: 'Programar horario de clase para este grupo',
  eliminar: 'Eliminar asignación',
};

const grupo = (una: Asignacion, grado: string, turno: string) => html`
  <li>
    <span><strong>${una.grupo || 'N/A'}</strong> ${grado} ${turno} ${insigniaDeSalvedad(una)}</span>
    ${acciones(una, TEXTOS, {
      asignacion: una.id,
      materia: porMateria(una),
      grupo: una.idGrupo,
      profesor: porProfesor(una),
    })}
  </li>`;

/** Lists the groups that a teacher has in a subject. */
const bloque = (titulo: TemplateResult, filas: readonly Asignacion[], turnoDe: (una: Asignacion) => string) => html`
  <section>
    <h3>${titulo}<small>${filas.length} grupo(s)</small></h3>
    <ul>${filas.map((una) => grupo(una, siDistingue('grado', una, filas), turnoDe(una)))}</ul>
  </section>`;

const tarjeta = (cabeza: TemplateResult, bloques: TemplateResult[]) => html`
  <article class="carga"><header>${cabeza}</header><div>${bloques}</div></article>`;

const agregar = (texto: string, ayuda: string, aQuien: string, alPulsar: () => unknown) => html`
  <button type="button" class="tesmor-btn" title=${ayuda} aria-label="${texto} a ${aQuien}" @click=${alPulsar}>${texto}</button>`;

function deProfesor({ clave, primera, filas }: Conjunto) {
  const suyas = agrupar(filas, porMateria);
  const vigentes = vigentesDe(filas);
  const nombre = nombreDeProfesor(primera);
  return tarjeta(
    html`
      ${circuloDe(nombre)}
      <div><h2>${nombre}</h2>${insigniaDeBaja(primera)}<p>${distintos(vigentes, 'idMateria').length} materia(s) • ${cuantosGrupos(vigentes)} grupo(s) asignado(s)</p></div>
      ${agregar('+ Materia', 'Asignar otra materia a este profesor', nombre, () => abrirModalNuevaAsignacion(clave))}`,
    suyas.map((suya) =>
      bloque(
        html`${nombreDeMateria(suya.primera)}${insigniaDeGrado(suya.primera)}<small>${suya.primera.clave}</small>`,
        suya.filas,
        ({ turno }) => turno,
      ),
    ),
  );
}

function deMateria({ clave, primera, filas }: Conjunto) {
  const suyos = agrupar(filas, porProfesor);
  const vigentes = vigentesDe(filas);
  const nombre = nombreDeMateria(primera);
  return tarjeta(
    html`
      <div>
        <p><span class="tesmor-badge is-info">${primera.clave || 'CLV'}</span> ${insigniaDeGrado(primera)}</p>
        <h2>${nombre}</h2>
        <p>${cuantosGrupos(vigentes)} grupo(s) cubierto(s) por ${distintos(vigentes, 'idProfesor').length} docente(s)</p>
      </div>
      ${agregar('+ Docente', 'Asignar profesor a esta materia', nombre, () => abrirModalNuevaAsignacion('', clave))}`,
    suyos.map((suyo) =>
      bloque(html`${nombreDeProfesor(suyo.primera)}${insigniaDeBaja(suyo.primera)}`, suyo.filas, (una) =>
        siDistingue('turno', una, suyo.filas),
      ),
    ),
  );
}

const claveDe = ({ clave }: Conjunto) => clave;

/** Cards that are drawn at once: more than a screen holds. A subject may have all of the school's groups. */
const CABEN = { profesores: 4, materias: 1 };

// Each view has a template of its own: it begins with its first cards, however many of the other one were drawn.
export const tarjetasPorProfesor = (filas: readonly Asignacion[]) =>
  html`${porPartes(agrupar(filas, porProfesor), claveDe, deProfesor, CABEN.profesores)}`;
export const tarjetasPorMateria = (filas: readonly Asignacion[]) =>
  html`${porPartes(agrupar(filas, porMateria), claveDe, deMateria, CABEN.materias)}`;
