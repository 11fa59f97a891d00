import type { Area } from '../../area';
import type { Cuenta } from '../../modelo/tipos';
import { datos } from '../../respuestas';
import { vistaHorario } from '../../vistas/lecciones';
import { vistaPerfil } from '../../vistas/perfil';
import { clasesDeHoy, vistaEstadisticas, vistaGrupo, vistaMetas, vistaPaquete } from '../../vistas/profesor/jornada';
import { horariosAnteriores } from '../../vistas/profesor/reporte';
import { textoDe } from '../leer';

/** The teacher's day and week: the home's figures, the timetable, and all of it for working without a network. */
export const docente: Area = ({ ruta, tienda }) => {
  type Docente = Extract<Cuenta, { portal: 'profesor' }>;
  const responder = (vista: (quien: Docente) => unknown) => (peticion: { quien: Docente }) =>
    datos(vista(peticion.quien));

  ruta(
    'GET',
    '/api/profesor-dashboard/clases-hoy',
    'profesor',
    responder(({ persona }) => clasesDeHoy(tienda, persona)),
  );
  ruta(
    'GET',
    '/api/profesor-dashboard/targets',
    'profesor',
    responder(({ persona }) => vistaMetas(tienda, persona)),
  );
  ruta(
    'GET',
    '/api/profesor-dashboard/estadisticas',
    'profesor',
    responder(({ persona }) => vistaEstadisticas(tienda, persona)),
  );
  ruta('GET', '/api/profesor-asistencia/horario-semanal', 'profesor', ({ quien: { persona }, consulta }) => {
    const semana = tienda.horariosDe(persona.Id_Profesor);
    const anteriores = consulta.anteriores ? horariosAnteriores(tienda, persona) : [];
    return datos([...semana, ...anteriores].map((horario) => vistaHorario(tienda, horario)));
  });
  ruta(
    'GET',
    '/api/profesor-asistencia/offline-sync-package',
    'profesor',
    responder((quien) => ({ profesor: vistaPerfil(tienda, quien), ...vistaPaquete(tienda, quien.persona) })),
  );
  ruta('GET', '/api/profesor-asistencia/alumnos-grupo/:id', 'profesor', ({ quien, params, consulta }) =>
    datos(vistaGrupo(tienda, quien.persona, textoDe(params.id), textoDe(consulta.idGrado))),
  );
};
