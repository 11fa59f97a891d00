import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { accion } from '../../../runtime/listas/accion';
import { activarConcepto, type Concepto } from '../../comun/datos/cobranza/conceptos';
import { nombreDe } from './nombres';

interface Catalogo {
  releer: (concepto: Concepto) => Promise<Concepto>;
  recargar: () => void;
}

const PARA = {
  activar: { texto: 'Activar', estado: 'activado', tono: 'normal', icono: 'check_circle' },
  desactivar: { texto: 'Desactivar', estado: 'desactivado', tono: 'peligro', icono: 'block' },
} as const;

/** Button that switches a concept on or off. Name and price stay as they are by now, whoever has changed them. */
export function interruptor(concepto: Concepto, { releer, recargar }: Catalogo) {
  const verbo = concepto.activo ? 'desactivar' : 'activar';
  const { texto, estado, tono, icono } = PARA[verbo];
  const cambiar = () =>
    preguntarYHacer({
      titulo: `¿${texto} concepto?`,
      texto: `El concepto "${concepto.nombre}" será ${estado}`,
      confirmar: `Sí, ${verbo}`,
      tono,
      hacer: async () => activarConcepto(await releer(concepto), !concepto.activo),
      siFalla: `Error al ${verbo}`,
      hecho: `Concepto ${estado} correctamente`,
      alTerminar: recargar,
    });
  return accion({ icono, texto, leyenda: `${texto} ${nombreDe(concepto)}`, alPulsar: cambiar });
}
