import { escribir, mostrar } from '../../../runtime/elementos';

/** Says how many entered the school but are not in this class. */
export function mostrarEvasiones(cuantas: number) {
  escribir('radar-evasion-count', cuantas);
  escribir(
    'banner-radar-evasion-texto',
    `Se han detectado ${cuantas} alumno(s) que ingresaron al plantel pero no están en el aula.`,
  );
  mostrar(cuantas > 0, 'btn-ver-radar-evasion', 'banner-radar-evasion');
}
