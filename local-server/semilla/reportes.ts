import type { Anotacion } from '../modelo/seguimiento';
import { momento } from '../reloj';
import type { Tienda } from '../tienda/tienda';

type Escrito = Pick<Anotacion, 'Tipo' | 'Categoria' | 'Severidad' | 'firma' | 'Descripcion'>;

/** Reports of `docente` about students with a demo account, the latest first. */
const ESCRITOS: Record<string, Escrito[]> = {
  alumno: [
    {
      Tipo: 'Merito',
      Categoria: 'Participación destacada',
      Severidad: 'LEVE',
      firma: 'pendiente',
      Descripcion: 'Explicó a sus compañeros cómo resolver las ecuaciones de la práctica.',
    },
    {
      Tipo: 'Demerito',
      Categoria: 'Material',
      Severidad: 'MODERADA',
      firma: 'pendiente',
      Descripcion: 'Llegó sin calculadora al examen parcial.',
    },
    {
      Tipo: 'Demerito',
      Categoria: 'Uniforme',
      Severidad: 'LEVE',
      firma: 'firmado',
      Descripcion: 'Asistió sin el suéter escolar.',
    },
  ],
  'alumno.riesgo': [
    {
      Tipo: 'Demerito',
      Categoria: 'Conducta',
      Severidad: 'CRITICA',
      firma: 'pendiente',
      Descripcion: 'Salió del plantel sin permiso.',
    },
    {
      Tipo: 'Demerito',
      Categoria: 'Asistencia',
      Severidad: 'GRAVE',
      firma: 'firmado',
      Descripcion: 'Acumuló tres faltas seguidas a la clase.',
    },
  ],
};

const SEMANA = 7 * 24 * 3600_000;

export function sembrarReportes(tienda: Tienda) {
  const [Id_Profesor = ''] = tienda.profesores.keys();
  for (const { portal, persona, usuario } of tienda.cuentas) {
    if (portal !== 'alumno') continue;
    for (const [lugar, escrito] of (ESCRITOS[usuario] ?? []).entries())
      tienda.bitacora.push({
        Id_Bitacora: tienda.nuevoId(),
        Id_Alumnado: persona.Id_Alumnado,
        Id_Profesor,
        ...escrito,
        NotificarTutor: false,
        CanalizarOrientacion: false,
        Fecha: momento(new Date(tienda.siembra.getTime() - (lugar + 1) * SEMANA)),
      });
  }
}
