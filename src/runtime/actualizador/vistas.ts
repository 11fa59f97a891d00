import { html, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { ALMACEN_DE_INSTALADORES } from '../ajustes';
import { icono } from '../icono';
import type { getInstalledVersion } from './version';

type Instalada = ReturnType<typeof getInstalledVersion>;
type Accion = () => unknown;

/** The published version, with everything that its record may leave out. */
export interface Novedad {
  nombre: string;
  archivo: string;
  tamano: string;
  notas: string[];
}

export type Etapa = 'ofrecida' | 'iniciando' | 'fallida' | 'iniciada';

const boton = (texto: string | TemplateResult, accion: Accion, clase = '', ocupado = false) =>
  html`<button type="button" class="tesmor-btn ${clase}" ?disabled=${ocupado} @click=${() => accion()}>${texto}</button>`;

const encabezado = (tono: string, dibujo: Icono, titulo: string, texto: string) => html`
  <span class="updater-icon ${tono}">${icono(dibujo)}</span>
  <h2>${titulo}</h2>
  <p>${texto}</p>`;

const dato = (nombre: string, valor: string) => html`<div><dt>${nombre}</dt><dd>${valor}</dd></div>`;

export const esperando = (): TemplateResult => html`
  <p class="updater-waiting" role="status">
    <span class="updater-spinner"></span>Buscando actualizaciones en ${ALMACEN_DE_INSTALADORES}...
  </p>`;

export const sinConexion = (reintentar: Accion, cerrar: Accion): TemplateResult => html`
  ${encabezado(
    'is-bad',
    'warning',
    'Conexión no disponible',
    'No pudimos verificar el servidor en este momento. Revisa tu conexión a internet e intenta nuevamente.',
  )}
  <div class="updater-actions">${boton('Reintentar', reintentar, 'is-primary')}${boton('Cerrar', cerrar)}</div>`;

export const alDia = (instalada: Instalada, descargar: Accion, cerrar: Accion): TemplateResult => html`
  ${encabezado(
    'is-ok',
    'check',
    '¡Tu aplicación está al día!',
    'Cuentas con la versión oficial más reciente instalada en tu dispositivo.',
  )}
  <dl class="updater-meta-box">
    ${dato('Versión instalada:', `v${instalada.versionName} (Compilación ${instalada.versionCode})`)}
    ${dato('Distribución:', ALMACEN_DE_INSTALADORES)}
    ${dato('Estado:', '● Producción oficial')}
  </dl>
  <div class="updater-actions">
    ${boton('Aceptar', cerrar, 'is-primary')}${boton('Descargar instalador APK (.apk)', descargar)}
  </div>`;

const ofrecer = ({ nombre }: Novedad, etapa: Etapa, descargar: Accion, cerrar: Accion) => html`
  ${
    etapa === 'fallida'
      ? html`<p class="tesmor-notice is-bad" role="alert">No se pudo iniciar la descarga. Intenta nuevamente.</p>`
      : ''
  }
  ${boton(html`${icono('download')}Descargar e instalar APK (v${nombre})`, descargar, 'is-primary', etapa === 'iniciando')}
  ${boton('Recordarme más tarde', cerrar)}`;

const pasos = ({ archivo, tamano }: Novedad, descargar: Accion, cerrar: Accion) => html`
  <div class="updater-steps" role="status">
    <h3>${icono('check')}Descarga iniciada desde ${ALMACEN_DE_INSTALADORES}</h3>
    <p>Archivo: <b>${archivo}</b> (${tamano})</p>
    <p>📱 Pasos para completar la instalación:</p>
    <p>1. Desliza hacia abajo tu barra de notificaciones o abre tu app "<b>Mis archivos</b>" → "<b>Descargas</b>".</p>
    <p>2. Toca en <b>${archivo}</b>.</p>
    <p>3. Pulsa "<b>Actualizar</b>" o "<b>Instalar</b>".</p>
    <p>💡 <i>Tus credenciales, biometría y sesiones permanecerán guardadas de forma segura.</i></p>
  </div>
  ${boton('Entendido', cerrar, 'is-primary')}${boton('Reintentar descarga', descargar)}`;

export const disponible = (
  instalada: Instalada,
  novedad: Novedad,
  etapa: Etapa,
  descargar: Accion,
  cerrar: Accion,
): TemplateResult => html`
  <span class="updater-icon is-new">${icono('download')}</span>
  <p class="updater-label">Actualización disponible</p>
  <h2>TESMOR v${novedad.nombre}</h2>
  <dl class="updater-meta-box">
    ${dato('Versión actual:', `v${instalada.versionName}`)}
    ${dato('Nueva:', `v${novedad.nombre}`)}
    ${dato('Tamaño:', novedad.tamano)}
    ${dato('Canal:', ALMACEN_DE_INSTALADORES)}
  </dl>
  <p class="updater-notes-title">Novedades y mejoras incluidas:</p>
  <ul class="updater-notes-box" tabindex="0">${novedad.notas.map((nota) => html`<li>${nota}</li>`)}</ul>
  <div class="updater-actions">
    ${etapa === 'iniciada' ? pasos(novedad, descargar, cerrar) : ofrecer(novedad, etapa, descargar, cerrar)}
  </div>`;
