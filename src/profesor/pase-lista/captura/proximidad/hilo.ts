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

/** What a receiver hears, as it happens: the last few students, newest first. */
export class Hilo {
  #fichas: Ficha[] = [];

  constructor(readonly id: string) {}

  /** Begins anew, with this text until somebody comes. */
  esperar(texto: string): void {
    this.#fichas = [];
    render(texto, porId(this.id));
  }

  agregar(ficha: Ficha): void {
    this.#fichas = [ficha, ...this.#fichas].slice(0, MAXIMO);
    render(this.#fichas.map(dibujar), porId(this.id));
  }
}
