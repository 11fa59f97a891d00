/*
 * Plays a guardian who writes to teachers and reads notices, and gives what the store holds of
 * both. Letters are counted by account and text; `contarLeidos` then adds to the same map for the
 * accounts that `cuentas` names.
 */
import type { ServidorLocal } from '../../../local-server/arranque';
import { contarLeidos, leerAvisos } from './avisos';
import { cajaDeCarta, mandarCarta } from './cartas';
import { contar, type Dia, type Gente } from './dia';

async function escribir(dia: Dia) {
  const { page } = dia;
  const caja = cajaDeCarta(dia);
  const hilo = page.locator('#lista-hilos').getByRole('button').first();
  await dia.abrir('/tutor/mensajes.html', caja.or(hilo).first());
  // The page may open a conversation by itself or show only the list. Then the first one is
  // opened.
  if (!(await caja.isVisible())) await hilo.click();
  await mandarCarta(dia);
}

function cuentas({ escuelas }: ServidorLocal) {
  const { tienda } = escuelas.cuenta('tutor');
  // The second guardian must have an activated account.
  const otra = tienda.cuentas.find((una) => una.portal === 'tutor' && una.activada && una.usuario !== 'tutor');
  return ['tutor', otra?.usuario ?? ''];
}

/** Begins a letter that has waited until another day. */
const DIA_EN_QUE_SE_ESCRIBIO = /^\(Escrito el [^)]+\) /;

export const tutor: Gente = {
  cuentas,
  inicio: '/tutor/dashboard.html',
  acciones: {
    'writes to a teacher': escribir,
    'reads notices': leerAvisos('/tutor/notificaciones.html'),
  },
  enLaEscuela(escuela) {
    const { tienda } = escuela.escuelas.cuenta('tutor');
    const quien = (id: number) =>
      tienda.cuentas.find((una) => una.portal === 'tutor' && una.persona.Id === id)?.usuario;
    // Takes off the note of the day, so that a delayed letter has the text that was typed.
    const cartas = tienda.mensajes.map(({ Id_Tutor, Mensaje }) => ({
      quien: quien(Id_Tutor),
      texto: Mensaje.replace(DIA_EN_QUE_SE_ESCRIBIO, ''),
    }));
    const todo = contar(cartas);
    contarLeidos(todo, escuela, cuentas(escuela));
    return todo;
  },
};
