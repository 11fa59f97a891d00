/*
 * Serves the grades, groups and shifts that staff pages offer as filters, each list on its own and
 * all three in one answer. The lists are read from the store on each request, so a change shows at
 * the next call. Only grades are filtered, down to the active ones.
 */
import type { Area } from '../../area';
import { datos } from '../../respuestas';
import { bajo } from '../../vistas/nombres';

export const filtros: Area = ({ ruta, tienda }) => {
  const grados = () => [...tienda.grados.values()].filter(({ Activo }) => Activo);
  const grupos = () => [...tienda.grupos.values()];
  const turnos = () => [...tienda.turnos.values()];

  ruta('GET', '/api/filtros/grados', 'personal', () => datos(grados()));
  // The same value goes out under each of the names given to bajo.
  ruta('GET', '/api/filtros/grupos', 'personal', () =>
    datos(
      grupos().map(({ Id_Grupo, Grupo }) => ({
        ...bajo(Id_Grupo, 'Id_Grupo', 'id_grupo'),
        ...bajo(Grupo, 'Grupo', 'grupo', 'Nombre_Grupo'),
      })),
    ),
  );
  ruta('GET', '/api/filtros/turnos', 'personal', () => datos(turnos()));
  ruta('GET', '/api/filtros/todos', 'personal', () =>
    datos({
      grados: grados().map(({ Id_Grado, NomGrado }) => ({ Id_Grado, Nombre_Grado: NomGrado })),
      grupos: grupos().map(({ Id_Grupo, Grupo }) => ({ Id_Grupo, Nombre_Grupo: Grupo })),
      turnos: turnos().map(({ Id_Turno, Turno }) => ({ Id_Turno, Nombre_Turno: Turno })),
    }),
  );
};
