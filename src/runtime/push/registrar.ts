import { mostrarNotificacion } from '../avisos/notificacion';
import { enviarDispositivo } from './enviar';
import { suscribirNavegador } from './navegador';
import { registrarTelefono } from './registrar-telefono';

export async function registrarNavegador(): Promise<void> {
  const subscription = await suscribirNavegador();
  if (subscription) await enviarDispositivo({ subscription });
}

/** Registers a teacher's phone for messages of the phone's own service. */
export const registrarTelefonoDelProfesor = () =>
  registrarTelefono({
    portal: 'Profesor',
    enviar: enviarDispositivo,
    alLlegar: ({ title, body }) => mostrarNotificacion(title || 'Aviso escolar', 'info', { texto: body, dura: 8000 }),
    alPulsar({ data }) {
      const url = data?.url;
      if (typeof url === 'string' && url.startsWith('/profesor/')) location.href = url;
    },
  });
