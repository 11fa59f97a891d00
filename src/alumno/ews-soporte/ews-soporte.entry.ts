import { botonPorId, porId } from '../../runtime/elementos';
import { alVolverAVerla } from '../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { alLlegarLoPendiente } from '../../runtime/pendientes/al-llegar';
import { pedirRiesgo, type Riesgo } from '../comun/datos/riesgo';
import { colaDeTutorias } from '../comun/datos/tutoria';
import { claveDelAlumno, reconocerAlumno } from '../comun/sesion';
import { faltasQueQuedan, traerMargen } from './margen';
import { pedirTutoria } from './tutoria';
import { vistaDelRiesgo } from './vista';

const SIN_RED = {
  conCopia: 'Datos guardados localmente (modo offline).',
  sinCopia: 'No se pudo conectar con el servicio de alertas tempranas.',
};

const ponerMargen = () => traerMargen(() => redibujar(porId('riesgo')));
const recargarRiesgo = () => Promise.all([recargar(porId('riesgo')), ponerMargen()]);

iniciarPantalla(async () => {
  botonPorId('solicitar').addEventListener('click', () => void pedirTutoria(recargarRiesgo));
  alLlegarLoPendiente(colaDeTutorias, recargarRiesgo);
  alVolverAVerla(recargarRiesgo);
  void ponerMargen();
  const dibujar = (riesgo: Riesgo) => vistaDelRiesgo(riesgo, faltasQueQuedan());
  await cargarEn(porId('riesgo'), pedirRiesgo, dibujar, claveDelAlumno('tesmor_cached_ews_'), {
    seGuarda: ({ nivel }) => nivel !== undefined,
    sinRed: SIN_RED,
  });
}, reconocerAlumno);
