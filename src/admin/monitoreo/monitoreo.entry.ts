import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { imprimir } from '../../runtime/impresion';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { abrirModalAlertaTutores } from './acciones/alerta-tutores';
import { abrirModalCitatorioDocente } from './acciones/citatorio';
import { cargarDashboardAdaptativo, iniciarTemporizador } from './carga';
import { filtrosElegidos, vincularEventosFiltros } from './filtros';
import { reconocerRol } from './rol';
import { escucharBusqueda } from './vistas/clases';
import { prepararAvisoDeRiesgo } from './vistas/riesgo';
import { seguirAulaElegida } from './vistas/semaforo';
import { anunciarListas } from './vistas/tabla';

const PERIODO_MS = 30_000;

const hora = formatoDeFecha('hh:mm:ss a.m.');

function iniciarReloj(): void {
  const marcar = () => !document.hidden && escribir('label-reloj-vivo', hora(enLaEscuela()));
  marcar();
  setInterval(marcar, 1000);
}

iniciarPantalla(async () => {
  iniciarReloj();
  anunciarListas();
  botonPorId('btn-accion-alerta-tutores').addEventListener('click', abrirModalAlertaTutores);
  botonPorId('btn-accion-citatorio-docente').addEventListener('click', abrirModalCitatorioDocente);
  botonPorId('btn-imprimir-reporte').addEventListener('click', () =>
    imprimir(porId('titulo-panel-vista').textContent, ...filtrosElegidos()),
  );
  escucharBusqueda();
  seguirAulaElegida();
  prepararAvisoDeRiesgo();
  const recargar = () => cargarDashboardAdaptativo(true);
  vincularEventosFiltros(recargar);
  botonPorId('btn-actualizar').addEventListener('click', recargar);
  await reconocerRol();
  iniciarTemporizador(PERIODO_MS);
  await recargar();
});
