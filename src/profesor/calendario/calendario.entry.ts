import { botonPorId, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { alEnviarse } from '../comun/dispositivo';
import { abrirModalEditar, prepararDialogo } from './agenda/dialogo';
import { cargarDatosIniciales, dibujar, recargarAgenda } from './carga';
import { abrirDia, prepararDia } from './dia';
import { cambiarMes, volverAHoy } from './estado';
import { renderizarCalendario, SIN_NOMBRES } from './mes';

function alPulsar(id: string, cambiar: () => void) {
  botonPorId(id).addEventListener('click', () => {
    cambiar();
    renderizarCalendario();
  });
}

void iniciarPantalla(() => {
  alPulsar('btn-mes-anterior', () => cambiarMes(-1));
  alPulsar('btn-mes-siguiente', () => cambiarMes(1));
  alPulsar('btn-hoy', volverAHoy);
  porId('dias-del-mes').addEventListener('click', ({ target }) => {
    const { entrada, dia } = (target instanceof Element && target.closest('button')?.dataset) || {};
    if (entrada) abrirModalEditar(entrada);
    if (dia) abrirDia(dia);
  });
  SIN_NOMBRES.addEventListener('change', renderizarCalendario);
  prepararDialogo();
  prepararDia();
  atenderPasosAtras({ dialogos: ['modal-evento', 'modal-dia'] });
  alEnviarse('agenda', recargarAgenda);
  window.renderizarCalendario = renderizarCalendario;
  dibujar();
  seguirReloj(dibujar, cargarDatosIniciales);
  addEventListener('online', () => void cargarDatosIniciales());
  void cargarDatosIniciales();
});
