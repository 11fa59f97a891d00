import { insignia, type Tono } from '../../../runtime/insignia';
import { pedirAlertasDeSeguridad } from '../../comun/datos/seguridad';
import { llenarListado } from '../tablero/listado';
import { escribirHace } from './momento';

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
