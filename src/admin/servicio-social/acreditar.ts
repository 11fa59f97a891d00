import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { ponerEnFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { acreditarHoras, HORAS_REGLAMENTARIAS, type Prestador, pedirPadron } from '../comun/datos/servicio-social';

const ID = 'modal-acreditar';
const FORMULARIO = `${ID}-datos`;

/** Gives what opens the panel where the hours of a report are credited to a student. */
export function prepararAcreditacion(alAcreditar: () => unknown): (prestador: Prestador) => void {
  const panel = prepararPanel(ID, () => porId(FORMULARIO, HTMLFormElement).reset());
  let elegido: Prestador | undefined;

  function elegir(prestador: Prestador): void {
    elegido = prestador;
    const { nombre, horas } = prestador;
    ponerEnFormulario(FORMULARIO, { alumno: `${nombre} (${horas} / ${HORAS_REGLAMENTARIAS} hrs acumuladas)` });
  }

  /** Fails where the hours have changed: after a lost answer, or a faster colleague, a report would count twice. */
  async function revisarHoras({ id, nombre, horas }: Prestador): Promise<void> {
    const ahora = (await pedirPadron()).find((uno) => uno.id === id);
    if (!ahora || ahora.horas === horas) return;
    elegir(ahora);
    void alAcreditar();
    throw new Error(`${nombre} tiene ya ${ahora.horas} horas, no ${horas}. Revisa si este reporte está contado.`);
  }

  prepararFormulario(FORMULARIO, {
    mientras: 'Validando...',
    async guardar({ horas = '', reporte = '1', observaciones = '' }) {
      if (!elegido) return;
      const { id, nombre } = elegido;
      await revisarHoras(elegido);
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
    elegir(prestador);
    panel.abrir();
  };
}
