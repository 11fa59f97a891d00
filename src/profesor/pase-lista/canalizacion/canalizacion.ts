import { abrirDialogoEnSuTurno } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, escribir, porId } from '../../../runtime/elementos';
import { cuidarAlCerrar } from '../../../runtime/formulario/cambios';
import { enviarHastaCerrar } from '../../../runtime/formulario/reposo';
import { motivoDeNegativa } from '../../comun/datos/negativa';
import { canalizar } from '../../comun/datos/plantel';
import { buscarAlumno, cambiar, state } from '../estado';
import { sesionAbierta } from '../sesion';

const PANEL = 'modal-canalizacion-alumno';

const idElegido = () => campoPorId('canalizar-id-alumnado');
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
  prepararPanel(PANEL).abrir();
}

/** Sends the referral, also where the teacher has closed its panel to go on with the roll. */
async function enviar(idAlumnado: string, cierre: AbortSignal): Promise<void> {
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
  cambiar().alumnosCanalizados[idAlumnado] = true;
  if (!cierre.aborted) prepararPanel(PANEL).cerrar();
  const nombre = buscarAlumno(idAlumnado)?.nombre || 'el alumno';
  void abrirDialogoEnSuTurno({
    icono: 'success',
    titulo: 'Canalización enviada exitosamente',
    texto: `Se ha generado el expediente de seguimiento para ${nombre} en el área correspondiente.`,
  });
}

export function prepararCanalizacion(): void {
  const formulario = porId('form-canalizacion-alumno');
  cuidarAlCerrar(porId(PANEL), {
    hayCambios: () => !formulario.inert && observaciones().value.trim() !== '', // what is being sent needs no panel
    olvidar() {
      observaciones().value = '';
    },
  });
  formulario.addEventListener('submit', (evento) => {
    evento.preventDefault();
    const idAlumnado = idElegido().value;
    if (!idAlumnado) return;
    void enviarHastaCerrar(botonPorId('btn-enviar-canalizacion'), 'Enviando...', (cierre) =>
      enviar(idAlumnado, cierre),
    );
  });
}
