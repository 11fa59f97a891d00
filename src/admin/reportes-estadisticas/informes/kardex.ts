import { alEnviar } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { campo } from '../../../runtime/elementos';
import { pedirKardex } from '../../comun/datos/reportes';
import { avisar } from '../avisar';
import { leerFechas } from '../consulta';
import { pedirInforme } from './informe';
import { COLUMNAS, mostrar } from './vista';

/** One student's days at the gate. */
async function generarReporteAlumno(busqueda: string): Promise<void> {
  const fechas = leerFechas();
  const kardex = await pedirInforme('Buscando kardex de asistencia del alumno...', (corte) =>
    pedirKardex(busqueda, fechas, corte),
  );
  if (kardex === null) return avisar('No se encontró información del alumno', 'warning');
  if (!kardex) return;
  const { alumno, registros } = kardex;
  mostrar(
    {
      tipo: 'alumno',
      titulo: alumno.nombre,
      dato: `No. control: ${alumno.control}`,
      ...fechas,
      de: alumno.nombre,
      columnas: [
        { ...COLUMNAS.fecha, papel: 'nombre' },
        { titulo: 'Día', texto: ({ dia }) => dia || '--' },
        COLUMNAS.entrada,
        { titulo: 'Salida', texto: ({ salida }) => salida || '--' },
        COLUMNAS.estado,
      ],
      registros,
    },
    { sobre: 'Kardex individual de asistencia', seccion: 'Historial de asistencias' },
  );
}

/** Gives what opens the search. */
export function prepararBusqueda(): () => void {
  const panel = prepararPanel('busqueda-alumno-modal');
  alEnviar('busqueda-alumno', () => {
    const escrito = campo('busqueda-alumno-input');
    const busqueda = escrito.value.trim();
    if (!busqueda) return;
    panel.cerrar();
    escrito.value = '';
    void generarReporteAlumno(busqueda);
  });
  return panel.abrir;
}
