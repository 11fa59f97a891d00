import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { pedirReporteGeneral } from '../../comun/datos/reportes';
import { avisar } from '../avisar';
import { leerFechas } from '../consulta';
import { pedirInforme } from './informe';
import { COLUMNAS, mostrar } from './vista';

const POR_PAGINA = 10;

/** Reports everybody's days at the gate, whatever class is filtered by. */
export async function generarReporteGeneral(): Promise<void> {
  const fechas = leerFechas();
  if (!fechas.fechaInicio || !fechas.fechaFin) return avisar('Selecciona fechas de inicio y fin', 'warning');
  const registros = await pedirInforme('Generando reporte general detallado...', (corte) =>
    pedirReporteGeneral(fechas, corte),
  );
  if (!registros) return;
  mostrar(
    {
      tipo: 'general',
      titulo: 'Detalle general de asistencia al plantel',
      ...fechas,
      columnas: [
        COLUMNAS.fecha,
        { papel: 'nombre', titulo: 'Alumno', texto: ({ nombre }) => nombre || 'N/A' },
        { titulo: 'Grupo', texto: nombrarGrupoYTurno },
        { ...COLUMNAS.entrada, titulo: 'Hora de entrada' },
        COLUMNAS.estado,
      ],
      registros,
    },
    {
      sobre: 'Reporte institucional consolidado',
      seccion: 'Registros de asistencia',
      porPagina: POR_PAGINA,
      conHoja: true,
    },
  );
}
