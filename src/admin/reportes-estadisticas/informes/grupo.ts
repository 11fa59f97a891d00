import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { pedirReporteDeGrupo } from '../../comun/datos/reportes';
import { avisar } from '../avisar';
import { leerClase, leerFechas } from '../consulta';
import { pedirInforme } from './informe';
import { COLUMNAS, mostrar } from './vista';

/** Reports a class's days at the gate. */
export async function generarReporteGrupo(): Promise<void> {
  const clase = leerClase();
  if (!Object.values(clase).every(Boolean))
    return avisar('Selecciona grado, grupo y turno en los filtros primero', 'warning');
  const fechas = leerFechas();
  const reporte = await pedirInforme('Generando reporte por grupo...', (corte) =>
    pedirReporteDeGrupo({ ...clase, ...fechas }, corte),
  );
  if (reporte === null) return avisar('No hay datos registrados para este grupo', 'warning');
  if (!reporte) return;
  const { grado, grupo, turno } = reporte.aula;
  mostrar(
    {
      tipo: 'grupo',
      titulo: `${grado} - ${grupo} (${turno})`,
      ...fechas,
      de: nombrarGrupoYTurno(reporte.aula),
      columnas: [
        { titulo: 'No. control', texto: ({ control }) => control || '--' },
        { papel: 'nombre', titulo: 'Nombre', texto: ({ nombre }) => nombre || '--' },
        COLUMNAS.fecha,
        COLUMNAS.entrada,
        COLUMNAS.estado,
      ],
      registros: reporte.registros,
    },
    { sobre: 'Reporte por aula y grupo', seccion: 'Lista de alumnos del grupo' },
  );
}
