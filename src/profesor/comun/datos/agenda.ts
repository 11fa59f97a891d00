// Entries that teachers write into their own calendar.
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, primero, type Registro, texto } from '../../../runtime/registro';

/** The server stores an entry's colour in place of its type: read back, all but the first type are `personal`. */
const COLOR_DE_TIPO = { reunion: '#8B5CF6', personal: '#519BE9', evaluacion: '#519BE9', entrega: '#519BE9' };

export type TipoDeEntrada = keyof typeof COLOR_DE_TIPO;

export interface Entrada {
  /** The server's id, or one of this device while the entry waits here. */
  id: string;
  titulo: string;
  descripcion: string;
  /** `YYYY-MM-DD` */
  fecha: string;
  /** `HH:MM`, or empty */
  hora: string;
  tipo: TipoDeEntrada;
}

/** Reads a server's entry. Day and time are those that its text shows, whatever time zone that names. */
export function leerEntrada(cruda: Registro): Entrada {
  const inicio = texto(cruda, 'Fecha_Inicio', 'fecha_inicio');
  return {
    id: idDe(primero(cruda, 'Id_Evento', 'id')),
    titulo: texto(cruda, 'Titulo', 'titulo'),
    descripcion: texto(cruda, 'Descripcion', 'descripcion'),
    fecha: formatearFechaInput(inicio),
    hora: /[T ](\d\d:\d\d)/.exec(inicio)?.[1] ?? '',
    tipo: texto(cruda, 'Color', 'color') === COLOR_DE_TIPO.reunion ? 'reunion' : 'personal',
  };
}

const esTipo = (tipo: string): tipo is TipoDeEntrada => Object.hasOwn(COLOR_DE_TIPO, tipo);

/** Reads an entry that the device has stored, with its true type. */
export function leerGuardada(guardada: Registro): Entrada {
  const tipo = texto(guardada, 'tipo');
  return {
    ...leerEntrada(guardada),
    fecha: texto(guardada, 'fecha'),
    hora: texto(guardada, 'hora'),
    tipo: esTipo(tipo) ? tipo : 'personal',
  };
}

/** Gives when an entry starts. Without an hour it starts with the day. */
export const inicioDe = ({ fecha, hora }: Entrada): string => `${fecha}T${hora || '00:00'}:00`;

/** Gives an entry as the server takes it, and as it waits on the device. */
export function cuerpoDe(entrada: Entrada) {
  const { titulo, descripcion, tipo } = entrada;
  const inicio = inicioDe(entrada);
  return { titulo, descripcion, fecha_inicio: inicio, fecha_fin: inicio, color: COLOR_DE_TIPO[tipo] };
}

/** Tells whether the server's entry is the one that was sent. */
export function esLaMismaEntrada(enviada: Registro, delServidor: Registro): boolean {
  const [una, otra] = [leerEntrada(enviada), leerEntrada(delServidor)];
  return (['titulo', 'descripcion', 'fecha', 'hora'] as const).every((dato) => una[dato] === otra[dato]);
}

export const pedirAgenda = (): Promise<Entrada[]> =>
  pedir('/api/profesor-agenda', { leer: ({ data }) => listaDe(data, leerEntrada) });

const direccionDe = (id: string) => `/api/profesor-agenda/${encodeURIComponent(id)}`;

/** Saves an entry. A new one has no id. */
export const escribirEntrada = (entrada: Entrada) =>
  entrada.id
    ? pedir(direccionDe(entrada.id), { metodo: 'PUT', cuerpo: cuerpoDe(entrada) })
    : pedir('/api/profesor-agenda', { cuerpo: cuerpoDe(entrada) });

export const eliminarEntrada = (id: string) => pedir(direccionDe(id), { metodo: 'DELETE' });
