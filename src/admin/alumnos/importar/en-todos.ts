// Changes all students of a list at once. Each change says what came of it, and tells whether there was any.
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import type { Informe } from '../../comun/datos/importacion';
import { asignarClase, type ClaseElegida, repararSexo } from './revision';

export function repararTodos({ filas }: Informe): boolean {
  if (!filas.filter(repararSexo).length) {
    void abrirDialogo({
      icono: 'info',
      titulo: 'Nada que reparar automáticamente',
      texto: 'Estas filas necesitan que corrijas sus datos a mano.',
    });
    return false;
  }
  void abrirDialogo({
    icono: 'success',
    titulo: '¡Auto-reparación completada!',
    texto: 'Se resolvieron las discrepancias biológicas conciliando el género oficial desde el CURP.',
    cierraEn: 2500,
  });
  return true;
}

export function asignarATodos({ filas }: Informe, clase: ClaseElegida): boolean {
  if (!Object.values(clase).some(Boolean)) {
    void abrirDialogo({
      icono: 'info',
      titulo: 'Selecciona opciones',
      texto: 'Elige un Grado, Grupo o Turno en los selectores antes de pulsar "Asignar a todos".',
    });
    return false;
  }
  asignarClase(filas, clase);
  void abrirDialogo({
    icono: 'success',
    titulo: '¡Asignación completada!',
    texto: `Se aplicaron los parámetros seleccionados a todos los ${filas.length} alumnos.`,
    cierraEn: 2000,
  });
  return true;
}
