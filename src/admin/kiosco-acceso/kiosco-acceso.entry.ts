import { porId } from '../../runtime/elementos';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { alternarPantallaCompleta } from '../../runtime/plataforma/pantalla-completa';
import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { ponerEnHora } from '../../runtime/sesion/hora-de-la-escuela';
import { atender } from './acceso';
import { ponerEnMarcha } from './barra';
import { escucharTeclas } from './lector';
import { renovarDeNoche } from './version-nueva';

const pantallaCompleta = () => alternarPantallaCompleta(document.documentElement);

ponerEnHora();
void iniciarSinSesion(() => {
  ponerEnMarcha();
  mantenerPantallaEncendida(new AbortController().signal);
  renovarDeNoche();
  escucharTeclas(atender, pantallaCompleta).forEach(atender);
  porId('btn-fullscreen').addEventListener('click', pantallaCompleta);
  console.info('[KIOSCO] Listo para leer credenciales.');
});
