import { ABIERTO_POR_OTROS, hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { ofrecerPantallaCompleta } from '../../runtime/plataforma/pantalla-completa';
import { alVolverOtroDia } from '../comun/horas';
import { prepararLectorDeCredenciales } from '../comun/lector-credenciales';
import {
  buscarClase,
  cargarClasesActivas,
  hayClases,
  hayQueCargarlas,
  idDeAhora,
  noSeSabe,
  ponerClases,
} from './clases';
import { precargarAlumnosClase } from './escaner/alumnos';
import {
  alternarLinterna,
  cambiarCamara,
  detenerEscaner,
  estaEscaneando,
  iniciarEscaner,
  seguirConLaClaseElegida,
} from './escaner/escaner';
import { detenerProyeccion, estaProyectando, iniciarProyeccion } from './proyector/proyeccion';

const REVISION_MS = 60_000;

/** The page follows the current class until the teacher chooses one. */
let porLaHora = true;

const listaDelProyector = () => porId('select-clase', HTMLSelectElement);
const listaDelEscaner = () => porId('scanner-select-clase', HTMLSelectElement);

/** Writes the hours of the chosen class below the lists: on a phone the class's name is cut before them. */
function decirHoras(): void {
  for (const { id, value } of [listaDelProyector(), listaDelEscaner()])
    escribir(`${id}-horas`, buscarClase(value)?.horas ?? '');
}

/** Chooses a class in both halves: whoever projects a class's code and then scans must not mark another class. */
function elegirClase(id: string): void {
  if (id) listaDelProyector().value = id;
  listaDelEscaner().value = id;
  decirHoras();
  void precargarAlumnosClase(id);
}

function elegirAMano(id: string): void {
  porLaHora = false;
  elegirClase(id);
  seguirConLaClaseElegida();
}

/** Chooses the current class, unless a projection or the camera is running. */
function seguirLaHora(): void {
  const id = idDeAhora();
  if (porLaHora && !estaProyectando() && !estaEscaneando() && id !== listaDelEscaner().value) elegirClase(id);
}

/** Shows one half of the page, and ends what runs in the other. */
function elegirMitad(mitad: 'proyector' | 'escaner'): void {
  const escanea = mitad === 'escaner';
  if (escanea) detenerProyeccion();
  else detenerEscaner();
  porId('tab-modo-proyector').setAttribute('aria-pressed', String(!escanea));
  porId('tab-modo-escaner').setAttribute('aria-pressed', String(escanea));
  mostrar(!escanea, 'panel-proyector-qr');
  mostrar(escanea, 'panel-escaner-docente');
}

function mostrarClases(): void {
  const proyector = listaDelProyector();
  ponerClases(proyector);
  const sinClases = noSeSabe() ? 'Error al cargar clases' : 'No tienes clases programadas hoy';
  if (!hayClases()) proyector.add(new Option(sinClases, ''));
  proyector.disabled = !hayClases() || estaProyectando();
  porId('btn-iniciar', HTMLButtonElement).disabled = !hayClases();
  mostrar(!hayClases() && !noSeSabe(), 'no-clases-warning');
  mostrar(noSeSabe(), 'clases-sin-respuesta');

  const escaner = listaDelEscaner();
  ponerClases(escaner, new Option('Seleccionar clase...', ''));
  seguirLaHora();
  if (!escaner.value && proyector.value) elegirClase(proyector.value);
  decirHoras();
}

function empezarDeNuevo(): void {
  porLaHora = true;
  void cargarClasesActivas(mostrarClases);
}

const proyectar = () => iniciarProyeccion(empezarDeNuevo);

/** Keeps the classes those of the hour, and of the day: the page stays open on the classroom's computer. */
function revisar(): void {
  if (estaProyectando() || estaEscaneando()) return;
  if (hayQueCargarlas()) empezarDeNuevo();
  else seguirLaHora();
}

/** Projects the code of the class that the page's address names, as soon as the classes are known. */
function atenderEnlace(): () => void {
  let pedida = new URLSearchParams(location.search).get('clase')?.trim() ?? '';
  return () => {
    if (!buscarClase(pedida)) return;
    elegirAMano(pedida);
    void proyectar();
    pedida = '';
  };
}

/** Ends projection and camera, and tells whether one was running. */
function retroceder(): boolean {
  const corria = estaEscaneando() || estaProyectando();
  detenerEscaner();
  detenerProyeccion();
  return corria;
}

function alPulsarEscape(evento: KeyboardEvent): void {
  if (evento.key !== 'Escape' || hayDialogoDelKit() || document.querySelector(ABIERTO_POR_OTROS)) return;
  if (!retroceder()) return;
  evento.preventDefault();
  evento.stopImmediatePropagation();
}

function conectarControles(): void {
  const alPulsar = (id: string, hacer: () => unknown) => porId(id).addEventListener('click', hacer);
  alPulsar('tab-modo-proyector', () => elegirMitad('proyector'));
  alPulsar('tab-modo-escaner', () => elegirMitad('escaner'));
  alPulsar('btn-iniciar', () => (estaProyectando() ? detenerProyeccion() : proyectar()));
  ofrecerPantallaCompleta('btn-pantalla-completa', porId('tarjeta-codigo'));
  alPulsar('btn-toggle-camara', () => (estaEscaneando() ? detenerEscaner() : iniciarEscaner()));
  alPulsar('btn-switch-camera', cambiarCamara);
  alPulsar('btn-toggle-torch', alternarLinterna);
  for (const lista of [listaDelProyector(), listaDelEscaner()])
    lista.addEventListener('change', () => elegirAMano(lista.value));
  window._tesmorCustomBackHandler = retroceder;
  addEventListener('keydown', alPulsarEscape, true);
  addEventListener('pagehide', retroceder);
}

export async function arrancar(): Promise<void> {
  conectarControles();
  alVolverOtroDia(() => location.reload());
  const seguirEnlace = atenderEnlace();
  await cargarClasesActivas(() => {
    mostrarClases();
    seguirEnlace();
  });
  setInterval(revisar, REVISION_MS);
  await prepararLectorDeCredenciales();
}
