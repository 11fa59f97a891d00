import { html, render } from 'lit-html';
import { mostrarEspera } from '../../../runtime/avisos/carga';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';

export interface Avance {
  step: number;
  percent: number;
  msg: string;
}

export type AlAvanzar = (avance: Avance) => void;

/** Tells the caller `msg`, and the teacher `enDialogo` where that is given. */
export type Avanzar = (step: number, percent: number, msg: string, enDialogo?: string) => void;

/** Opens the dialog that shows how far the download is. */
export function mostrarProgreso(alAvanzar?: AlAvanzar): { avanzar: Avanzar; cerrar: () => void } {
  const lugar = document.createElement('div');
  const dibujar = (texto: string, porcentaje: number) =>
    render(
      html`<p>${texto}</p>
        <div
          class="mt-3 h-2 overflow-hidden rounded-full bg-sunken"
          role="progressbar"
          aria-label="Avance de la descarga"
          aria-valuenow=${porcentaje}
        >
          <div class="h-full bg-brand" style="width: ${porcentaje}%"></div>
        </div>`,
      lugar,
    );
  dibujar('Iniciando preparación del paquete local...', 5);
  const cerrar = mostrarEspera('Descargando caché offline', lugar);
  return {
    cerrar,
    avanzar(step, percent, msg, enDialogo = msg) {
      if (typeof alAvanzar === 'function') alAvanzar({ step, percent, msg });
      dibujar(enDialogo, percent);
    },
  };
}

export const avisarSinConexion = () =>
  abrirDialogo({
    titulo: 'Sin conexión a internet',
    texto: 'Se requiere conexión activa a internet para descargar y actualizar el paquete offline.',
    icono: 'warning',
  });

export const avisarFallo = () =>
  abrirDialogo({
    titulo: 'Error al descargar caché',
    texto:
      'Ocurrió un inconveniente al descargar la información offline. Por favor intenta nuevamente con señal de internet.',
    icono: 'error',
  });

const promesa =
  'Ya puedes ingresar al aula y pasar lista sin conexión. Al regresar el internet, todas las asistencias se sincronizarán automáticamente con la base de datos central.';

/** Tells the teacher what was downloaded. `faltantes`: classes whose list did not arrive. */
export const mostrarResumen = (clases: number, alumnos: number, faltantes: string[]) =>
  abrirDialogo({
    titulo: 'Caché offline lista',
    icono: 'success',
    confirmar: 'Entendido',
    contenido: html`
      <div class="grid gap-3 text-start text-sm">
        <p>El paquete offline se ha guardado en el dispositivo:</p>
        <ul class="grid list-disc gap-1 ps-5">
          <li><strong>Últimas estadísticas y metas:</strong> Guardadas para visualización sin internet.</li>
          <li><strong>${clases} clase(s) programada(s):</strong> Listas para pase de lista presencial.</li>
          <li><strong>${alumnos} alumno(s) cacheados:</strong> Disponibles en almacenamiento local.</li>
        </ul>
        ${
          faltantes.length
            ? html`<p class="tesmor-notice is-warn">
              Sin lista de alumnos: ${faltantes.join(', ')}. Descarga de nuevo con mejor señal.
            </p>`
            : html`<p class="tesmor-notice is-ok">${promesa}</p>`
        }
      </div>`,
  });
