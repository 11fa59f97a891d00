import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { escribir } from '../../../runtime/elementos';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { type Expediente, esHuerfano, reasignarHuerfano } from '../../comun/datos/alumnos';
import { confirmarTurno } from '../otro-turno';

type SinClase = Pick<Expediente, 'control' | 'nombre' | 'estado'>;

/** Prepares the form that gives a student who is off the lists a class, and makes him active again. */
export function prepararReasignacion(alReasignar: () => unknown) {
  const ficha = prepararFicha<SinClase>('modal-reasignar-huerfano', {
    titulo: (alumno) => `Reasignar alumno ${!alumno || esHuerfano(alumno) ? 'huérfano' : alumno.estado.toLowerCase()}`,
    alAbrir(alumno) {
      escribir('reasignar-alumno-nombre', alumno?.nombre || 'el alumno');
      escribir('reasignar-alumno-control', `No. de control: ${alumno?.control}`);
      void ofrecerCatalogos();
    },
    mientras: 'Reasignando...',
    async guardar(clase, alumno) {
      const turno = await confirmarTurno(clase);
      if (turno === undefined) return false;
      if (alumno) await reasignarHuerfano(alumno, { ...clase, turno });
      return 'Alumno reasignado';
    },
    alGuardar: alReasignar,
  });
  return ({ control, nombre, estado }: SinClase) => ficha.abrir({ control, nombre, estado });
}
