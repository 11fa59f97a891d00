// What teachers write into their own calendar.
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, primero, type Registro, texto } from '../../../runtime/registro';

/** The server keeps a colour in its place: only the first of these comes back from there. */
const COLOR_DE_TIPO = { reunion: '#8B5CF6', personal: '#519BE9', evaluacion: '#519BE9', entrega: '#519BE9' };

export type TipoDeEntrada = keyof typeof COLOR_DE_TIPO;

export interface Entrada {
  /** The server's, or one of this device while the entry waits here. */
  id: string;
  titulo: string;
  descripcion: string;
  /** `YYYY-MM-DD` */
  fecha: string;
  /** `HH:MM`, or empty */
  hora: string;
  tipo: TipoDeEntrada;
}

/** Day and time are those that the text shows, whatever zone it names. */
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

/** An entry as the device keeps it, with what the server does not know of it. */
export function leerGuardada(guardada: Registro): Entrada {
  const tipo = texto(guardada, 'tipo');
  return {
    ...leerEntrada(guardada),
    fecha: texto(guardada, 'fecha'),
    hora: texto(guardada, 'hora'),
    tipo: esTipo(tipo) ? tipo : 'personal',
  };
}

/** Without an hour it starts with the day. */
export const inicioDe = ({ fecha, hora }: Entrada): string => `${fecha}T${hora || '00:00'}:00`;

/** An entry as the server takes it, and as it waits on the device. */
export function cuerpoDe(entrada: Entrada) {
  const { titulo, descripcion, tipo } = entrada;
  const inicio = inicioDe(entrada);
  return { titulo, descripcion, fecha_inicio: inicio, fecha_fin: inicio, color: COLOR_DE_TIPO[tipo] };
}

/** Whether the server's entry is the one that was sent. */
export function esLaMismaEntrada(enviada: Registro, delServidor: Registro): boolean {
  const [una, otra] = [leerEntrada(enviada), leerEntrada(delServidor)];
  return (['titulo', 'descripcion', 'fecha', 'hora'] as const).every((dato) => una[dato] === otra[dato]);
}

export const pedirAgenda = (): Promise<Entrada[]> =>
  pedir('/api/profesor-agenda', { leer: ({ data }) => listaDe(data, leerEntrada) });

const direccionDe = (id: string) => `/api/profesor-agenda/${encodeURIComponent(id)}`;

export const agregarEntrada = (entrada: Entrada) => intentar('/api/profesor-agenda', { cuerpo: cuerpoDe(entrada) });

export const cambiarEntrada = (entrada: Entrada) =>
  intentar(direccionDe(entrada.id), { metodo: 'PUT', cuerpo: cuerpoDe(entrada) });

export const eliminarEntrada = (id: string) => pedir(direccionDe(id), { metodo: 'DELETE' });
