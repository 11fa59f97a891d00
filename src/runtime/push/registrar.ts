import { mostrarNotificacion } from '../avisos/notificacion';
import { registrarEnCalma } from './en-calma';
import { enviarDispositivo } from './enviar';
import { suscribirNavegador } from './navegador';
import { tienePermiso } from './permiso';
import { registrarTelefono } from './registrar-telefono';

async function registrarSiQuiere(): Promise<void> {
  const subscription = (await tienePermiso()) && (await suscribirNavegador());
  if (subscription) await enviarDispositivo({ subscription });
}

export const registrarNavegador = (antes: Promise<unknown>) => registrarEnCalma(registrarSiQuiere, antes);

const registrarTelefonoDelProfesor = () =>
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
export const registrarTelefonoDocente = (antes: Promise<unknown>) =>
  registrarEnCalma(registrarTelefonoDelProfesor, antes);
