import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo, type OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { cerrarCicloEscolar } from '../../comun/datos/calificaciones/cierre';
import type { ClaseCargada } from '../clases/clase-cargada';
import { eleccion } from '../clases/eleccion';
import { publicacion } from '../rapida/publicar';
import { quedaSinGuardar } from '../sin-guardar/en-dispositivo';
import { quedanFinales } from '../sin-guardar/pendientes';

const PREGUNTA = {
  titulo: '¿Cerrar ciclo escolar?',
  contenido: html`
    <p>Esta acción promediará las calificaciones de <strong>todos los periodos del ciclo</strong> para cada alumno de este grupo y generará la calificación anual definitiva.</p>
    <p class="mt-3 text-sm text-warn-ink">Asegúrate de haber guardado y publicado las notas de todos los parciales.</p>`,
  confirmar: 'Sí, cerrar ciclo',
};

const FALTAN_CALIFICACIONES: OpcionesDialogo = {
  icono: 'warning',
  titulo: 'Hay calificaciones por enviar',
  texto:
    'Este dispositivo guarda calificaciones del grupo que aún no llegan al servidor. El ciclo no se cerró: faltarían en la calificación anual.',
  confirmar: 'Entendido',
};

/** Gives the names of the cycle's periods in which the group has unsaved grades or marks. The year's grade needs no remarks. */
function periodosSinGuardar(clase: ClaseCargada): string[] {
  const alumnos = clase.alumnos.map(({ id }) => ({ id }));
  return eleccion.catalogos.periodos
    .filter(({ idCiclo }) => idCiclo === clase.idCiclo)
    .filter(({ id }) => quedaSinGuardar({ ...clase, idPeriodo: id }, alumnos))
    .map(({ nombre }) => nombre);
}

const sinGuardar = (periodos: string[]): OpcionesDialogo => ({
  icono: 'warning',
  titulo: 'Hay calificaciones sin guardar',
  texto: `Escribiste calificaciones de este grupo que aún no guardas: ${periodos.join(', ')}. El ciclo no se cerró. Guárdalas antes, o descártalas con "Actualizar alumnos", en "Filtros manuales avanzados".`,
  confirmar: 'Entendido',
});

/** Closes the cycle, and gives the dialog that tells the teacher how that went. */
async function cerrar(clase: ClaseCargada): Promise<OpcionesDialogo | undefined> {
  if (await quedanFinales(clase)) return FALTAN_CALIFICACIONES;
  try {
    const procesados = await cerrarCicloEscolar(clase);
    return {
      icono: 'success',
      titulo: 'Ciclo escolar cerrado',
      texto: `Se consolidaron las calificaciones finales para ${procesados} alumnos.`,
    };
  } catch (error) {
    console.warn('[Calificaciones] Ciclo sin cerrar:', error);
    if (error instanceof PeticionRechazada) return { icono: 'error', titulo: 'Error', texto: error.message };
    mostrarNotificacion('Error de conexión', 'error');
    return undefined;
  }
}

/** Closes the school cycle of a class: the server makes the year's grades out of those of its periods. */
export async function cerrarCiclo(clase: ClaseCargada): Promise<void> {
  if (!clase.idCiclo) return mostrarNotificacion('No se pudo identificar el ciclo escolar', 'error');
  const boton = botonPorId('btn-cierre-ciclo');
  await conEspera(boton, 'Guardando calificaciones...', () => Promise.allSettled([publicacion]));
  const periodos = periodosSinGuardar(clase);
  if (periodos.length) return void abrirDialogo(sinGuardar(periodos));
  if (!(await confirmar(PREGUNTA))) return;
  const dicho = await conEspera(boton, 'Cerrando ciclo...', () => cerrar(clase));
  if (dicho) await abrirDialogo(dicho);
}
