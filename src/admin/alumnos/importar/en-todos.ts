// Changes all students of a list at once. Each change says what came of it, and tells whether there was any.
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import type { Fila, Informe } from '../../comun/datos/importacion';
import { asignarClase, type ClaseElegida, loQueSeJunta, repararSexo } from './revision';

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

/** Asks where students of several groups would end up in one: a choice wins over what the file says. */
export async function aceptaJuntar(filas: readonly Fila[], clase: ClaseElegida): Promise<boolean> {
  const varios = loQueSeJunta(filas, clase);
  if (!varios.length) return true;
  return confirmar({
    titulo: '¿Todos en el mismo lugar?',
    texto: `El archivo trae varios ${varios.join(' y varios ')}. Los ${filas.length} alumnos quedarán en lo que elegiste arriba. Para conservar lo del archivo, deja esa lista sin elegir.`,
    confirmar: 'Sí, todos juntos',
    cancelar: 'Revisar',
    enfocaCancelar: true,
    tono: 'precaucion',
  });
}

export async function asignarATodos({ filas }: Informe, clase: ClaseElegida): Promise<boolean> {
  if (!Object.values(clase).some(Boolean)) {
    void abrirDialogo({
      icono: 'info',
      titulo: 'Selecciona opciones',
      texto: 'Elige un Grado, Grupo o Turno en los selectores antes de pulsar "Asignar a todos".',
    });
    return false;
  }
  if (!(await aceptaJuntar(filas, clase))) return false;
  asignarClase(filas, clase);
  void abrirDialogo({
    icono: 'success',
    titulo: '¡Asignación completada!',
    texto: `Se aplicaron los parámetros seleccionados a todos los ${filas.length} alumnos.`,
    cierraEn: 2000,
  });
  return true;
}
