import { prepararFicha } from '../../runtime/dialogos/ficha';
import { escribir } from '../../runtime/elementos';
import { registrarJustificacion } from '../comun/datos/detalle-alumno';
import type { AlumnoDelGrupo } from '../comun/datos/grupos';
import { copias, HASTA_ENTRAR } from '../comun/dispositivo';
import { enviarODejar } from '../comun/enviar-o-dejar';

const EN_ESPERA = {
  'sin red': 'Justificación guardada en el dispositivo (modo offline). Se sincronizará al volver la conexión.',
  'sin respuesta': 'Fallo de red: justificación guardada localmente. Se sincronizará automáticamente.',
  'sin sesión': HASTA_ENTRAR,
};

/** Prepares the dialog that justifies a student's absence, and gives the function that opens it. */
export function prepararJustificacion(alLlegar: (idAlumno: string) => unknown) {
  const ficha = prepararFicha<AlumnoDelGrupo>('justificar', {
    titulo: () => 'Nueva justificación',
    alAbrir: (alumno) => escribir('justificar-alumno', alumno?.nombre || '—'),
    async guardar({ principal_motivo = '', detalle = '', fecha_justificada = '' }, alumno) {
      const id_alumnado = alumno?.id ?? '';
      const falta = { id_alumnado, principal_motivo, detalle, fecha_justificada };
      const entrega = await enviarODejar(
        () => registrarJustificacion(falta),
        () => copias()?.encolarJustificacion(falta),
      );
      if ('espera' in entrega) return EN_ESPERA[entrega.espera];
      alLlegar(id_alumnado);
      return entrega.llegada || 'Justificación registrada';
    },
  });
  return ficha.abrir;
}
