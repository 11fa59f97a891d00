import { boton, porId } from '../../runtime/elementos';
import { alVolverAVerla } from '../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { alLlegarLoPendiente } from '../../runtime/pendientes/al-llegar';
import { pedirRiesgo } from '../comun/datos/riesgo';
import { colaDeTutorias } from '../comun/datos/tutoria';
import { claveDelAlumno, reconocerAlumno } from '../comun/sesion';
import { pedirTutoria } from './tutoria';
import { vistaDelRiesgo } from './vista';

const SIN_RED = {
  conCopia: 'Datos guardados localmente (modo offline).',
  sinCopia: 'No se pudo conectar con el servicio de alertas tempranas.',
};

const recargarRiesgo = () => recargar(porId('riesgo'));

iniciarPantalla(async () => {
  boton('solicitar').addEventListener('click', () => void pedirTutoria(recargarRiesgo));
  alLlegarLoPendiente(colaDeTutorias, recargarRiesgo);
  alVolverAVerla(recargarRiesgo);
  await cargarEn(porId('riesgo'), pedirRiesgo, vistaDelRiesgo, claveDelAlumno('tesmor_cached_ews_'), {
    seGuarda: ({ nivel }) => nivel !== undefined,
    sinRed: SIN_RED,
  });
}, reconocerAlumno);
