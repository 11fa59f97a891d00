import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { boton } from '../../runtime/elementos';
import { cerrarFinalizadas, procesarPendientes } from '../comun/datos/asistencia-clases';
import { loadDashboardData } from './recarga';

interface Accion {
  titulo: string;
  texto: string;
  confirmar: string;
  tono?: 'peligro';
  /** Gives how many it changed. */
  hacer: () => Promise<number>;
  hecho: (cuantos: number) => string;
}

const ACCIONES: Record<string, Accion> = {
  'btn-cerrar-clases-finalizadas': {
    titulo: '¿Cerrar clases?',
    texto: '¿Cerrar todas las clases que han finalizado según su horario?',
    confirmar: 'Sí, cerrar',
    tono: 'peligro',
    hacer: cerrarFinalizadas,
    hecho: (cuantas) => `Se cerraron ${cuantas} clases finalizadas`,
  },
  'btn-procesar-pendientes': {
    titulo: '¿Procesar pendientes?',
    texto: '¿Procesar todas las asistencias pendientes y aplicar reglas automáticas?',
    confirmar: 'Sí, procesar',
    hacer: procesarPendientes,
    hecho: (cuantos) => `Se procesaron ${cuantos} registros pendientes`,
  },
};

/** A refusal is told in the question. */
async function preguntar({ hacer, hecho, ...pregunta }: Accion) {
  const { confirmado, valor = 0 } = await abrirDialogo({
    ...pregunta,
    icono: 'warning',
    cancelar: 'Cancelar',
    alConfirmar: hacer,
  });
  if (!confirmado) return;
  mostrarNotificacion(hecho(valor), 'success');
  void loadDashboardData();
}

/** What is done with all classes of the day at once. */
export function prepararAcciones(): void {
  for (const [id, accion] of Object.entries(ACCIONES)) boton(id).addEventListener('click', () => preguntar(accion));
}
