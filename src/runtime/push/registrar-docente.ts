import { mostrarNotificacion } from '../avisos/notificacion';
import { registrarEnCalma } from './en-calma';
import { enviarDispositivo } from './enviar';
import { registrarTelefono } from './registrar-telefono';

const registrarSuTelefono = () =>
  registrarTelefono({
    portal: 'Profesor',
    enviar: enviarDispositivo,
    alLlegar: ({ title, body }) => mostrarNotificacion(title || 'Aviso escolar', 'info', { texto: body, dura: 8000 }),
    alPulsar({ data }) {
      const url = data?.url;
      if (typeof url === 'string' && url.startsWith('/profesor/')) location.href = url;
    },
  });

/** Registers a teacher's phone for messages of the phone's own service. */
export const registrar = (antes: Promise<unknown>) => registrarEnCalma(registrarSuTelefono, antes);
