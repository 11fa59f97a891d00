import { html, nothing, render, type TemplateResult } from 'lit-html';
import { icono } from '../../runtime/icono';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type Progreso, pedirProgreso } from '../comun/datos/progreso';
import { type Participante, salir, tokenDelCurso } from '../comun/datos/sesion';
import { INICIO_DEL_CURSO } from '../comun/modulos';
import { enEspera, reenviar } from './reenvio';
import { actualizarUIConProgreso } from './vista';

/** Shows why the page may not be up to date. Without a text the notice goes. */
export function mostrarAlertaAula(tipo: string, mensaje?: TemplateResult): void {
  const tira = document.getElementById('aulaSyncAlert');
  if (!tira) return;
  tira.className = mensaje
    ? `auth-alert-box is-visible ${tipo} tesmor-notice mt-4 ${tipo === 'error' ? 'is-bad' : 'is-warn'}`
    : 'auth-alert-box';
  render(mensaje ?? nothing, tira);
}

const volverACargar = (texto: string) =>
  html`<button type="button" class="btn-text-inline" @click=${cargarProgresoAula}>${texto}</button>`;

function avisarDeLoQueEspera(user: Participante, progreso: Progreso, motivo: string): void {
  const modulos = enEspera(user, progreso);
  const esperan =
    modulos.length === 1
      ? `Tu examen aprobado del Módulo ${modulos} espera en este navegador hasta que el servidor lo reciba.`
      : `Tus exámenes aprobados de los Módulos ${new Intl.ListFormat('es-MX').format(modulos.map(String))} esperan en este navegador hasta que el servidor los reciba.`;
  if (modulos.length)
    mostrarAlertaAula(
      'warning',
      html`${icono('cloud_upload')}<p>${esperan} ${motivo} ${volverACargar('Reintentar ahora')}</p>`,
    );
}

export async function cargarProgresoAula(): Promise<void> {
  mostrarAlertaAula('');
  try {
    const avance = await pedirProgreso();
    if (avance === 'sinSesion') {
      location.href = INICIO_DEL_CURSO;
      return;
    }
    if (!avance) {
      avisarSinAvance();
      return;
    }
    const { user = {}, progreso } = avance;
    actualizarUIConProgreso(user, progreso); // sending what waits may take long
    const motivo = await reenviar(user, progreso, tokenDelCurso());
    actualizarUIConProgreso(user, progreso);
    avisarDeLoQueEspera(user, progreso, motivo);
  } catch (error) {
    console.error('Error al cargar progreso del aula:', error);
    if (error instanceof SinRespuesta && error.estado) avisarSinAvance();
    else
      mostrarAlertaAula(
        'error',
        html`${icono('warning')}<p>Sin conexión temporal con el servidor. Verifica tu red y pulsa ${volverACargar('Reintentar')}.</p>`,
      );
  }
}

const avisarSinAvance = () =>
  mostrarAlertaAula(
    'error',
    html`${icono('error')}<p>No pudimos cargar tu avance en este momento. ${volverACargar('Reintentar ahora')}</p>`,
  );

export async function cerrarSesion(): Promise<void> {
  await salir();
  location.href = INICIO_DEL_CURSO;
}
