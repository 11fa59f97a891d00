import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { cargarEn, redibujar } from '../../runtime/listas/cargar-en';
import { type Documento, pedirDocumentos } from '../comun/datos/documentos';
import { elegido, elegir } from './parametros';

const COLORES: Record<string, string> = {
  Asistencia: 'is-info',
  General: 'is-ok',
  Cobranza: 'is-warn',
  Calificaciones: 'is-mute',
};

const tarjeta = (documento: Documento) => {
  const color = COLORES[documento.categoria] ?? COLORES.General;
  return html`
    <button type="button" class="tesmor-card flex items-start gap-3 p-4 text-start aria-pressed:border-action aria-pressed:bg-action-soft"
      aria-pressed=${elegido() === documento} @click=${() => seleccionar(documento)}>
      <span class="tesmor-badge ${color} size-11 flex-none justify-center text-lg" aria-hidden="true"><i class="fa-solid fa-${documento.icono}"></i></span>
      <span class="min-w-0 wrap-anywhere">
        <strong class="block">${documento.nombre}</strong>
        <span class="mb-2 block text-sm text-ink-2">${documento.descripcion}</span>
        <span class="tesmor-badge ${color} uppercase">${documento.categoria}</span>
      </span>
    </button>`;
};

const SIN_DOCUMENTOS = { icon: icono('folder'), title: 'No hay documentos configurados', description: '' };

let catalogo: readonly Documento[] = [];

function dibujar(documentos: Documento[]) {
  catalogo = documentos;
  return documentos.length
    ? html`<div class="grid gap-3 md:grid-cols-2 lg:grid-cols-3">${documentos.map(tarjeta)}</div>`
    : vacio(SIN_DOCUMENTOS);
}

function seleccionar(documento: Documento | undefined): void {
  elegir(documento);
  redibujar(porId('catalogo-grid'));
}

export const cargarCatalogo = () => cargarEn(porId('catalogo-grid'), pedirDocumentos, dibujar);

export function seleccionarDocumento(id: string): void {
  const documento = catalogo.find((uno) => uno.id === id);
  if (documento) seleccionar(documento);
}

export const cancelarSeleccion = (): void => seleccionar(undefined);
