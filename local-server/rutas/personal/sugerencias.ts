import type { Area } from '../../area';
import { exito } from '../../respuestas';
import { decidirSugerencia, sugerenciasEn } from '../../tienda/sugerencias';
import { idDe, textoDe } from '../leer';

/** The staff decide on what people propose to the assistant. */
export const sugerencias: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/chat/sugerencias', 'personal', ({ consulta }) => ({
    success: true,
    sugerencias: sugerenciasEn(tienda, textoDe(consulta.estado, 'TODOS')).slice(0, Number(consulta.limit) || 30),
  }));

  ruta('PATCH', '/api/chat/sugerencias/:Id_Sugerencia', 'personal', ({ params, cuerpo }) => {
    decidirSugerencia(tienda, idDe(params.Id_Sugerencia), textoDe(cuerpo.estado));
    return exito();
  });
};
