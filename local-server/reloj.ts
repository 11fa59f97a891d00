import type { Dia, DiaSemana, Hora, Momento } from './modelo/tipos';
import { recordar } from './recordar';

const DIAS: DiaSemana[] = ['Domingo', 'Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado'];

/** Gives the time zone of the schools, which is that of the process. */
export const zonaDeAqui = (): string => Intl.DateTimeFormat().resolvedOptions().timeZone;

const UN_DIA = 24 * 3600_000;

const dos = (numero: number) => String(numero).padStart(2, '0');

/** The server's clock. It runs on from wherever it is set. */
export class Reloj {
  #desfase = 0;
  #movimiento: Promise<unknown> = Promise.resolve();
  #hoy = { fecha: '', desde: 0, hasta: 0 };

  constructor(ahora?: Date | string) {
    if (ahora) this.poner(ahora);
  }

  ahora(): Date {
    return new Date(Date.now() + this.#desfase);
  }

  hoy(): Dia {
    const ahora = Date.now() + this.#desfase;
    if (ahora < this.#hoy.desde || ahora >= this.#hoy.hasta) {
      const fecha = dia(new Date(ahora));
      this.#hoy = { fecha, desde: fechaDe(fecha).getTime(), hasta: fechaDe(sumarDias(fecha, 1)).getTime() };
    }
    return this.#hoy.fecha;
  }

  /** Lists so many days up to today, the oldest first. */
  ultimosDias(cuantos: number): Dia[] {
    return Array.from({ length: cuantos }, (_, lugar) => sumarDias(this.hoy(), lugar + 1 - cuantos));
  }

  poner(ahora: Date | string) {
    this.#desfase = new Date(ahora).getTime() - Date.now();
  }

  avanzar(milisegundos: number) {
    this.#desfase += milisegundos;
  }

  /** Moves together with the devices' clocks: nobody hears an hour that others don't have yet. */
  async avanzarCon(milisegundos: number, mover: () => Promise<unknown>) {
    const movidos = mover().then(() => this.avanzar(milisegundos));
    this.#movimiento = movidos.catch(() => {});
    await movidos;
  }

  /** Waits while clocks are moved. */
  async quieto() {
    await this.#movimiento;
  }
}

export const dia = (fecha: Date): Dia => `${fecha.getFullYear()}-${dos(fecha.getMonth() + 1)}-${dos(fecha.getDate())}`;
export const hora = (fecha: Date): Hora => `${dos(fecha.getHours())}:${dos(fecha.getMinutes())}`;
export const momento = (fecha: Date): Momento => `${dia(fecha)}T${hora(fecha)}:${dos(fecha.getSeconds())}`;

/** Gives local midnight of the day, or the given hour of it. */
export const fechaDe = (fecha: Dia, aLas: Hora = '00:00') => new Date(`${fecha}T${aLas}:00`);

export const diaSemana = recordar((fecha: Dia) => DIAS[fechaDe(fecha).getDay()] as DiaSemana);

export const esFinDeSemana = (fecha: Dia): boolean => ['Sábado', 'Domingo'].includes(diaSemana(fecha));

export function sumarDias(fecha: Dia, dias: number): Dia {
  const suma = fechaDe(fecha, '12:00');
  suma.setDate(suma.getDate() + dias);
  return dia(suma);
}

/** Gives the day on which that part of the time between two others has passed, `1 / 2` halfway. */
export const diaEntre = (desde: Dia, hasta: Dia, parte: number): Dia =>
  sumarDias(desde, Math.floor(((fechaDe(hasta).getTime() - fechaDe(desde).getTime()) / UN_DIA) * parte));

/** Lists that day and the six after it. */
export const semanaDesde = (fecha: Dia): Dia[] => Array.from({ length: 7 }, (_, lugar) => sumarDias(fecha, lugar));

/** Gives the later of two days or hours; none comes before them all. */
export const masTarde = (una: Dia, otra = ''): Dia => (una < otra ? otra : una);

/** Gives the earlier of two days. */
export const masTemprano = (una: Dia, otra = una): Dia => (otra < una ? otra : una);

export const minutosDe = (valor: Hora) => Number(valor.slice(0, 2)) * 60 + Number(valor.slice(3, 5));
const ULTIMO_MINUTO = 24 * 60 - 1;

/** Gives the hour so many minutes into a day, at most its last minute. */
export function horaDe(minutos: number): Hora {
  const delDia = Math.min(Math.max(0, Math.floor(minutos)), ULTIMO_MINUTO);
  return `${dos(Math.floor(delDia / 60))}:${dos(delDia % 60)}`;
}
