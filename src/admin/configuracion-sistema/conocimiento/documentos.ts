import { html } from 'lit-html';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import { accion } from '../../../runtime/listas/accion';
import { recargar } from '../../../runtime/listas/cargar-en';
import { type Lista, prepararLista } from '../../../runtime/listas/lista';
import { type Documento, eliminarDocumento, pedirDocumentos } from '../../comun/datos/conocimiento';
import { CATEGORIAS } from './categorias';

const LISTA = 'documentos';

export const confirmarEliminarDocIA = (docId: string, title: string): Promise<boolean> =>
  preguntarYHacer({
    titulo: '¿Eliminar documento?',
    texto: `Se eliminará "${title}" de la base de conocimientos del Chat de IA.`,
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => eliminarDocumento(docId),
    hecho: 'Documento eliminado con éxito.',
    alTerminar: () => recargar(porId(LISTA)),
  });

const tarjeta = ({ id, titulo, categoria, fragmentos }: Documento) => html`
  <li class="grid content-start gap-2 rounded-control border border-line p-3">
    <div class="flex items-center justify-between gap-2">
      ${insignia(categoria.toUpperCase() || 'General', undefined, CATEGORIAS[categoria]?.icono ?? 'folder')}
      ${accion({
        icono: 'delete',
        texto: 'Eliminar documento',
        leyenda: `Eliminar documento: ${titulo}`,
        alPulsar: () => confirmarEliminarDocIA(id, titulo),
      })}
    </div>
    <strong class="line-clamp-2 wrap-anywhere" title=${titulo}>${titulo}</strong>
    <p class="text-xs wrap-anywhere text-ink-2">ID: ${id}</p>
    <p class="flex items-center justify-between text-sm">
      <span>${fragmentos} fragmentos</span>
      <span class="flex items-center gap-1 text-ok-ink">${icono('check')}Activo</span>
    </p>
  </li>`;

/** Gives what loads the documents from which the assistant answers. */
export function prepararDocumentos(): () => void {
  let lista: Lista<Documento> | undefined;
  const abrir = () =>
    prepararLista<Documento>(LISTA, {
      pedir: pedirDocumentos,
      alRecibir(documentos) {
        const fragmentos = documentos.reduce((suma, uno) => suma + uno.fragmentos, 0);
        escribir('cuantos-documentos', `${documentos.length} doc(s) indexados (${fragmentos} fragmentos vectoriales)`);
      },
      clave: ({ id }) => id,
      cosas: 'documentos',
      dibujar: (documentos) =>
        html`<ul class="grid gap-3 sm:grid-cols-2 xl:grid-cols-3">${documentos.map(tarjeta)}</ul>`,
      vacio: {
        title: 'Aún no hay documentos indexados para este plantel.',
        description: 'Sube el reglamento oficial arriba para que el Chat comience a responder con él.',
      },
    });
  return () => {
    if (lista) void lista.recargar();
    else lista = abrir();
  };
}
