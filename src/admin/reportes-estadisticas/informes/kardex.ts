import { alEnviar } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId } from '../../../runtime/elementos';
import { prepararBuscadorDeAlumnos, SIN_ELEGIR } from '../../comun/buscador-alumno';
import type { Alumno } from '../../comun/datos/alumnos';
import { buscarParaKardex, pedirKardex } from '../../comun/datos/reportes';
import { avisar } from '../avisar';
import { leerFechas } from '../consulta';
import { pedirInforme } from './informe';
import { COLUMNAS, mostrar } from './vista';

/** Reports one student's days at the gate. */
async function generarReporteAlumno(alumno: Alumno): Promise<void> {
  const fechas = leerFechas();
  const registros = await pedirInforme('Buscando kardex de asistencia del alumno...', (corte) =>
    pedirKardex(alumno, fechas, corte),
  );
  if (!registros) return;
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
  const caja = campoPorId('busqueda-alumno-input');
  let elegido: Alumno | undefined;
  const buscador = prepararBuscadorDeAlumnos({
    caja: caja.id,
    hallados: 'busqueda-alumno-hallados',
    detalle: ({ control }) => control,
    buscar: (escrito) => buscarParaKardex(escrito, leerFechas()),
    siNoHayNadie: 'No se encontró información del alumno',
    alElegir(alumno) {
      elegido = alumno;
      caja.value = `${alumno.nombre} (${alumno.control})`;
    },
    seguir: () => botonPorId('busqueda-alumno-buscar').focus(),
    alOlvidar() {
      elegido = undefined;
    },
  });
  alEnviar('busqueda-alumno', () => {
    if (!caja.value.trim()) return;
    if (!elegido) {
      avisar(SIN_ELEGIR, 'warning');
      return caja.focus();
    }
    panel.cerrar();
    void generarReporteAlumno(elegido);
    elegido = undefined;
    buscador.vaciar();
  });
  return panel.abrir;
}
