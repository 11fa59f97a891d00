import { html, render } from 'lit-html';
import type { Icono } from '../../../estilos/iconos';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { formatearHoraCorta, SIN_HORA } from '../../../runtime/formato/hora';
import { icono } from '../../../runtime/icono';
import { type Activacion, sePuedeMarcar, state } from '../estado';
import { sesionAbierta } from '../sesion';

/** The notice over the list, with its one button. */
interface Aviso {
  tono: 'is-ok' | 'is-warn' | 'is-mute' | '';
  /** Without one the icon of the last notice stays. */
  icono?: Icono;
  titulo: string;
  etiqueta: string;
  mensaje: string;
  boton: 'btn-activar-clase' | 'btn-cerrar-clase' | 'btn-editar-clase' | 'btn-concluir-edicion';
}

const TONOS = ['is-ok', 'is-warn', 'is-mute'];
const BOTONES = ['btn-activar-clase', 'btn-cerrar-clase', 'btn-editar-clase', 'btn-concluir-edicion'];
const PARA_MARCAR = ['btn-todos-presentes', 'btn-todos-ausentes'];

const EN_EDICION: Aviso = {
  tono: 'is-warn',
  icono: 'edit',
  titulo: 'Modo de edición activo',
  etiqueta: 'En edición',
  mensaje:
    'Puedes modificar asistencias, justificar inasistencias o quitar retardos. Guarda los cambios antes de concluir.',
  boton: 'btn-concluir-edicion',
};

const REQUERIDA: Aviso = {
  tono: 'is-warn',
  titulo: 'Activación de clase requerida',
  etiqueta: 'Pendiente',
  mensaje: 'Para registrar asistencias y monitorear la puntualidad docente en tiempo real, activa la clase.',
  boton: 'btn-activar-clase',
};

const CERRADA_SOLA: Aviso = {
  tono: 'is-mute',
  icono: 'schedule',
  titulo: 'Clase concluida (Cierre automático)',
  etiqueta: 'Auto-cerrada',
  mensaje:
    'La sesión de clase fue finalizada automáticamente 5 minutos después de concluir el horario reglamentario. Puedes activar el modo edición si requieres hacer ajustes.',
  boton: 'btn-editar-clase',
};

const CERRADA: Aviso = {
  tono: 'is-mute',
  icono: 'check',
  titulo: 'Clase concluida',
  etiqueta: 'Concluida',
  mensaje:
    'La sesión de clase fue finalizada y las asistencias han sido consolidadas. Puedes editar la clase para justificar faltas o corregir retardos.',
  boton: 'btn-editar-clase',
};

function activa({ es_offline, hora_activacion, fecha_activacion, hora_inicio }: Activacion): Aviso {
  const hora = formatearHoraCorta(hora_activacion || fecha_activacion || hora_inicio);
  return es_offline
    ? {
        tono: 'is-warn',
        icono: 'warning',
        titulo: 'Sesión activa (Modo offline)',
        etiqueta: `Offline · ${hora}`,
        mensaje:
          'Sesión iniciada en tu dispositivo. Puedes registrar asistencias y escanear QR; todo se sincronizará automáticamente al restablecer conexión.',
        boton: 'btn-cerrar-clase',
      }
    : {
        tono: 'is-ok',
        icono: 'check_circle',
        titulo: 'Sesión de clase activa',
        etiqueta: `En curso · ${hora}`,
        mensaje: `Clase activada a las ${hora}. El pase de lista, escaneo QR y monitoreo de puntualidad están habilitados.`,
        boton: 'btn-cerrar-clase',
      };
}

function activable({ es_extemporaneo, es_en_curso, mensaje_estado }: Activacion): Aviso {
  const mensaje = mensaje_estado || 'Activa la clase ahora para habilitar el pase de lista de tus alumnos.';
  const comun = { icono: 'bolt', mensaje, boton: 'btn-activar-clase' } as const;
  if (es_extemporaneo)
    return {
      ...comun,
      tono: 'is-warn',
      titulo: 'Activación extemporánea disponible',
      etiqueta: 'Registro extemporáneo',
    };
  return es_en_curso
    ? { ...comun, tono: 'is-ok', titulo: 'Clase en curso pendiente de activación', etiqueta: 'En curso' }
    : { ...comun, tono: 'is-ok', titulo: 'Clase pendiente de activación', etiqueta: 'Activación disponible' };
}

const anticipada = ({ mensaje_estado, hora_inicio, ventana_inicio }: Activacion): Aviso => ({
  tono: '',
  icono: 'schedule',
  titulo: 'Clase programada',
  etiqueta: 'En espera',
  mensaje:
    mensaje_estado ||
    `La clase inicia a las ${formatearHoraCorta(hora_inicio)}. Podrás activarla a partir de las ${formatearHoraCorta(ventana_inicio)} (10 min antes).`,
  boton: 'btn-activar-clase',
});

