import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { escribir } from '../../../runtime/elementos';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { type Expediente, reasignarHuerfano } from '../../comun/datos/alumnos';

type Huerfano = Pick<Expediente, 'control' | 'nombre'>;

/** Prepares the form that gives a student without a class a new one, and makes him active again. */
export function prepararReasignacion(alReasignar: () => unknown) {
  const ficha = prepararFicha<Huerfano>('modal-reasignar-huerfano', {
    titulo: () => 'Reasignar alumno huérfano',
    alAbrir(alumno) {
      escribir('reasignar-alumno-nombre', alumno?.nombre || 'el alumno');
      escribir('reasignar-alumno-control', `No. de control: ${alumno?.control}`);
      void ofrecerCatalogos();
    },
    mientras: 'Reasignando...',
    async guardar(clase, alumno) {
      if (alumno) await reasignarHuerfano(alumno, clase);
      return 'Alumno reasignado';
    },
    alGuardar: alReasignar,
  });
  return ({ control, nombre }: Huerfano) => ficha.abrir({ control, nombre });
}
