import { botonPorId, mostrar, porId } from '../../runtime/elementos';
import { esperar } from '../../runtime/esperar';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { escucharSegmentos } from '../../runtime/segmentos';
import { alPedirBusqueda, alPedirNuevo } from '../comun/atajos';
import { prepararBuzon } from '../comun/buzon-departamento/buzon';
import { JEFATURA } from '../comun/buzon-departamento/departamentos';
import { abrirModalEmitirAvisoDocente } from './avisos';
import { cargarMetricas } from './cifras';
import { cargarAlertasDiscrepancia, mostrarDiscrepanciasEn } from './discrepancias';
import { publicarFunciones } from './funciones';
import { type Docente, prepararPlantilla } from './plantilla';
import { cargarRadarClases } from './radar';

const VISTAS = 'vistas-jefatura';
const PACIENCIA_MS = 3000;

iniciarPantalla(async () => {
  let docentes: readonly Docente[] = [];
  const buzon = prepararBuzon(JEFATURA);
  const emitir = () => abrirModalEmitirAvisoDocente(docentes);

  let vista = 'radar';

  function colocar(): void {
    const enRadar = !['buzon', 'discrepancias', 'plantilla'].includes(vista);
    mostrar(enRadar, 'view-radar-section');
    mostrar(enRadar || vista === 'plantilla', 'view-plantilla-section');
    mostrar(vista === 'buzon', 'view-buzon-section');
    mostrarDiscrepanciasEn(enRadar ? 'radar' : vista);
  }

  function activarTab(elegida: string): void {
    vista = elegida;
    colocar();
    if (vista === 'buzon') void buzon.cargar();
  }

  publicarFunciones(buzon.marcar);
  escucharSegmentos(VISTAS, activarTab);
  botonPorId('btn-emitir-aviso').addEventListener('click', emitir);
  alPedirNuevo(emitir);
  alPedirBusqueda('buscar-docente');
  prepararPlantilla((recibidos) => {
    docentes = recibidos;
  });
  const discrepancias = cargarAlertasDiscrepancia();
  const pedida = new URLSearchParams(location.search).get('tab');
  if (pedida) {
    for (const uno of porId(VISTAS).querySelectorAll('button')) uno.ariaPressed = String(uno.value === pedida);
    activarTab(pedida);
  }
  // The banner of missing students stands above the classes: they wait a little for it, so that nothing moves.
  void Promise.race([discrepancias, esperar(PACIENCIA_MS)]).then(colocar);
  await Promise.all([cargarMetricas(), cargarRadarClases(), discrepancias, buzon.cargar()]);
});
