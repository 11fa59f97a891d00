import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { fallo } from '../../runtime/avisos/fallo';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import { leerCopia } from '../../runtime/copias';
import { porId } from '../../runtime/elementos';
import { escribirDia, formatearFechaCorta } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { insignia, type Tono } from '../../runtime/insignia';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { type Columna, tabla } from '../../runtime/listas/tabla';
import { colaDeJustificantes, type Justificante, pedirHistorial } from '../comun/datos/justificaciones';
import { claveDelAlumno } from '../comun/sesion';

const EN_EL_DISPOSITIVO = 'PENDIENTE_OFFLINE';

const TONOS: Record<string, Tono> = { aprobada: 'ok', rechazada: 'bad' };

const insigniaDe = ({ estado }: Justificante) =>
  estado === EN_EL_DISPOSITIVO
    ? insignia('Pendiente offline', 'warn', 'schedule')
    : insignia(estado.toUpperCase(), TONOS[estado.toLowerCase()]);

export const verDetalles = (texto: string) =>
  abrirDialogo({ icono: 'info', titulo: 'Detalle del justificante', texto: texto || 'Sin observaciones adicionales' });

/** Shows the text that a button of the list carries. */
export const verDetallesSeguro = ({ dataset: { detalle = '' } }: HTMLElement) => verDetalles(detalle);

const columnas: Columna<Justificante>[] = [
  { titulo: 'Fecha justificada', papel: 'nombre', celda: ({ fecha }) => escribirDia(fecha) },
  { titulo: 'Motivo', celda: ({ motivo }) => motivo },
  { titulo: 'Emisión', celda: ({ emision }) => escribirDia(emision) },
  { titulo: 'Estado', papel: 'estado', celda: insigniaDe },
  {
    titulo: 'Detalles',
    papel: 'acciones',
    celda: ({ fecha, detalle }) => html`
      <button type="button" class="tesmor-btn is-quiet is-icon" data-detalle=${detalle} title="Ver detalle"
        aria-label="Ver el detalle del ${escribirDia(fecha)}"
        @click=${({ currentTarget }: Event) => verDetallesSeguro(currentTarget as HTMLElement)}>${icono('info')}</button>`,
  },
];

/** Gives the requests that wait on the device. */
const enEspera = (): Justificante[] =>
  colaDeJustificantes
    .propias()
    .filter(({ negativa }) => !negativa)
    .map(({ fecha, motivo, detalle, timestamp }) => ({
      fecha,
      motivo,
      emision: formatearFechaCorta(timestamp),
      estado: EN_EL_DISPOSITIVO,
      detalle: detalle || 'Capturado en modo offline',
    }));

interface Historial {
  lista: Justificante[];
  /** Why the rest of the list is missing. */
  falta?: string;
}

const claveDeLaCopia = () => claveDelAlumno('tesmor_alumno_historial_justificaciones_');

/** Asks for the school's list. Where that was never loaded, requests that wait on the device are shown alone. */
const pedir = (): Promise<Historial> =>
  pedirHistorial().then(
    (lista) => ({ lista }),
    (error) => {
      if (!enEspera().length || leerCopia(claveDeLaCopia())) throw error;
      return { lista: [], falta: mensajeDe(error) };
    },
  );

function dibujar({ lista, falta }: Historial) {
  const filas = [...enEspera(), ...lista];
  if (!filas.length)
    return vacio({
      icon: icono('assignment'),
      title: 'No tienes solicitudes de justificantes registradas en el periodo.',
      description: '',
    });
  return html`
    ${tabla({ columnas, filas, clave: ({ fecha, emision, detalle }) => `${fecha} ${emision} ${detalle}` })}
    ${falta ? fallo(falta, recargarHistorial) : ''}`;
}

export const recargarHistorial = (): Promise<void> => recargar(porId('historial'));

export const cargarHistorial = (): Promise<void> =>
  cargarEn(porId('historial'), pedir, dibujar, claveDeLaCopia(), { seGuarda: ({ falta }) => !falta });
