import { html } from 'lit-html';

/** An address as people paste it. What ends the sentence is no part of it. */
const DIRECCION = /(https?:\/\/\S*[^\s.,;:!?"'”»)\]])/i;

/** Gives what somebody has written, with the addresses in it as links. */
export const conEnlaces = (escrito: string): unknown[] =>
  escrito
    .split(DIRECCION)
    .map((trozo, lugar) =>
      lugar % 2
        ? html`<a class="tesmor-link wrap-anywhere" href=${trozo} target="_blank" rel="noopener noreferrer">${trozo}</a>`
        : trozo,
    );
