import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mostrar, porId } from '../../runtime/elementos';
import { llenarFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type ConfiguracionQr, guardarConfiguracion, pedirConfiguracion } from '../comun/datos/sistema-qr';

const FORMULARIO = 'ajustes';

function llenar(configuracion: ConfiguracionQr) {
  llenarFormulario(FORMULARIO, configuracion);
  mostrar(true, FORMULARIO);
  return '';
}

/** The form waits for the school's own settings: saving others over them would change how everybody's codes work. */
export function cargarConfiguracion(): Promise<void> {
  mostrar(false, FORMULARIO);
  return cargarEn(porId('lectura-de-ajustes'), pedirConfiguracion, llenar);
}

export const prepararAjustes = () =>
  prepararFormulario(FORMULARIO, {
    mientras: 'Guardando...',
    async guardar({ expiracion = '', refresco = '', horasDeLote = '', sinConexion, soloVinculados }) {
      await guardarConfiguracion({
        expiracion,
        refresco,
        horasDeLote,
        sinConexion: Boolean(sinConexion),
        soloVinculados: Boolean(soloVinculados),
      });
      mostrarNotificacion('Configuración guardada correctamente', 'success');
    },
  });
