import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { escribir, porId } from '../../../runtime/elementos';
import { PeticionRechazada } from '../../comun/pedir';
import { canalizar } from '../datos';
import { buscarAlumno, state } from '../estado';
import { actualizarAlumnos } from '../filas/lista';
import { sesionAbierta } from '../sesion';

const campo = (nombre: string) => porId<HTMLInputElement>(`canalizar-${nombre}`);

/** Asks where to refer a student, and why. */
export function abrirCanalizacionModal(idAlumnado: string, nombre: string): void {
  const alumno = buscarAlumno(idAlumnado);
  if (!alumno) return;
  campo('id-alumnado').value = alumno.Id_Alumnado;
  escribir('canalizar-nombre-alumno', alumno.Nombre_Completo || nombre);
  escribir(
    'canalizar-detalles-alumno',
    `Matrícula: ${alumno.Matricula || '—'} • Grupo: ${state.claseSeleccionada?.Nombre_Grupo || '—'}`,
  );
  campo('observaciones').value = '';
  prepararPanel('modal-canalizacion-alumno').abrir();
}

async function enviar(idAlumnado: string): Promise<void> {
  try {
    const respuesta = await canalizar({
      idAlumnado,
      idHorarioClase: sesionAbierta()?.idClase,
      destinatario: campo('destinatario').value,
      motivo: campo('motivo').value,
      observaciones: campo('observaciones').value.trim(),
    });
    if (!respuesta.success) throw new PeticionRechazada(respuesta);
  } catch (error) {
    console.warn('[Pase de lista] Canalización sin enviar:', error);
    const motivo = error instanceof PeticionRechazada && error.message;
    mostrarNotificacion('No se envió la canalización', 'error', { texto: motivo || 'Revisa tu conexión y reintenta.' });
    return;
  }
  state.alumnosCanalizados[idAlumnado] = true;
  actualizarAlumnos();
  if (campo('id-alumnado').value === idAlumnado) prepararPanel('modal-canalizacion-alumno').cerrar();
  const nombre = buscarAlumno(idAlumnado)?.Nombre_Completo || 'el alumno';
  void abrirDialogo({
    icono: 'success',
    titulo: 'Canalización enviada exitosamente',
    texto: `Se ha generado el expediente de seguimiento para ${nombre} en el área correspondiente.`,
  });
}

export function enviarCanalizacionHandler(evento: Event): void {
  evento.preventDefault();
  const idAlumnado = campo('id-alumnado').value;
  if (idAlumnado) void conEspera(porId('btn-enviar-canalizacion'), 'Enviando...', () => enviar(idAlumnado));
}
