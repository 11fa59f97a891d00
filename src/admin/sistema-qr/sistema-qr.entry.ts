import { tiraDeCifras } from '../../runtime/cifras';
import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type CifrasQr, pedirCifras } from '../comun/datos/sistema-qr';
import { cargarConfiguracion, prepararAjustes } from './ajustes';
import { prepararAlta } from './alta';
import { cargarDispositivos } from './dispositivos';
import { publicarFunciones } from './funciones';
import { LISTA, prepararGeneradores } from './generadores';
import { prepararHistorial } from './historial';
import { recargarConCifras } from './quitar';

function dibujarCifras({ generadores, dispositivos, checkinsHoy, tokensActivos }: CifrasQr) {
  escribir('actividad', `${checkinsHoy ?? 0} check-ins hoy`);
  return tiraDeCifras([
    { valor: generadores, leyenda: 'Generadores autorizados', detalle: 'Nodos emisores' },
    { valor: dispositivos, leyenda: 'Dispositivos vinculados', detalle: 'Smartphones activos' },
    { valor: checkinsHoy, leyenda: 'Check-ins hoy', detalle: 'Registros confirmados' },
    { valor: tokensActivos, leyenda: 'Tokens activos', detalle: 'TOTP en vigencia' },
  ]);
}

const cargarEstadisticas = () => cargarEn(porId('cifras'), pedirCifras, dibujarCifras);

iniciarPantalla(() => {
  publicarFunciones();
  const abrirModal = prepararAlta(() => recargarConCifras(LISTA));
  const { recargar: cargarGeneradores } = prepararGeneradores(abrirModal);
  const cargarHistorial = prepararHistorial();
  prepararAjustes();
  botonPorId('agregar').addEventListener('click', abrirModal);
  botonPorId('ver-generadores').addEventListener('click', cargarGeneradores);
  botonPorId('ver-dispositivos').addEventListener('click', cargarDispositivos);
  botonPorId('ver-historial').addEventListener('click', cargarHistorial);
  botonPorId('ver-configuracion').addEventListener('click', cargarConfiguracion);
  void cargarEstadisticas();
});
