import { escribir, mostrar, porId } from '../../runtime/elementos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { enviarSugerencia } from '../comun/datos/copiloto';

const FORMULARIO = 'form-copiloto-sugerencia';

/** Wires the form that sends suggestions to the school's management. */
export const prepararBuzon = (): void =>
  prepararFormulario(FORMULARIO, {
    mientras: 'Enviando...',
    conserva: true,
    async guardar({ tipo = '', titulo = '', descripcion = '' }) {
      const folio = await enviarSugerencia({ tipo, titulo, descripcion });
      escribir('sug-folio-text', `Folio Oficial: ${folio || '—'}`);
      mostrar(true, 'sug-exito-card');
      porId('sug-exito-card').scrollIntoView({ block: 'nearest' });
      porId(FORMULARIO, HTMLFormElement).reset();
    },
  });
