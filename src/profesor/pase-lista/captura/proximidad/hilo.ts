import { html, render } from 'lit-html';
import { porId } from '../../../../runtime/elementos';
import { primerNombre } from '../../../../runtime/formato/palabras';

const MAXIMO = 8;

const LUCES = { fija: '', late: 'animate-pulse', destella: 'animate-ping' };

interface Ficha {
  nombre: string;
  texto: string;
  tono: 'is-info' | 'is-ok' | 'is-warn';
  luz: keyof typeof LUCES;
}

const dibujar = ({ nombre, texto, tono, luz }: Ficha) =>
  html`<span class="tesmor-badge ${tono}"><span class="tesmor-dot ${LUCES[luz]}"></span><b>${primerNombre(nombre)}</b> ${texto}</span>`;

/** A line in a receiver's panel with the last students whom it has heard, the newest first. */
export class Hilo {
  #fichas: Ficha[] = [];

  constructor(readonly id: string) {}

  /** Empties the line, and shows this text until the next student. */
  esperar(texto: string): void {
    this.#fichas = [];
    render(texto, porId(this.id));
  }

  agregar(ficha: Ficha): void {
    this.#fichas = [ficha, ...this.#fichas].slice(0, MAXIMO);
    render(this.#fichas.map(dibujar), porId(this.id));
  }
}
