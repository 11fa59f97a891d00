import { html, type TemplateResult } from 'lit-html';
import { icono } from '../../../../runtime/icono';

const MB = 2 ** 20;

/** "1.20 MB", "340.5 KB" */
const tamanoDe = (bytes: number): string =>
  bytes > MB ? `${(bytes / MB).toFixed(2)} MB` : `${(bytes / 1024).toFixed(1)} KB`;

/** File that was handed in, and the address from which the page shows it. */
export interface Elegido {
  archivo: File;
  vista: string;
}

export const elegirArchivo = (archivo: File): Elegido => ({ archivo, vista: URL.createObjectURL(archivo) });

export const soltarArchivo = (elegido?: Elegido): void => {
  if (elegido) URL.revokeObjectURL(elegido.vista);
};

function miniatura({ archivo: { type, name }, vista }: Elegido) {
  if (type.startsWith('image/')) return html`<img src=${vista} alt="" class="max-h-24 max-w-24 rounded-control">`;
  const esPdf = type === 'application/pdf' || /\.pdf$/i.test(name);
  return html`<div class="tesmor-badge size-12 justify-center text-2xl ${esPdf ? 'is-bad' : 'is-ok'}">${icono(esPdf ? 'description' : 'table')}</div>`;
}

const TIPOS = '.pdf,.xlsx,.xls,.csv,.png,.jpg,.jpeg,.webp';

/** Field for the file. It lies over the whole zone, so that a file can also be dropped there. */
const campoDeArchivo = (alElegir: (archivo: File) => unknown) => html`
  <input type="file" accept=${TIPOS} aria-label="Archivo con el horario" @change=${({ target }: Event) => {
    const campo = target as HTMLInputElement;
    const [archivo] = campo.files ?? [];
    campo.value = '';
    if (archivo) alElegir(archivo);
  }}>`;

/** Zone where a file is chosen or dropped, and stands then until another one takes its place. */
export const zonaDeArchivo = (
  invitacion: string,
  elegido: Elegido | undefined,
  alElegir: (archivo: File) => unknown,
): TemplateResult =>
  elegido
    ? html`
        <div class="tesmor-drop" data-con-archivo>
          ${miniatura(elegido)}
          <span>${elegido.archivo.name}<small class="block font-normal text-ink-2">${elegido.archivo.type || 'Archivo'} · ${tamanoDe(elegido.archivo.size)}</small></span>
          <span class="tesmor-link flex-none">Cambiar</span>${campoDeArchivo(alElegir)}
        </div>`
    : html`
        <div class="tesmor-drop">
          ${icono('upload_file')}
          <span>${invitacion}<small class="block text-ink-2">Formatos compatibles: PDF, XLSX, XLS, CSV, JPG, PNG o WEBP (hasta 15 MB)</small></span>
          ${campoDeArchivo(alElegir)}
        </div>`;
