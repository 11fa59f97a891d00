// Asks where a student goes who leaves the room.
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import type { Alumno } from '../../comun/datos/alumnos';
import { resaltarFilaAlumno } from '../filas/lista';
import { confirmarSalidaTemporal } from './salida-temporal';

const ID = 'modal-salida-temporal';

/** The student whose reason the dialog asks for. */
let pendiente: Alumno | undefined;

export function preguntarAdondeVa(alumno: Alumno): void {
  pendiente = alumno;
  escribir('salida-temp-nombre', alumno.nombre);
  escribir('salida-temp-matricula', alumno.control || '—');
  mostrar(alumno.foto !== null, 'salida-temp-foto');
  if (alumno.foto) porId('salida-temp-foto', HTMLImageElement).src = alumno.foto;
  prepararPanel(ID).abrir();
}

function alElegirMotivo({ target }: Event) {
  const motivo = target instanceof Element && target.closest<HTMLElement>('.btn-motivo-salida');
  if (!motivo || !pendiente) return;
  const { label, tolerancia } = motivo.dataset;
  const { id } = pendiente;
  prepararPanel(ID).cerrar();
  void confirmarSalidaTemporal(id, label, Number(tolerancia) * 60, resaltarFilaAlumno);
}

export function prepararMotivosDeSalida(): void {
  prepararPanel(ID, () => {
    pendiente = undefined;
    // After a press nobody keeps the focus: the space bar, pressed to read on, would let him out or back in.
    if (window._tesmorMano) (document.activeElement as HTMLElement).blur();
  });
  porId(ID).addEventListener('click', alElegirMotivo);
}