/** Gives the notice that fits the class now. */
function avisoDeActivacion(): Aviso {
  const activacion = state.estadoActivacion ?? {};
  const { puede_activar, motivo_bloqueo, clase_cerrada, es_cierre_automatico } = activacion;
  if (state.modoEdicion) return EN_EDICION;
  if (state.claseActiva) return activa(activacion);
  if (puede_activar) return activable(activacion);
  if (motivo_bloqueo === 'ANTICIPADO') return anticipada(activacion);
  if (motivo_bloqueo === 'CERRADA_AUTO') return CERRADA_SOLA;
  if (clase_cerrada || motivo_bloqueo === 'CERRADA') return es_cierre_automatico ? CERRADA_SOLA : CERRADA;
  return motivo_bloqueo === 'EXPIRADO' ? { ...REQUERIDA, icono: 'warning' } : REQUERIDA;
}

let dibujo: Icono = 'warning';

/** Draws the button that activates the class. Before its time it says from when on. */
function prepararActivar() {
  const boton = porId('btn-activar-clase', HTMLButtonElement);
  const { motivo_bloqueo, ventana_inicio } = state.estadoActivacion ?? {};
  const desde = formatearHoraCorta(ventana_inicio);
  const esAntes = motivo_bloqueo === 'ANTICIPADO';
  boton.disabled = esAntes || state.activandoClase;
  if (state.activandoClase)
    render(html`<span class="contents *:animate-spin">${icono('sync')}</span>Activando clase...`, boton);
  else if (esAntes) render(html`${icono('schedule')}Disponible ${desde === SIN_HORA ? '10 min antes' : desde}`, boton);
  else render(html`${icono('play_arrow')}Activar clase`, boton);
}

/** Tells whether the server or the device has said how the class stands. */
const seSabeComoEsta = (): boolean =>
  Boolean(state.estadoActivacion || state.activandoClase || sesionAbierta()?.listaALaVista);

/** Shows whether the class is open, and the button for what can be done about it. */
export function mostrarActivacion(): void {
  mostrar(seSabeComoEsta(), 'banner-activacion-clase');
  const aviso = avisoDeActivacion();
  const banner = porId('banner-activacion-clase');
  for (const tono of TONOS) banner.classList.toggle(tono, tono === aviso.tono);
  dibujo = aviso.icono ?? dibujo;
  render(icono(dibujo), porId('badge-activacion-icono'));
  escribir('badge-activacion-titulo', aviso.titulo);
  escribir('badge-activacion-tag', aviso.etiqueta);
  escribir('badge-activacion-mensaje', aviso.mensaje);
  for (const boton of BOTONES) mostrar(boton === aviso.boton, boton);
  prepararActivar();
  for (const id of PARA_MARCAR) porId(id, HTMLButtonElement).disabled = !sePuedeMarcar();
}

const CUENTAS = [
  ['presentes', 'Presentes', 'is-ok'],
  ['ausentes', 'Ausentes', 'is-bad'],
  ['retardos', 'Retardos', 'is-warn'],
  ['justificados', 'Justificados', 'is-info'],
] as const;

/** Offers to copy the marks of the same group's class right before this one. */
export function mostrarClaseAnterior(): void {
  const previa = state.clasePreviaConsecutiva;
  const hay = previa !== null && previa.registradas > 0;
  mostrar(hay, 'banner-clase-consecutiva');
  if (!hay) return;
  const { materia, inicio, fin, registradas, desglose } = previa;
  const horario = [inicio, fin].includes(SIN_HORA) ? '' : `${inicio} - ${fin}`;
  render(
    html`Esta sesión continúa con el mismo grupo inmediatamente después de <b>${materia || 'clase anterior'}</b> (${horario}).
      <span class="sr-only">Puedes transferir automáticamente las asistencias y registros ya tomados para ahorrar tiempo en el pase de lista.</span>`,
    porId('texto-clase-consecutiva'),
  );
  const cuentas = CUENTAS.filter(([cuenta]) => ['presentes', 'ausentes'].includes(cuenta) || desglose[cuenta] > 0);
  render(
    html`${cuentas.map(([cuenta, nombre, tono]) => html`<span class="tesmor-badge ${tono}">${desglose[cuenta]} ${nombre}</span>`)}Total: ${registradas} registros`,
    porId('desglose-clase-consecutiva'),
  );
}

/** Shows how many students have entered the school but are not in this class. */
export function mostrarEvasiones(): void {
  const cuantas = state.evasiones;
  escribir('radar-evasion-count', cuantas);
  render(
    html`<span class="@max-[1150px]/avisos:sr-only">Se han detectado </span><span class="@min-[1150px]/avisos:hidden" aria-hidden="true">Evasión: </span><b>${cuantas}</b><span class="@max-[1150px]/avisos:sr-only"> alumno(s) que ingresaron al plantel pero no están en el aula.</span>`,
    porId('banner-radar-evasion-texto'),
  );
  mostrar(cuantas > 0, 'btn-ver-radar-evasion', 'banner-radar-evasion');
}
