import { html } from 'lit-html';
import { traerParaAbrir } from '../../../runtime/dialogos/apertura';
import { preguntarYEnviar } from '../../../runtime/una-vez/enviar';
import { leerCampo, prepararBorrador } from '../../comun/borrador';
import { alertarTutores } from '../../comun/datos/monitoreo';
import { aulaEnLista } from '../aula';
import { pedirAulas } from '../filtros';
import { campoDelMensaje, leerMensaje } from './mensaje';

const GRUPO = 'alerta-grupo';

const borrador = prepararBorrador();

/** Sends a notice to all guardians of one class. */
export async function abrirModalAlertaTutores(): Promise<void> {
  const aulas = await traerParaAbrir(pedirAulas);
  if (!aulas) return;
  const grupos = aulas.registro.map((aula) => [aula.id, aulaEnLista(aula)] as const);
  await preguntarYEnviar({
    icono: undefined,
    titulo: 'Despacho de alerta preventiva a tutores',
    contenido: html`${borrador.lista(GRUPO, 'Seleccionar grupo destino:', [['', 'Elige un grupo'], ...grupos])}${campoDelMensaje(borrador)}`,
    confirmar: 'Despachar alerta masiva',
    mientras: ['Despachando alerta...'],
    leer() {
      const [grupo, mensaje] = [leerCampo(GRUPO, 'Selecciona un grupo'), leerMensaje()];
      return { que: ['TUTOR', grupo, mensaje], enviar: () => alertarTutores(grupo, mensaje) };
    },
    hecho: (texto) => ({ titulo: '¡Alerta despachada!', texto }),
    alTerminar: borrador.olvidar,
  });
}
