import type { Anotacion } from '../modelo/seguimiento';
import { momento } from '../reloj';
import type { Conducta } from '../tienda/asistencia/conducta';
import type { Tienda } from '../tienda/tienda';

type Escrito = Pick<Anotacion, 'Tipo' | 'Categoria' | 'Severidad' | 'Descripcion'>;

/** Notes of teachers about students, by how these behave. */
const ESCRITOS: Partial<Record<Conducta, Escrito>> = {
  ausente: {
    Tipo: 'Observacion',
    Categoria: 'Asistencia',
    Severidad: 'MODERADA',
    Descripcion: 'Acumula inasistencias y no ha entregado sus actividades.',
  },
  evasivo: {
    Tipo: 'Demerito',
    Categoria: 'Conducta',
    Severidad: 'GRAVE',
    Descripcion: 'Permaneció fuera del aula durante la clase.',
  },
  irregular: {
    Tipo: 'Merito',
    Categoria: 'Participación',
    Severidad: 'LEVE',
    Descripcion: 'Apoyó a sus compañeros en el trabajo por equipos.',
  },
};

const SEMANA = 7 * 24 * 3600_000;

const UN_ANIO = 40;

/** Fills the behaviour log of the class that `docente` teaches, or of other students. */
export function sembrarBitacora(tienda: Tienda, conductas = tienda.conductas) {
  const [Id_Profesor = ''] = tienda.profesores.keys();
  for (const [Id_Alumnado, conducta] of conductas) {
    const escrito = ESCRITOS[conducta];
    if (!escrito) continue;
    const semanas = (tienda.bitacora.length % UN_ANIO) + 1;
    tienda.bitacora.push({
      Id_Bitacora: tienda.nuevoId(),
      Id_Alumnado,
      Id_Profesor,
      ...escrito,
      NotificarTutor: false,
      CanalizarOrientacion: false,
      Fecha: momento(new Date(tienda.siembra.getTime() - semanas * SEMANA)),
    });
  }
}
