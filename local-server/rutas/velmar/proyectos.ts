import {
  listProjects,
  type NewLogEntry,
  type NewProject,
  newLogEntry,
  newProject,
  type StoredProject,
  withLogEntry,
  withoutProject,
} from '../../../src/velmar-app/engine/projects';
import type { Escuela } from '../../area';
import { datos, exito } from '../../respuestas';
import { enLugarDe, type Persona } from '../../tienda/velmar/persona';
import { exigir, textoDe } from '../leer';
import { leerPropio, rutasPropias } from './ruta';

const leerProyecto = ({ proyectos }: Persona, id: unknown) => leerPropio(proyectos, 'idProyecto', id, 'El proyecto');

export function proyectosVelmar(escuela: Escuela) {
  const { velmar, reloj } = escuela;
  const propia = rutasPropias(escuela);

  const listar = ({ proyectos, tareas, sesiones }: Persona) =>
    listProjects({ projects: proyectos, tasks: tareas, sessions: sesiones }, reloj.ahora());

  /** Answers with one project, and all that the list works out of it. */
  const vista = (persona: Persona, id: number) =>
    datos({ proyecto: listar(persona).proyectos.find(({ idProyecto }) => idProyecto === id) });

  function cambiar(persona: Persona, antes: StoredProject, proyecto: StoredProject) {
    persona.proyectos = enLugarDe(persona.proyectos, antes, proyecto);
    return vista(persona, proyecto.idProyecto);
  }

  propia('GET', '/proyectos', ({ persona }) => datos(listar(persona)));

  propia('POST', '/proyectos', ({ persona, cuerpo }) => {
    exigir(textoDe(cuerpo.nombre), 'Escribe el nombre del proyecto.');
    const ids = { idProyecto: velmar.nuevoId(), idUsuario: persona.perfil.idUsuario };
    persona.proyectos.unshift(newProject(cuerpo as unknown as NewProject, ids, reloj.ahora()));
    return vista(persona, ids.idProyecto);
  });

  propia('PUT', '/proyectos/:id', ({ persona, params, cuerpo }) => {
    const antes = leerProyecto(persona, params.id);
    const { idProyecto, idUsuario } = antes;
    const fechaActualizacion = reloj.ahora().toISOString();
    return cambiar(persona, antes, { ...antes, ...cuerpo, idProyecto, idUsuario, fechaActualizacion });
  });

  propia('POST', '/proyectos/:id/bitacora', ({ persona, params, cuerpo }) => {
    exigir(textoDe(cuerpo.titulo), 'Escribe qué avanzaste.');
    const antes = leerProyecto(persona, params.id);
    const entrada = cuerpo as unknown as NewLogEntry;
    const ahora = reloj.ahora();
    return cambiar(persona, antes, withLogEntry(antes, newLogEntry(entrada, ahora), entrada.etapa, ahora));
  });

  propia('DELETE', '/proyectos/:id', ({ persona, params }) => {
    const { idProyecto } = leerProyecto(persona, params.id);
    persona.proyectos = persona.proyectos.filter((proyecto) => proyecto.idProyecto !== idProyecto);
    persona.tareas = withoutProject(persona.tareas, [idProyecto]);
    return exito('Proyecto eliminado.');
  });
}
