import { conMotivo } from '../../runtime/controles';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campoPorId, escribir } from '../../runtime/elementos';
import { prepararBuscadorDeAlumnos, SIN_ELEGIR } from '../comun/buscador-alumno';
import { type Alumno, pedirAlumno } from '../comun/datos/alumnos';
import { registrarJustificacion } from '../comun/datos/justificaciones';

/** Says whose number stands in the field. Without a name it is only being looked for. */
function ponerAlumno(nombre = ''): void {
  const control = campoPorId('alta-control');
  escribir('alta-alumno', nombre && `✓ ${nombre}`);
  control.setCustomValidity(nombre || !control.value ? '' : SIN_ELEGIR);
}

function prepararControl() {
  const control = campoPorId('alta-control');
  prepararBuscadorDeAlumnos({
    caja: 'alta-control',
    hallados: 'alta-hallados',
    detalle: (alumno) => alumno.control,
    siNoHayNadie: 'Alumno no encontrado',
    alElegir(alumno) {
      control.value = alumno.control;
      ponerAlumno(alumno.nombre);
    },
    seguir: () => campoPorId('alta-inicio').focus(),
    alOlvidar: ponerAlumno,
  });
}

function compararFechas() {
  const [inicio, fin] = [campoPorId('alta-inicio').value, campoPorId('alta-fin').value];
  const alReves = inicio && fin && fin < inicio;
  campoPorId('alta-fin').setCustomValidity(alReves ? 'La fecha de fin no puede ser anterior a la fecha de inicio' : '');
}

/** Prepares the panel where the staff justify an absence in a student's name. */
export function prepararAlta(alGuardar: () => unknown) {
  prepararControl();
  for (const id of ['alta-inicio', 'alta-fin']) campoPorId(id).addEventListener('input', compararFechas);
  const ficha = prepararFicha<Alumno>('alta', {
    titulo: () => 'Nueva justificación',
    alAbrir(alumno) {
      compararFechas();
      ponerAlumno(alumno?.nombre);
    },
    async guardar(datos, _, { documento }) {
      try {
        await registrarJustificacion(datos, documento);
      } catch (error) {
        throw conMotivo('Error al guardar', error);
      }
      return 'Justificación registrada';
    },
    alGuardar,
  });
  return {
    abrir: () => ficha.abrir(),
    /** Opens it for the student with this internal id. */
    abrirPara: (id: string) => ficha.abrir(() => pedirAlumno(id)),
  };
}
