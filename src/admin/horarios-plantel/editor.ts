import { confirmar } from '../../runtime/avisos/confirmacion';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campoPorId, mostrar, porId } from '../../runtime/elementos';
import { type Datos, leerFormulario } from '../../runtime/formulario/campos';
import { mostrarMotivo } from '../../runtime/formulario/motivo';
import { ofrecerCatalogos } from '../comun/catalogos';
import {
  cambiarHorarioPlantel,
  crearHorariosPlantel,
  type HorarioPlantel,
  pedirHorariosPlantel,
  pedirSinAjuste,
} from '../comun/datos/horarios-plantel';
import { objetarHora, prepararCampoHora } from '../comun/horarios/campo-hora';
import { prepararDias } from '../comun/horarios/dias';
import { conError } from '../comun/horarios/fallo';
import { fallaDeHoras, MIENTRAS_TOLERA, toleraDemasiado } from './reglas';

const HORAS = ['entrada', 'salida', 'tolerancia', 'limite'];

async function aceptaTolerancia(datos: Datos, horario?: HorarioPlantel): Promise<boolean> {
  if (!toleraDemasiado(datos, horario)) return true;
  const acepta = await confirmar({
    titulo: `¿Tolerancia hasta las ${datos.tolerancia}?`,
    texto: MIENTRAS_TOLERA,
    confirmar: `Sí, hasta las ${datos.tolerancia}`,
    cancelar: 'Corregir',
    enfocaCancelar: true,
  });
  if (!acepta) mostrarMotivo(campoPorId('editor-tolerancia'), 'Escribe la hora hasta la que nadie llega tarde.');
  return acepta;
}

/** Prepares the form that adds a group's school days, several at once, and corrects them one by one. */
export function prepararEditor(alGuardar: () => unknown) {
  const dias = prepararDias('editor-dias');
  const dia = porId('editor-dia', HTMLSelectElement);
  // Runs before the form looks at its fields.
  porId('editor-datos').addEventListener('submit', () => {
    const [falla, motivo = ''] = fallaDeHoras(leerFormulario('editor-datos')) ?? [];
    for (const hora of HORAS) objetarHora(`editor-${hora}`, hora === falla ? motivo : '');
    if (!dia.required && !dias.marcados().length) dias.exigir('Debe seleccionar al menos un día aplicable');
  });
  for (const hora of HORAS) prepararCampoHora(`editor-${hora}`);
  const ficha = prepararFicha<HorarioPlantel>('editor', {
    titulo: (horario) => (horario ? 'Editar horario' : 'Agregar nuevo Horario'),
    alAbrir(horario) {
      dia.required = horario !== undefined;
      mostrar(!horario, 'editor-dias');
      mostrar(dia.required, 'editor-un-dia');
      void ofrecerCatalogos();
    },
    async releer({ id }) {
      const ahora = (await pedirHorariosPlantel()).find((horario) => horario.id === id);
      return ahora?.ajustado ? pedirSinAjuste(ahora) : ahora;
    },
    async guardar(datos, horario) {
      if (!(await aceptaTolerancia(datos, horario))) return false;
      if (!horario)
        return (await conError(crearHorariosPlantel(datos, dias.marcados()))) || 'Horarios creados correctamente';
      await conError(cambiarHorarioPlantel(horario.id, datos));
      return 'Horario actualizado correctamente';
    },
    alGuardar,
  });
  return {
    agregar: () => ficha.abrir(),
    editar: (horario: HorarioPlantel) => ficha.abrir(horario.ajustado ? () => pedirSinAjuste(horario) : horario),
  };
}
