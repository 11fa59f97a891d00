import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { textoGrupo } from '../../comun/datos/clases';
import { type Activacion, state } from '../estado';
import { esDeHoy, type Sesion, sesionAbierta } from '../sesion';

function esOtroDia(): boolean {
  const sesion = sesionAbierta();
  return sesion !== undefined && !esDeHoy(sesion);
}

function motivoDe(activacion: Activacion, inicio: string, mensaje?: string) {
  const { motivo_bloqueo, clase_cerrada, ventana_inicio, mensaje_estado } = activacion;
  if (mensaje) return { tono: 'is-warn', titulo: 'Aviso institucional', texto: mensaje };
  if (motivo_bloqueo === 'ANTICIPADO')
    return {
      tono: 'is-info',
      titulo: 'Activación anticipada',
      texto: html`La clase inicia a las <b>${inicio}</b>. Por políticas escolares, la activación solo se autoriza a partir de las <b>${formatearHoraCorta(ventana_inicio)}</b> (10 minutos antes del inicio).`,
    };
  if (motivo_bloqueo === 'FECHA_DISTINTA' || esOtroDia())
    return {
      tono: 'is-warn',
      titulo: 'Fecha distinta',
      texto:
        'Esta clase está programada para otra fecha o día de la semana. Solo se autoriza activar clases que correspondan a la fecha de hoy.',
    };
  if (clase_cerrada || motivo_bloqueo === 'CERRADA')
    return {
      tono: '',
      titulo: 'Clase concluida',
      texto: 'Esta clase ya fue finalizada y las asistencias han sido consolidadas en el sistema.',
    };
  return {
    tono: 'is-warn',
    titulo: 'En espera',
    texto: mensaje_estado || 'La clase no se encuentra disponible para activación en este momento.',
  };
}

/** Asks a teacher who comes after the end of the class whether to activate it all the same. */
export async function preguntarSiAbre(activar: (sesion: Sesion) => unknown, sesion: Sesion): Promise<void> {
  const abre = await confirmar({
    titulo: 'Activación extemporánea de clase',
    contenido: html`
      <p>El horario habitual de esta clase concluyó a las <b>${formatearHoraCorta(state.estadoActivacion?.hora_fin)}</b>.</p>
      <p>¿Deseas activar la sesión para registrar las asistencias del día?</p>`,
    icono: 'question',
    confirmar: 'Sí, activar clase',
  });
  if (abre) await activar(sesion);
}

/** The server's words in a refusal because of the hour. */
const POR_HORARIO = ['inicia a las', 'programada para los días'];

/** Explains why the open class cannot be activated now, in the server's words if it gave any. */
export function explicarNegativa(mensaje?: string): void {
  if (mensaje === undefined || POR_HORARIO.some((motivo) => mensaje.includes(motivo))) explicarHorario(mensaje);
  else
    void abrirDialogo({
      icono: 'warning',
      titulo: 'No se pudo activar la clase',
      texto: mensaje || 'No fue posible activar la sesión de clase.',
      confirmar: 'Entendido',
    });
}

function explicarHorario(mensaje?: string): void {
  const activacion = state.estadoActivacion ?? {};
  const clase = state.claseSeleccionada;
  const inicio = formatearHoraCorta(activacion.hora_inicio || clase?.inicio);
  const fin = formatearHoraCorta(activacion.hora_fin || clase?.fin);
  const { tono, titulo, texto } = motivoDe(activacion, inicio, mensaje);
  const grupo = clase && textoGrupo(clase);
  const datos = [
    ['Materia y grupo:', `${clase?.materia ?? 'Clase'}${grupo ? ` • ${grupo}` : ''}`],
    ['Horario oficial:', `${inicio} - ${fin}`],
    [
      'Ventana autorizada:',
      `${formatearHoraCorta(activacion.ventana_inicio)} - ${formatearHoraCorta(activacion.ventana_fin)} (±10 min)`,
    ],
    ['Hora actual del sistema:', html`<b class="text-bad">${formatearHoraCorta(enLaEscuela())} hrs</b>`],
  ];
  void abrirDialogo({
    icono: 'warning',
    titulo: 'Horario no autorizado para activar clase',
    contenido: html`
      <span class="tesmor-badge ${tono}">${titulo}</span>
      <p class="tesmor-notice is-warn my-3">${texto}</p>
      <dl class="divide-y divide-line text-sm">${datos.map(
        ([nombre, dato]) =>
          html`<div class="flex justify-between gap-4 py-2"><dt class="max-w-3/5 flex-none">${nombre}</dt><dd class="text-end font-semibold">${dato}</dd></div>`,
      )}</dl>
      <p class="mt-3 text-xs">Sistema TESMOR • Monitoreo de Asistencia y Puntualidad Docente</p>`,
    confirmar: 'Entendido',
  });
}
