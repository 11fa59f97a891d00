import { porId } from '../../runtime/elementos';
import { marcarOpcion, mostrarRetroalimentacion } from '../comun/retroalimentacion';

/** Earlier answers keep their marks. */
export function evaluarClasificacion(boton: HTMLElement, esCorrecta: boolean): void {
  marcarOpcion(boton, esCorrecta);
  mostrarRetroalimentacion(
    porId('clasificacionFb'),
    esCorrecta
      ? {
          bien: true,
          encabezado: '¡Exacto!',
          texto:
            'Es un factor pull (presión económica y laboral externa) que impacta directamente la asistencia escolar de los lunes.',
        }
      : {
          bien: false,
          encabezado: 'Revisa con atención:',
          texto:
            'Los factores push se originan dentro del aula o plantel (clima escolar o métodos de enseñanza); en este caso, la causa raíz es el trabajo dominical en la comunidad.',
        },
  );
}

export function escucharClasificacion(): void {
  for (const boton of porId('opcionesClasificacion').querySelectorAll('button'))
    boton.addEventListener('click', () => evaluarClasificacion(boton, boton.dataset.correcta !== undefined));
}
