import { botonPorId, mostrar } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { esperarPermisos } from '../comun/permisos';
import { prepararPeriodo } from './academico/riesgo';
import { adelantarEstadisticas } from './asistencia/estadisticas';
import { prepararModos } from './asistencia/modo';
import { empezarCiclo } from './ciclo';
import { dibujarCajon, prepararCajon } from './edicion/cajon';
import { prepararControles } from './edicion/controles';
import { ofrecerTarjetas } from './edicion/espacio';
import { alternarEdicion } from './edicion/modo';
import { moverConTeclas } from './edicion/orden';
import { prepararDiagnostico } from './ia/diagnostico';
import { cargarSugerenciaIARol, mostrarLetrero } from './ia/sugerencia';
import { ponerElUltimoAspecto, soltarAtajos } from './tablero/aspecto';
import { alColocar, colocarTarjetas, mostrarElUltimo, recordarEste } from './tablero/lienzo';
import { cargarPreferencias, decirSiNoSeLeyo } from './tablero/preferencias';

function prepararEdicion() {
  for (const id of ['btn-toggle-edit-mode', 'btn-empty-start-customizing'])
    botonPorId(id).addEventListener('click', alternarEdicion);
  prepararControles();
  prepararCajon();
  moverConTeclas();
  alColocar(ofrecerTarjetas);
  alColocar(dibujarCajon);
}

function decirSiHayRed() {
  const decir = () => mostrar(navigator.onLine, 'en-linea');
  for (const cambio of ['online', 'offline']) addEventListener(cambio, decir);
  decir();
}

iniciarPantalla(async () => {
  decirSiHayRed();
  prepararModos();
  prepararPeriodo();
  prepararEdicion();
  prepararDiagnostico();
  ponerElUltimoAspecto();
  const tablero = Promise.all([esperarPermisos(), cargarPreferencias()]);
  adelantarEstadisticas();
  void cargarSugerenciaIARol(tablero);
  if (mostrarElUltimo()) mostrarLetrero();
  await tablero;
  soltarAtajos();
  colocarTarjetas();
  decirSiNoSeLeyo();
  recordarEste();
  document.addEventListener('tesmor:permissions-loaded', colocarTarjetas);
  empezarCiclo();
});
