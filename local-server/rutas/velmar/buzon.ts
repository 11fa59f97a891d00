import {
  changedInboxItem,
  evaluateInboxItem,
  type InboxConversion,
  type InboxQuery,
  listInbox,
  taskOfInboxItem,
} from '../../../src/velmar-app/engine/inbox';
import type { InboxItem } from '../../../src/velmar-app/engine/planning-records';
import type { Escuela } from '../../area';
import { datos, exito } from '../../respuestas';
import { convertirPensamiento, guardarPensamiento } from '../../tienda/velmar/buzon';
import { enLugarDe, type Persona } from '../../tienda/velmar/persona';
import { bajo } from '../../vistas/nombres';
import { exigir, textoDe } from '../leer';
import { leerPropio, rutasPropias } from './ruta';

const vistaPendiente = (pendiente: InboxItem) => ({
  ...pendiente,
  ...bajo(pendiente.pensamiento, 'pensamiento', 'titulo'),
  ...bajo(pendiente.contextoNotas, 'contextoNotas', 'descripcion'),
  ...bajo(pendiente.categoriaSugerida, 'categoriaSugerida', 'categoria'),
  ...bajo(pendiente.complejidadNivel, 'complejidadNivel', 'nivelComplejidad'),
  ...bajo(pendiente.complejidadScore, 'complejidadScore', 'puntajeComplejidad'),
});

const leerPendiente = ({ buzon }: Persona, id: unknown) => leerPropio(buzon, 'idPendiente', id, 'Este pensamiento');

export function buzonVelmar(escuela: Escuela) {
  const { velmar, reloj } = escuela;
  const propia = rutasPropias(escuela);

  function cambiar(persona: Persona, antes: InboxItem, cambios: Partial<InboxItem>) {
    const pendiente = changedInboxItem(antes, cambios, reloj.ahora());
    persona.buzon = enLugarDe(persona.buzon, antes, pendiente);
    return vistaPendiente(pendiente);
  }

  propia('GET', '/buzon', ({ persona, consulta }) => {
    const estado = (consulta.estado || undefined) as InboxQuery['estado'];
    const { items, resumen } = listInbox(persona.buzon, { estado });
    return datos({ items: items.slice(0, Number(consulta.limite) || undefined).map(vistaPendiente), resumen });
  });

  propia('POST', '/buzon/evaluar', ({ cuerpo }) => datos(evaluateInboxItem(cuerpo)));

  propia('POST', '/buzon', ({ persona, cuerpo }) => {
    exigir(textoDe(cuerpo.pensamiento ?? cuerpo.titulo), 'Escribe o dicta primero tu pensamiento.');
    return datos(vistaPendiente(guardarPensamiento(velmar, persona, cuerpo)));
  });

  propia('PUT', '/buzon/:id', ({ persona, params, cuerpo }) =>
    datos(cambiar(persona, leerPendiente(persona, params.id), cuerpo)),
  );

  propia('DELETE', '/buzon/:id', ({ persona, params }) => {
    const pendiente = leerPendiente(persona, params.id);
    persona.buzon = persona.buzon.filter((uno) => uno !== pendiente);
    return exito('Pensamiento eliminado.');
  });

  propia('POST', '/buzon/:id/convertir', ({ persona, params, cuerpo }) => {
    const pendiente = leerPendiente(persona, params.id);
    const pedida = taskOfInboxItem(pendiente, cuerpo as unknown as InboxConversion, reloj.ahora());
    const tareaCreada = convertirPensamiento(velmar, persona, pendiente.idPendiente, pedida);
    return datos({ tareaCreada, pendiente: vistaPendiente(leerPendiente(persona, params.id)) });
  });
}
