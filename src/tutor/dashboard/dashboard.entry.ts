import { html } from 'lit-html';
import { pedirUsuario } from '../../runtime/datos/usuario';
import { isNativeHost } from '../../runtime/direcciones/anfitrion';
import { escribir, porId } from '../../runtime/elementos';
import { escucharEventos } from '../../runtime/eventos';
import { trasLaPantalla } from '../../runtime/inicio/documento';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { porPartes } from '../../runtime/listas/por-partes';
import { registroDe, texto } from '../../runtime/registro';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { entrarDeNuevo } from '../../runtime/sesion/entrar-de-nuevo';
import { type Panel, pedirPanel } from '../comun/datos/panel';
import { copiaDelHijo, delHijo, idDelHijo, seTrataDe } from '../comun/hijo';
import { perfilGuardado } from '../comun/perfil-guardado';
import { esRolDeTutor } from '../comun/rol';
import { alHaberNovedades } from '../comun/sin-leer';
import { traerFaltas } from './faltas';
import { tarjetaDeHoy } from './hoy';
import { identidad } from './identidad';
import { indicadores } from './indicadores';
import { ultimosMovimientos } from './movimientos';

const CADA_MS = 300_000;

const panel = () => porId('panel');
const actualizar = () => void recargar(panel());

async function traerYDibujarFaltas(): Promise<void> {
  await traerFaltas();
  redibujar(panel());
}

async function preguntar(): Promise<Panel> {
  const datos = await delHijo(pedirPanel(idDelHijo()));
  seTrataDe(datos.hijo.id);
  void traerYDibujarFaltas();
  return datos;
}

function saludo({ tutor, hijo }: Panel) {
  const suNombre = perfilGuardado()?.nombre || 'Tutor';
  escribir('tutor-name', tutor || suNombre);
  return html`
    <div class="col-span-full">
      <p id="welcome-message">Hola ${suNombre}, aquí puede consultar la información de ${hijo.nombre || 'su hijo/a'}</p>
    </div>`;
}

const TARJETAS = [
  saludo,
  tarjetaDeHoy,
  identidad,
  (datos: Panel) => indicadores(datos, () => void traerYDibujarFaltas()),
  ultimosMovimientos,
];

/** Draws the cards from the top down: whether the child came shows first. */
const dibujar = (datos: Panel) =>
  porPartes(
    TARJETAS,
    (tarjeta) => String(TARJETAS.indexOf(tarjeta)),
    (tarjeta) => tarjeta(datos),
    2,
  );

/** Has somebody sign in anew where the session is no guardian's, whatever the device remembers. */
async function revisarRol(): Promise<void> {
  const { respuesta } = await pedirUsuario();
  const rol = texto(registroDe(respuesta.user), 'role', 'tipo', 'roleId', 'rol');
  if (rol && !esRolDeTutor(rol)) location.replace(entrarDeNuevo());
}

function mantenerAlDia(): void {
  escucharEventos({ refresh_dashboard: actualizar });
  seguirReloj(() => redibujar(panel()), actualizar);
  // The apps hear no live events.
  if (isNativeHost()) setInterval(() => document.hidden || actualizar(), CADA_MS);
}

// The frame counts notices from its start on: a child who passes the gate before the page hears events is seen, too.
alHaberNovedades(actualizar);

iniciarPantalla(async () => {
  void cargarEn(panel(), preguntar, dibujar, () => copiaDelHijo('dashboard'));
  await trasLaPantalla();
  mantenerAlDia();
  revisarRol().catch((error) => console.debug('[Tutor] No se sabe quién es:', error));
});
