import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearDiaYHora, leerMomento } from '../../../runtime/formato/fecha';
import { insignia, type Tono } from '../../../runtime/insignia';
import { pedirAlertasDeSeguridad } from '../../comun/datos/seguridad';
import { llenarListado } from '../tablero/listado';

const [MINUTO_MS, HORA, DIA] = [60_000, 60, 24 * 60];

/** Says how long ago something was; after a day, when. */
export function escribirHace(escrito: string, ahora = enLaEscuela()): string {
  const minutos = Math.max(0, Math.round((ahora.getTime() - leerMomento(escrito).getTime()) / MINUTO_MS));
  if (minutos < HORA) return `Hace ${minutos} min`;
  return minutos < DIA ? `Hace ${Math.round(minutos / HORA)} hrs` : formatearDiaYHora(escrito);
}

const TONOS: Record<string, Tono> = { error: 'bad', critical: 'bad', info: 'info' };

export const cargarAlertasSeguridad = () =>
  llenarListado({
    id: 'alertas-seguridad',
    cuenta: 'alertas-seg-badge',
    pedir: pedirAlertasDeSeguridad,
    clave: ({ momento, usuario }) => `${momento} ${usuario}`,
    siFalla: 'No se pudieron cargar las alertas.',
    siNoHay: '✅ No hay alertas de seguridad recientes.',
    columnas: [
      { titulo: 'Evento', papel: 'nombre', celda: ({ evento }) => evento },
      {
        titulo: 'Severidad',
        papel: 'estado',
        celda: ({ severidad }) => insignia(severidad, TONOS[severidad.toLowerCase()] ?? 'warn'),
      },
      { titulo: 'Usuario', celda: ({ usuario }) => usuario },
      { titulo: 'Recurso', celda: ({ recurso }) => recurso },
      { titulo: 'Fecha', celda: ({ momento }) => escribirHace(momento) },
    ],
  });
