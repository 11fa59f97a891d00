import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';

const leerClase = (cruda: Registro) => ({
  inicio: texto(cruda, 'Hora_Inicio'),
  fin: texto(cruda, 'Hora_Fin'),
  materia: texto(cruda, 'Nombre_Materia'),
  /** "DENTRO DE RANGO" while the class is on. */
  rango: texto(cruda, 'Rango_Horario'),
});

function leerDia(datos: Registro) {
  const general = registroDe(datos.infoGeneral);
  return {
    dia: texto(general, 'DiaSemana'),
    hora: texto(general, 'HoraActual'),
    clases: listaDe(datos.horariosHoy, leerClase),
  };
}

export type DiaDeClases = ReturnType<typeof leerDia>;

export const pedirClasesDeHoy = (idAlumno: string) =>
  pedir(`/api/horarios-clases/diagnostico/${encodeURIComponent(idAlumno)}`, {
    leer: ({ data }) => unoDe(data, leerDia),
  });
