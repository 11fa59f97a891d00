import { pedir } from '../../runtime/peticiones/pedir';
import { idDe, listaDe, texto } from '../../runtime/registro';

export interface Opcion {
  id: string;
  nombre: string;
}

const LISTAS = {
  grados: { id: 'Id_Grado', nombre: 'NomGrado' },
  grupos: { id: 'Id_Grupo', nombre: 'Grupo' },
  turnos: { id: 'Id_Turno', nombre: 'Turno' },
};

/** The school's grades, groups or shifts, by which staff filter and place people. */
export function pedirCatalogo(catalogo: keyof typeof LISTAS): Promise<Opcion[]> {
  const campos = LISTAS[catalogo];
  return pedir(`/api/filtros/${catalogo}`, {
    leer: ({ data }) => listaDe(data, (una) => ({ id: idDe(una[campos.id]), nombre: texto(una, campos.nombre) })),
    siSeNiega: 'No se pudieron cargar los filtros.',
  });
}

/** Offers a catalogue in a select, after a choice that stands for none: "Todos los grados". */
export const ofrecer = (lugar: HTMLSelectElement, opciones: Opcion[], ninguna: string): void =>
  lugar.replaceChildren(new Option(ninguna, ''), ...opciones.map(({ id, nombre }) => new Option(nombre, id)));
