import { porId } from '../../../runtime/elementos';
import { decirGrupo } from '../../../runtime/formato/grado';
import { ofrecer } from '../../../runtime/formulario/opciones';
import { textoElegido } from '../../../runtime/formulario/texto-elegido';
import type { Grado, Parte } from '../../comun/datos/estructura';
import type { Destinatarios } from './pasos';

const comoOpcion = ({ codigo, nombre }: Parte) => ({ id: codigo, nombre });

/** Prepares the lists that say who is charged. `alCambiar` hears of every other choice. */
export function prepararDestinatarios(alCambiar: () => void) {
  const lista = (id: string) => porId(id, HTMLSelectElement);
  const [nivel, grado, grupo, turno] = [lista('nivel'), lista('grado'), lista('grupo'), lista('turno')];
  /** Each choice narrows the next list. */
  const clase = [nivel, grado, grupo];
  let grados: Grado[] = [];

  const ofrecerGrados = () =>
    ofrecer(grado, grados.filter((uno) => uno.activo && (!nivel.value || uno.nivel === nivel.value)).map(comoOpcion));

  for (const [lugar, una] of clase.entries())
    una.addEventListener('change', () => {
      for (const siguiente of clase.slice(lugar + 1)) siguiente.value = '';
      ofrecerGrados();
      alCambiar();
    });
  turno.addEventListener('change', alCambiar);

  /** Names the group. Without a grade or a shift it is that group of all of them. */
  function nombrarGrupo(nombre: string): string {
    const hayVarios = turno.options.length > 2;
    const todos = [!grado.value && 'grados', !turno.value && hayVarios && 'turnos'].filter(Boolean).join(' y ');
    return todos ? `${decirGrupo(nombre)}, de todos los ${todos}` : nombre;
  }

  const enPalabras = (una: HTMLSelectElement) => {
    const nombre = textoElegido(una.id);
    if (!una.value) return [];
    return una === grupo ? nombrarGrupo(nombre) : nombre;
  };

  return {
    llenar(nuevos: Grado[], grupos: Parte[], turnos: Parte[]) {
      grados = nuevos;
      const niveles = new Set(grados.map((uno) => uno.nivel).filter(Boolean));
      ofrecer(
        nivel,
        [...niveles].map((uno) => ({ id: uno, nombre: uno })),
      );
      ofrecerGrados();
      ofrecer(grupo, grupos.map(comoOpcion));
      ofrecer(turno, turnos.map(comoOpcion));
    },
    leer: (): Destinatarios => ({
      nivel: nivel.value,
      grado: grado.value,
      grupo: grupo.value,
      turno: turno.value,
      enPalabras: [...clase, turno].flatMap(enPalabras).join(' → '),
    }),
  };
}
