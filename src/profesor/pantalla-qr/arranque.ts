import { ABIERTO_POR_OTROS, hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { alternarPantallaCompleta } from '../../runtime/plataforma/pantalla-completa';
import { alVolverOtroDia } from '../comun/horas';
import { prepararLectorDeCredenciales } from '../comun/lector-credenciales';
import { buscarClase, cargarClasesActivas, hayClases, idDeAhora, noSeSabe, ponerClases } from './clases';
import { precargarAlumnosClase } from './escaner/alumnos';
import {
  alternarLinterna,
  cambiarCamara,
  estaEscaneando,
  seguirConLaClaseElegida,
  startTeacherScanner,
  stopTeacherScanner,
} from './escaner/escaner';
import { estaProyectando, startProjection, stopProjection } from './proyector/proyeccion';

const REVISION_MS = 60_000;

/** Nobody has chosen a class: the hour does. */
let porLaHora = true;

const listaDelProyector = () => porId('select-clase', HTMLSelectElement);
const listaDelEscaner = () => porId('scanner-select-clase', HTMLSelectElement);

/** A phone cuts the name of the chosen class before it comes to the hours, which tell two lessons apart. */
function decirHoras(): void {
  for (const { id, value } of [listaDelProyector(), listaDelEscaner()])
    escribir(`${id}-horas`, buscarClase(value)?.horas ?? '');
}

/** Both halves are about the same lesson: who projects one and goes on to scan must not mark another. */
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

/** Goes on to the class that is on now. What runs is left alone. */
function seguirLaHora(): void {
  const id = idDeAhora();
  if (porLaHora && !estaProyectando() && !estaEscaneando() && id !== listaDelEscaner().value) elegirClase(id);
}

/** Shows one half of the page. What runs in the other one ends. */
function elegirMitad(mitad: 'proyector' | 'escaner'): void {
  const escanea = mitad === 'escaner';
  if (escanea) stopProjection();
  else stopTeacherScanner();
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

const proyectar = () =>
  startProjection(() => {
    porLaHora = true;
    void cargarClasesActivas(mostrarClases);
  });

/** A link from another screen may name a class: its code is shown as soon as the class is known. */
function atenderEnlace(): () => void {
  let pedida = new URLSearchParams(location.search).get('clase')?.trim() ?? '';
  return () => {
    if (!buscarClase(pedida)) return;
    elegirAMano(pedida);
    void proyectar();
    pedida = '';
  };
}

/** Ends what runs, and tells whether anything did. */
function retroceder(): boolean {
  const corria = estaEscaneando() || estaProyectando();
  stopTeacherScanner();
  stopProjection();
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
  alPulsar('btn-iniciar', () => (estaProyectando() ? stopProjection() : proyectar()));
  alPulsar('btn-pantalla-completa', () => alternarPantallaCompleta(porId('tarjeta-codigo')));
  alPulsar('btn-toggle-camara', () => (estaEscaneando() ? stopTeacherScanner() : startTeacherScanner()));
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
  setInterval(seguirLaHora, REVISION_MS);
  await prepararLectorDeCredenciales();
}
