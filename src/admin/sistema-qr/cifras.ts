import { tiraDeCifras } from '../../runtime/cifras';
import { escribir, porId } from '../../runtime/elementos';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type CifrasQr, pedirCifras } from '../comun/datos/sistema-qr';

function dibujar({ generadores, dispositivos, checkinsHoy, tokensActivos }: CifrasQr) {
  escribir('actividad', `${checkinsHoy ?? 0} check-ins hoy`);
  return tiraDeCifras([
    { valor: generadores, leyenda: 'Generadores autorizados', detalle: 'Nodos emisores' },
    { valor: dispositivos, leyenda: 'Dispositivos vinculados', detalle: 'Smartphones activos' },
    { valor: checkinsHoy, leyenda: 'Check-ins hoy', detalle: 'Registros confirmados' },
    { valor: tokensActivos, leyenda: 'Tokens activos', detalle: 'TOTP en vigencia' },
  ]);
}

export const cargarEstadisticas = () => cargarEn(porId('cifras'), pedirCifras, dibujar);
