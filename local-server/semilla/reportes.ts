import type { Reporte } from '../modelo/seguimiento';
import { momento } from '../reloj';
import type { Tienda } from '../tienda/tienda';

type Escrito = Pick<Reporte, 'Tipo_Incidencia' | 'Severidad' | 'Estado' | 'Descripcion'>;

/** What `docente` has reported about students with a demo account, the latest first. */
const ESCRITOS: Record<string, Escrito[]> = {
  alumno: [
    {
      Tipo_Incidencia: 'Participación destacada',
      Severidad: 'Baja',
      Estado: 'pendiente',
      Descripcion: 'Explicó a sus compañeros cómo resolver las ecuaciones de la práctica.',
    },
    {
      Tipo_Incidencia: 'Material',
      Severidad: 'Media',
      Estado: 'pendiente',
      Descripcion: 'Llegó sin calculadora al examen parcial.',
    },
    {
      Tipo_Incidencia: 'Uniforme',
      Severidad: 'Baja',
      Estado: 'firmado',
      Descripcion: 'Asistió sin el suéter escolar.',
    },
  ],
  'alumno.riesgo': [
    {
      Tipo_Incidencia: 'Conducta',
      Severidad: 'Crítica',
      Estado: 'pendiente',
      Descripcion: 'Salió del plantel sin permiso.',
    },
    {
      Tipo_Incidencia: 'Asistencia',
      Severidad: 'Alta',
      Estado: 'firmado',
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
      tienda.reportes.push({
        Id_Incidencia: tienda.nuevoId(),
        Id_Alumnado: persona.Id_Alumnado,
        Id_Profesor,
        ...escrito,
        Fecha_Registro: momento(new Date(tienda.siembra.getTime() - (lugar + 1) * SEMANA)),
      });
  }
}
