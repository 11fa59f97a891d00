import { render } from 'lit-html';
import { fallo, salidaDe } from '../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { campoPorId, porId } from '../../runtime/elementos';
import { cuidarAlCerrar } from '../../runtime/formulario/cambios';
import { type Datos, leerFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { respetarLoAjeno } from '../../runtime/formulario/lo-ajeno';
import {
  conInterruptores,
  guardarPreferencias,
  type Preferencias,
  pedirPreferencias,
} from '../comun/datos/preferencias';
import { conSesion } from '../comun/sesion-terminada';

const FORMULARIO = 'preferencias';
const NO_SE_GUARDO = 'No se pudo guardar la configuración.';

/** Gives the settings as the form has them. Hours that the school doesn't have leave their fields alone. */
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

/** Requires both hours of the quiet time: without one of them nothing would be quiet. */
function exigirHoras(): void {
  const { checked } = campoPorId('silencioActivo');
  for (const hora of ['horaSilencioInicio', 'horaSilencioFin']) campoPorId(hora).required = checked;
}

/** Fills and saves the form. Only what was touched here replaces what another device has changed since. */
export async function prepararAjustes(): Promise<void> {
  const loAjeno = respetarLoAjeno(FORMULARIO);
  const decir = (aviso: unknown) => render(aviso, porId('sin-ajustes'));
  async function traer(): Promise<void> {
    loAjeno.ponerAlDia(paraElFormulario(await conSesion(pedirPreferencias())));
    decir('');
  }
  const abrir = (): Promise<void> =>
    traer().catch((error) => {
      console.warn('[Preferencias] Sin leer:', error);
      decir(fallo('No se pudieron cargar sus ajustes actuales.', abrir, salidaDe(error)));
      addEventListener('online', abrir, { once: true });
    });

  let hayCambios = false;
  const olvidar = () => {
    hayCambios = false;
  };
  const formulario = porId(FORMULARIO);
  formulario.addEventListener('input', () => {
    hayCambios = true;
  });
  cuidarAlCerrar(formulario, { hayCambios: () => hayCambios, olvidar });

  formulario.addEventListener('submit', exigirHoras);
  prepararFormulario(FORMULARIO, {
    mientras: 'Guardando...',
    async guardar() {
      try {
        await traer();
        const elegidas = leer(leerFormulario(FORMULARIO));
        await guardarPreferencias(elegidas);
        loAjeno.anotar(paraElFormulario(elegidas));
      } catch (error) {
        console.warn('[Preferencias] Sin guardar:', error);
        throw new Error(NO_SE_GUARDO, { cause: error });
      }
      olvidar();
      mostrarNotificacion('Configuración guardada correctamente.', 'success');
    },
  });
  await abrir();
}
