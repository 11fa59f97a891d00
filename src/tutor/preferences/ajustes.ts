import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { cuidarAlCerrar } from '../../runtime/formulario/cambios';
import { type Datos, leerFormulario, ponerEnFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { respetarLoAjeno } from '../../runtime/formulario/lo-ajeno';
import {
  conInterruptores,
  guardarPreferencias,
  type Preferencias,
  pedirPreferencias,
} from '../comun/datos/preferencias';

const FORMULARIO = 'preferencias';
const NO_SE_GUARDO = 'No se pudo guardar la configuración.';

/** As the form shows it: hours that the school doesn't have leave their fields alone. */
function paraElFormulario({ horaSilencioInicio, horaSilencioFin, ...interruptores }: Preferencias) {
  return {
    ...interruptores,
    silencioActivo: Boolean(horaSilencioInicio),
    ...(horaSilencioInicio && { horaSilencioInicio }),
    ...(horaSilencioFin && { horaSilencioFin }),
  };
}

const leer = ({ silencioActivo, horaSilencioInicio, horaSilencioFin, ...marcas }: Datos): Preferencias => ({
  ...conInterruptores((campo) => Boolean(marcas[campo])),
  ...(silencioActivo && { horaSilencioInicio, horaSilencioFin }),
});

/** Another device may have changed some of it since the page was opened: only what was touched here goes over that. */
export async function prepararAjustes(): Promise<void> {
  const loAjeno = respetarLoAjeno(FORMULARIO);
  const traer = async () => loAjeno.ponerAlDia(paraElFormulario(await pedirPreferencias()));

  let hayCambios = false;
  const olvidar = () => {
    hayCambios = false;
  };
  const formulario = porId(FORMULARIO);
  formulario.addEventListener('input', () => {
    hayCambios = true;
  });
  cuidarAlCerrar(formulario, { hayCambios: () => hayCambios, seEnvia: () => formulario.ariaBusy === 'true', olvidar });

  prepararFormulario(FORMULARIO, {
    mientras: 'Guardando...',
    async guardar() {
      try {
        await traer();
        const elegidas = leer(leerFormulario(FORMULARIO));
        await guardarPreferencias(elegidas);
        const guardadas = paraElFormulario(elegidas);
        ponerEnFormulario(FORMULARIO, guardadas);
        loAjeno.anotar(guardadas);
      } catch (error) {
        console.warn('[Preferencias] Sin guardar:', error);
        throw new Error(NO_SE_GUARDO);
      }
      olvidar();
      mostrarNotificacion('Configuración guardada correctamente.', 'success');
    },
  });
  try {
    await traer();
  } catch (error) {
    console.warn('[Preferencias] Sin leer:', error);
    mostrarNotificacion('No se pudieron cargar sus ajustes actuales.', 'error');
  }
}
