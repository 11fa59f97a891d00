import type { Marca } from '../modelo/asistencia';
import type { Tienda } from '../tienda/tienda';

/** Adds three marks whose lesson is gone: nobody can tell of which day they are. */
export function sembrarMarcasSueltas({ alumnos, marcas, nuevoId }: Tienda) {
  const suelta = (Id_Alumnado: number): [number, Marca] => [
    Id_Alumnado,
    { Id_Alumnado, Estado_Asistencia: 'PRESENTE', observaciones: null, hora: '08:00', metodo: 'MANUAL', capturada: 0 },
  ];
  marcas.set(nuevoId(), new Map([...alumnos.keys()].slice(0, 3).map(suelta)));
}
