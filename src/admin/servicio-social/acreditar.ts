import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { llenarFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { acreditarHoras, HORAS_REGLAMENTARIAS, type Prestador } from '../comun/datos/servicio-social';

const ID = 'modal-acreditar';
const FORMULARIO = `${ID}-datos`;

/** Gives what opens the panel where the hours of one report are credited to a student. */
export function prepararAcreditacion(alAcreditar: () => unknown): (prestador: Prestador) => void {
  const panel = prepararPanel(ID, () => porId(FORMULARIO, HTMLFormElement).reset());
  let elegido: Prestador | undefined;
  prepararFormulario(FORMULARIO, {
    mientras: 'Validando...',
    async guardar({ horas = '', reporte = '1', observaciones = '' }) {
      if (!elegido) return;
      const { id, nombre } = elegido;
      await acreditarHoras(id, { horas: Number(horas), reporte: Number(reporte), observaciones });
      panel.cerrar();
      void alAcreditar();
      void abrirDialogo({
        icono: 'success',
        titulo: 'Horas acreditadas exitosamente',
        texto: `Se agregaron ${horas} horas del Reporte ${reporte} al expediente de ${nombre}.`,
        confirmar: false,
        cierraEn: 2000,
      });
    },
  });
  return (prestador) => {
    elegido = prestador;
    llenarFormulario(FORMULARIO, {
      alumno: `${prestador.nombre} (${prestador.horas} / ${HORAS_REGLAMENTARIAS} hrs acumuladas)`,
      reporte: '1',
    });
    panel.abrir();
  };
}
