import { porId } from '../../runtime/elementos';
import { alVolverAVerla } from '../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { type Incidencia, pedirIncidencias } from '../comun/datos/incidencias';
import { claveDelAlumno, reconocerAlumno } from '../comun/sesion';
import { firmar } from './firma';
import { publicarFunciones } from './funciones';
import { vistaDeIncidencias } from './vista';

const CON_COPIA = 'Modo offline — Mostrando historial de incidencias y reconocimientos guardados en tu dispositivo.';

iniciarPantalla(async () => {
  let mostradas: Incidencia[] = [];
  publicarFunciones(() => mostradas);
  const refrescar = () => void recargar(porId('incidencias'));
  addEventListener('online', refrescar);
  alVolverAVerla(refrescar);
  await cargarEn(
    porId('incidencias'),
    pedirIncidencias,
    (incidencias) => {
      mostradas = incidencias;
      return vistaDeIncidencias(incidencias, firmar);
    },
    claveDelAlumno('tesmor_alumno_cached_incidencias_'),
    { sinRed: { conCopia: CON_COPIA } },
  );
}, reconocerAlumno);
