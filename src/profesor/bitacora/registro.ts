import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import { type Panel, prepararPanel } from '../../runtime/dialogos/panel';
import { campoPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { type Datos, leerFormulario, llenarFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { mostrarLoGuardado } from '../../runtime/listas/renovacion';
import { anotar, type NuevaAnotacion } from '../comun/datos/bitacora';
import { HASTA_ENTRAR } from '../comun/dispositivo';
import { enviarODejar } from '../comun/enviar-o-dejar';
import { vieneDe, volverCon } from '../comun/vuelta';
import { nombreDelAlumno, ofrecerAlumnos } from './alumnos';
import { cargarBitacora } from './lista';
import { dejarPendiente } from './pendientes';

const PANEL = 'modal-registro';
const FORMULARIO = 'modal-registro-datos';

/** How long the panel takes to slide in. */
const AL_ESTAR_ABIERTO_MS = 300;

/** Parameters of the page's address, with the words under which they begin the description. */
const LINEAS = { nombre: 'Alumno', clase: 'Clase', profesor: 'Profesor' };

const EN_ESPERA = 'Registro guardado localmente (se sincronizará al conectar)';

let panel: Panel;
/** The teacher came from the roll call, and goes back there after saving. */
let esperaElPase = false;

export function abrirModalRegistro(): void {
  panel.abrir();
  void ofrecerAlumnos();
}
export const cerrarModalRegistro = () => panel.cerrar();

const leer = (datos: Datos): NuevaAnotacion => ({
  id_alumnado: datos.id_alumnado ?? '',
  tipo: datos.tipo ?? '',
  categoria: datos.categoria ?? '',
  descripcion: datos.descripcion ?? '',
  severidad: datos.severidad || 'LEVE',
  notificar_tutor: Boolean(datos.notificar_tutor),
  canalizar_orientacion: Boolean(datos.canalizar_orientacion),
  timestamp_captura: Date.now(),
});

type Aviso = [mensaje: string, tipo: TipoNotificacion];

/** Saves an entry, on the server or else on the device, and gives the notice to show. Fails if the server refuses it. */
async function anotarOEsperar(anotacion: NuevaAnotacion): Promise<Aviso> {
  const entrega = await enviarODejar(
    () => anotar(anotacion),
    () => dejarPendiente(anotacion),
  );
  if ('espera' in entrega) return [entrega.espera === 'sin sesión' ? HASTA_ENTRAR : EN_ESPERA, 'info'];
  const { puntos, familiaSinCuenta } = entrega.llegada;
  const guardado = `Registro guardado${puntos ? ` (+${puntos} pts EWS)` : ''}`;
  return familiaSinCuenta
    ? [`${guardado}. Nadie de su familia tiene cuenta todavía: avisa por otro medio.`, 'warning']
    : [guardado, 'success'];
}

async function concluir(aviso: Aviso) {
  if (esperaElPase) volverCon(...aviso);
  else {
    mostrarNotificacion(...aviso);
    await mostrarLoGuardado(cargarBitacora);
  }
  panel.cerrar();
  llenarFormulario(FORMULARIO);
}

/** Shows the name of the student whose control number is in the form. */
function nombrar(alumno = '') {
  escribir('registro-nombre', alumno);
  mostrar(alumno !== '', 'registro-nombre');
}

/** Says so where an entry with a severity is still filed as a merit, as the form begins. */
function avisarDeMerito() {
  const { tipo, severidad } = leerFormulario(FORMULARIO);
  mostrar(tipo === 'Merito' && severidad !== 'LEVE', 'registro-severidad-ayuda');
}

/** Opens the form with what the page's address says of a student: so the roll call leads here. */
export function abrirDesdeEnlace(parametros: URLSearchParams): void {
  const leerParametro = (nombre: string) => parametros.get(nombre) ?? '';
  const alumno = leerParametro('alumno');
  if (!alumno && !leerParametro('autoOpen')) return;
  const lineas = Object.entries(LINEAS).map(
    ([nombre, dato]) => leerParametro(nombre) && `${dato}: ${leerParametro(nombre)}\n`,
  );
  llenarFormulario(FORMULARIO, {
    id_alumnado: leerParametro('matricula') || alumno,
    tipo: 'Observacion',
    descripcion: `${lineas.join('')}Reporte de incidencia:\n`,
  });
  nombrar(leerParametro('nombre'));
  esperaElPase = vieneDe('/profesor/pase-lista.html');
  panel.abrir();
  setTimeout(() => porId('registro-descripcion').focus(), AL_ESTAR_ABIERTO_MS);
}

export function prepararRegistro(): void {
  panel = prepararPanel(PANEL);
  prepararFormulario(FORMULARIO, {
    mientras: 'Guardando registro...',
    guardar: (datos) => anotarOEsperar(leer(datos)),
    alGuardar: concluir,
    conserva: true,
  });
  mostrar(false, 'registro-alumno-ayuda', 'registro-severidad-ayuda');
  const alumno = campoPorId('registro-alumno');
  alumno.addEventListener('input', () => nombrar(nombreDelAlumno(alumno.value)));
  porId(FORMULARIO).addEventListener('input', avisarDeMerito);
  porId(FORMULARIO).addEventListener('reset', () => {
    nombrar();
    mostrar(false, 'registro-severidad-ayuda');
  });
  porId('btn-nuevo-registro').addEventListener('click', abrirModalRegistro);
}
