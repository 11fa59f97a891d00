import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, campo, escribir, porId } from '../../../runtime/elementos';
import { motivoDeNegativa } from '../../comun/datos/negativa';
import { canalizar } from '../../comun/datos/plantel';
import { buscarAlumno, state } from '../estado';
import { actualizarAlumnos } from '../filas/lista';
import { sesionAbierta } from '../sesion';

const idElegido = () => campo('canalizar-id-alumnado');
const observaciones = () => porId('canalizar-observaciones', HTMLTextAreaElement);

/** Asks where to refer a student, and why. */
export function abrirCanalizacion(idAlumnado: string, nombre: string): void {
  const alumno = buscarAlumno(idAlumnado);
  if (!alumno) return;
  idElegido().value = alumno.id;
  escribir('canalizar-nombre-alumno', alumno.nombre || nombre);
  escribir(
    'canalizar-detalles-alumno',
    `Matrícula: ${alumno.control || '—'} • Grupo: ${state.claseSeleccionada?.grupo || '—'}`,
  );
  observaciones().value = '';
  prepararPanel('modal-canalizacion-alumno').abrir();
}

async function enviar(idAlumnado: string): Promise<void> {
  try {
    await canalizar({
      idAlumnado,
      idHorarioClase: sesionAbierta()?.idClase,
      destinatario: porId('canalizar-destinatario', HTMLSelectElement).value,
      motivo: porId('canalizar-motivo', HTMLSelectElement).value,
      observaciones: observaciones().value.trim(),
    });
  } catch (error) {
    console.warn('[Pase de lista] Canalización sin enviar:', error);
    const texto = motivoDeNegativa(error) || 'Revisa tu conexión y reintenta.';
    mostrarNotificacion('No se envió la canalización', 'error', { texto });
    return;
  }
  state.alumnosCanalizados[idAlumnado] = true;
  actualizarAlumnos();
  if (idElegido().value === idAlumnado) prepararPanel('modal-canalizacion-alumno').cerrar();
  const nombre = buscarAlumno(idAlumnado)?.nombre || 'el alumno';
  void abrirDialogo({
    icono: 'success',
    titulo: 'Canalización enviada exitosamente',
    texto: `Se ha generado el expediente de seguimiento para ${nombre} en el área correspondiente.`,
  });
}

export function prepararCanalizacion(): void {
  porId('form-canalizacion-alumno').addEventListener('submit', (evento) => {
    evento.preventDefault();
    const idAlumnado = idElegido().value;
    if (idAlumnado) void conEspera(boton('btn-enviar-canalizacion'), 'Enviando...', () => enviar(idAlumnado));
  });
}
