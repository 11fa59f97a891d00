// A student's requests for tutoring, or for help of another kind.
import { Cola, type Desenlace } from '../../../runtime/pendientes/cola';
import { texto } from '../../../runtime/registro';
import { duenoDeLaSesion } from './perfil';

interface SolicitudDeApoyo {
  motivo: string;
  /** When it was written, in ISO form. */
  fecha: string;
}

/** The outbox of requests, of all students of the device in one list. */
export const colaDeTutorias = new Cola<SolicitudDeApoyo>({
  nombre: 'tutorias',
  clave: () => 'tesmor_ews_solicitudes_pendientes',
  dueno: duenoDeLaSesion,
  leer: (guardada) =>
    texto(guardada, 'motivo') ? { motivo: String(guardada.motivo), fecha: texto(guardada, 'fecha') } : undefined,
  peticion: ({ motivo }) => ({ direccion: '/api/alumno/ews/solicitar-intervencion', cuerpo: { motivo } }),
  // The school doesn't let this student ask.
  rechaza: (estado) => estado === 403,
  siSeNiega: 'Inténtalo de nuevo más tarde.',
  explicar: ({ motivo }, negativa) => ({
    icono: 'warning',
    titulo: 'Tu solicitud de tutoría no fue aceptada',
    texto: `${negativa} Escribiste: “${motivo}”`,
  }),
});

/** Asks for help. While the school is out of reach the request waits on the device. Fails with the school's reason. */
export const solicitarTutoria = (motivo: string): Promise<Desenlace> =>
  colaDeTutorias.entregar({ motivo, fecha: new Date().toISOString() });
