// The buttons that fill or empty the whole table of final grades. They change only the draft, until the teacher saves.
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import { activas } from '../../comun/datos/calificaciones/actividades';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import { conClase } from '../clases/carga';
import { alDia, type ClaseCargada } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { preguntarNota } from '../notas/preguntar-nota';
import { type Apunte, apuntar } from '../sin-guardar/borrador';
import { promedioDeActividades } from './promedio';

function calificarATodos(clase: ClaseCargada, calificacion: string): void {
  apuntar(
    clase,
    clase.alumnos.map((alumno) => [alDia(clase, alumno), { calificacion }]),
  );
  dibujar();
}

/** Fills in final grades from the marks of the period's activities. */
export const copiarDeActividades = conClase((clase) => {
  if (!activas(clase.actividades).length)
    return abrirDialogo({
      icono: 'info',
      titulo: 'Sin actividades calificadas',
      texto:
        'No tienes actividades registradas en este periodo para calcular notas automáticas. Puedes ingresar las calificaciones directamente en la tabla.',
    });
  const promedios = clase.alumnos.flatMap((alumno): [AlumnoCalificado, Apunte][] => {
    const promedio = promedioDeActividades(alumno, clase.actividades);
    return promedio === undefined ? [] : [[alumno, { calificacion: escribirCalificacion(promedio) }]];
  });
  apuntar(clase, promedios);
  dibujar();
  return mostrarNotificacion(`Se transfirieron ${promedios.length} notas desde actividades`, 'success');
});

const asignarATodos = conClase(async (clase) => {
  const escrita = await preguntarNota({
    titulo: 'Asignar calificación masiva',
    pregunta: 'Ingresa la calificación que deseas asignar a todos los alumnos (0.0 a 10.0):',
    confirmar: 'Aplicar',
  });
  if (!escrita) return;
  const valor = leerCalificacion(escrita);
  if (valor === undefined || valor > 10) {
    mostrarNotificacion('Ingresa una calificación válida (0 a 10)', 'warning');
    return;
  }
  const calificacion = escribirCalificacion(valor);
  calificarATodos(clase, calificacion);
  mostrarNotificacion(`Calificación ${calificacion} asignada a todos`, 'success');
});

const limpiar = conClase(async (clase) => {
  const seguir = await confirmar({
    titulo: '¿Limpiar calificaciones?',
    texto: 'Se vaciarán las calificaciones ingresadas en la pantalla actual.',
    confirmar: 'Sí, limpiar',
  });
  if (!seguir) return;
  calificarATodos(clase, '');
  mostrarNotificacion('Campos limpiados', 'info');
});

export function prepararHerramientas(): void {
  porId('btn-copiar-actividades').addEventListener('click', copiarDeActividades);
  porId('btn-asignar-todos').addEventListener('click', asignarATodos);
  porId('btn-limpiar').addEventListener('click', limpiar);
}
