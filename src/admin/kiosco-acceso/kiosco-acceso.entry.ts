import { porId } from '../../runtime/elementos';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { alternarPantallaCompleta } from '../../runtime/plataforma/pantalla-completa';
import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { atender } from './acceso';
import { ponerEnMarcha } from './barra';
import { escucharTeclas } from './lector';
import { renovarDeNoche } from './version-nueva';

const pantallaCompleta = () => alternarPantallaCompleta(document.documentElement);

void documentoAnalizado().then(() => {
  ponerEnMarcha();
  mantenerPantallaEncendida(new AbortController().signal);
  renovarDeNoche();
  escucharTeclas(atender, pantallaCompleta);
  porId('btn-fullscreen').addEventListener('click', pantallaCompleta);
  console.info('[KIOSCO] Listo para leer credenciales.');
});
