/*
 * Starts the kiosk page: clock, screen kept on, nightly renewal, the reader and the guarded way
 * out. Codes flow from escucharTeclas into atender.
 */
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { alternarPantallaCompleta, ofrecerPantallaCompleta } from '../../runtime/plataforma/pantalla-completa';
import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { atajarSegundoClic } from '../../runtime/segundo-clic';
import { ponerEnHora } from '../../runtime/sesion/hora-de-la-escuela';
import { atender } from './acceso';
import { ponerEnMarcha } from './barra';
import { escucharTeclas } from './lector';
import { cuidarLaSalida } from './salir-del-kiosco';
import { renovarDeNoche } from './version-nueva';

ponerEnHora();
void iniciarSinSesion(() => {
  ponerEnMarcha();
  // Nobody keeps the controller, so the signal is not aborted while the page lives.
  mantenerPantallaEncendida(new AbortController().signal);
  renovarDeNoche();
  // Codes typed before this point come back as an array and go through atender too, in the order
  // they were read.
  escucharTeclas(atender, () => alternarPantallaCompleta(document.documentElement)).forEach(atender);
  atajarSegundoClic();
  cuidarLaSalida();
  ofrecerPantallaCompleta('btn-fullscreen', document.documentElement);
  console.info('[KIOSCO] Listo para leer credenciales.');
});
