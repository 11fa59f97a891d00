import { html, nothing } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { icono } from '../../runtime/icono';
import { type Accion, type Partida, yaHizo } from './partida';
import type { Publicacion } from './publicaciones';
import { CATEGORIAS, TIPOS } from './rotulos';

interface Boton {
  accion: Accion;
  dibujo: Icono;
  /** Class of the button once it was pressed. */
  pulsado: string;
  texto: string;
}

const BOTONES: Boton[] = [
  { accion: 'like', dibujo: 'favorite', pulsado: 'liked', texto: 'Me gusta' },
  { accion: 'save', dibujo: 'bookmark', pulsado: 'saved', texto: 'Guardar' },
  { accion: 'share', dibujo: 'share', pulsado: 'shared', texto: 'Compartir' },
  { accion: 'dislike', dibujo: 'block', pulsado: 'not-interested', texto: 'No me interesa' },
];

export interface Lugar {
  publicacion: Publicacion;
  /** The post's place in the feed, counted from 1. */
  lugar: number;
  total: number;
}

/** Draws a post. It says what it really is once the student has judged it. */
export function tarjeta({ publicacion, lugar, total }: Lugar, partida: Partida, alPulsar: (accion: Accion) => void) {
  const { id, type, category, handle, desc, tags, bgImg, likes } = publicacion;
  const categoria = CATEGORIAS[category];
  const tipo = TIPOS[type];
  const verificada = type === 'educativo';
  const boton = ({ accion, dibujo, pulsado, texto }: Boton) => {
    const hecho = yaHizo(partida, publicacion, accion);
    return html`
      <button
        type="button"
        id="btn-${accion}-${id}"
        class=${hecho ? pulsado : ''}
        aria-pressed=${hecho}
        aria-label=${accion === 'like' ? `${texto}, ${likes}` : nothing}
        @click=${() => alPulsar(accion)}
      >${icono(dibujo)}${accion === 'like' ? likes : texto}</button>`;
  };
  return html`
    <article id="post-${id}" class="feed-post" aria-label="Publicación de ${handle}">
      <img src=${bgImg} alt="" width="400" height="320" loading="lazy" />
      <p class="rotulos">
        <span style="color:color-mix(in srgb,${categoria.color},white 45%)">${icono(categoria.icono)}${categoria.texto}</span>
        <span class="lugar num">${lugar} / ${total}</span>
      </p>
      <div class="texto">
        ${
          yaHizo(partida, publicacion)
            ? html`<p class="tipo"><span id="type-badge-${id}" class="tesmor-badge is-${tipo.tono} is-strong">${icono(tipo.icono)}${tipo.texto}</span></p>`
            : nothing
        }
        <p class="flex items-center gap-1.5 text-sm font-semibold">
          ${handle}${icono(verificada ? 'verified' : 'help')}<span class="sr-only">${verificada ? 'Cuenta verificada' : 'Cuenta sin verificar'}</span>
        </p>
        <p class="mt-1 text-lg leading-snug font-semibold">${desc}</p>
        <p class="mt-2 text-sm text-[#9accfa]">${tags}</p>
      </div>
      <div class="acciones">${BOTONES.map(boton)}</div>
    </article>`;
}
