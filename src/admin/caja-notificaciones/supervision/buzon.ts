// The reader's own inbox, with the alerts of all departments.
import { html } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { vacio } from '../../../runtime/avisos/vacio';
import { conEspera } from '../../../runtime/controles';
import { botonPorId, escribir, porId } from '../../../runtime/elementos';
import { leerFormulario } from '../../../runtime/formulario/campos';
import { icono } from '../../../runtime/icono';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { porPartes } from '../../../runtime/listas/por-partes';
import { pintarInsignias } from '../../../shell/avisos/contador';
import { esAceptada } from '../../comun/buzon-departamento/marca';
import { type Buzon, marcarLeida, marcarTodasLeidas, pedirBuzonPropio } from '../../comun/datos/alertas-personal';
import { tarjeta } from './tarjeta';

const MAXIMO = 99;
const INSIGNIAS_DEL_MARCO = '#notification-badge, #nav-notif-badge';
const FILTRO = 'filtro-alertas';

const sinAlertas = () =>
  vacio({
    icon: icono('check_circle'),
    title: 'No hay alertas de supervisión pendientes',
    description: 'Las incidencias de docentes, alumnos y tutores se reportarán en este panel.',
  });

const pedirElegidas = () => {
  const { alertas: elegidas = '' } = leerFormulario(FILTRO);
  return pedirBuzonPropio(elegidas === 'no-leidas' ? { soloNoLeidas: true } : { prioridad: elegidas });
};

export function prepararBuzon() {
  const lugar = porId('alertas-supervision');

  function dibujar(buzon: Buzon) {
    escribir('badge-supervision', buzon.sinLeer > MAXIMO ? `${MAXIMO}+` : buzon.sinLeer);
    pintarInsignias(INSIGNIAS_DEL_MARCO, buzon.sinLeer);
    return buzon.alertas.length
      ? html`<div class="divide-y divide-line border-t border-line">${porPartes(
          buzon.alertas,
          ({ id }) => id,
          (alerta) => tarjeta(alerta, marcar),
        )}</div>`
      : sinAlertas();
  }

  async function marcar(id: string): Promise<void> {
    if (await esAceptada(marcarLeida(id))) await recargar(lugar);
  }

  async function marcarTodo(): Promise<void> {
    if (!(await esAceptada(marcarTodasLeidas()))) return;
    mostrarNotificacion('Todas las alertas fueron marcadas como leídas', 'success', { dura: 2500 });
    await recargar(lugar);
  }

  const cargar = () => cargarEn(lugar, pedirElegidas, dibujar);
  porId(FILTRO).addEventListener('change', cargar);
  const todas = botonPorId('btn-marcar-todas');
  todas.addEventListener('click', () => conEspera(todas, 'Marcando...', marcarTodo));
  void cargar();

  return {
    marcar,
    /** Asks for the newest alerts. What is there stays until they come. */
    recargar: () => recargar(lugar),
  };
}
