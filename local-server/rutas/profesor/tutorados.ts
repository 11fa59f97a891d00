import type { Area } from '../../area';
import { type Clase, claveDeClase } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import { clasesActivas, dejarGrupo, tomarGrupo, tutoriaDe } from '../../tienda/personas/tutorias';
import { vistaGruposActivos, vistaMetricas, vistaMisGrupos } from '../../vistas/profesor/tutorias';
import { textoDe } from '../leer';

/** Teachers look after a class as its tutors. */
export const tutorados: Area = ({ ruta, tienda }) => {
  function leerClase({ idGrado, idGrupo, idTurno }: Record<string, unknown>): Clase {
    const pedida = claveDeClase({
      Id_Grado: textoDe(idGrado),
      Id_Grupo: textoDe(idGrupo),
      Id_Turno: textoDe(idTurno),
    });
    const clase = clasesActivas(tienda).find((una) => claveDeClase(una) === pedida);
    if (!clase) throw new Rechazo('NO_ENCONTRADO', 'El grupo no existe en el ciclo escolar activo.');
    return clase;
  }

  ruta('GET', '/api/tutorados/mis-grupos', 'profesor', ({ quien }) => datos(vistaMisGrupos(tienda, quien.persona)));
  ruta('GET', '/api/tutorados/grupos-activos-sistema', 'profesor', ({ quien }) =>
    datos(vistaGruposActivos(tienda, quien.persona)),
  );
  ruta('GET', '/api/tutorados/metricas', 'profesor', ({ quien, consulta }) => {
    const clase = leerClase(consulta);
    if (tutoriaDe(tienda, clase)?.Id_Profesor !== quien.persona.Id_Profesor)
      throw new Rechazo('SIN_PERMISO', 'Este grupo ya no está en tus tutorías.');
    return datos(vistaMetricas(tienda, clase));
  });

  ruta('POST', '/api/tutorados/seleccionar-grupo', 'profesor', ({ quien, cuerpo }) => {
    tomarGrupo(tienda, quien.persona, leerClase(cuerpo), cuerpo.forzarReasignacion === true);
    return exito('El grupo ya está en tus tutorías.');
  });
  ruta('POST', '/api/tutorados/desvincular-grupo', 'profesor', ({ quien, cuerpo }) => {
    dejarGrupo(tienda, quien.persona, textoDe(cuerpo.idAsignacion));
    return exito('El grupo ya no está en tus tutorías.');
  });
};
