import type { Alumno } from '../comun/datos/alumnos';
import type { ClaseEnSuDia } from '../comun/datos/listas';
import type { EstadoMarcado, Lote, MarcaPuesta } from '../comun/datos/pase-lista';

export interface Renglon {
  alumno: Alumno;
  /** The mark that the school has, or that waits on the device. */
  estado: EstadoMarcado | null;
}

/** A class on its day, with its marks until they are saved. It keeps them while another class is open. */
export interface Hoja extends ClaseEnSuDia {
  renglones: Renglon[];
  marcas: Map<string, EstadoMarcado>;
  observaciones: Map<string, string>;
  buscado: string;
}

export const estado = {
  hojas: new Map<string, Hoja>(),
  abierta: undefined as Hoja | undefined,
};

export function abrirHoja({ idClase, fecha }: ClaseEnSuDia): Hoja {
  const clave = `${fecha} ${idClase}`;
  const anterior = estado.hojas.get(clave);
  const hoja = anterior ?? {
    idClase,
    fecha,
    marcas: new Map(),
    observaciones: new Map(),
    renglones: [],
    buscado: '',
  };
  estado.hojas.set(clave, hoja);
  estado.abierta = hoja;
  return hoja;
}

export const estadoDe = ({ marcas }: Hoja, renglon: Renglon): EstadoMarcado | null =>
  marcas.get(renglon.alumno.id) ?? renglon.estado;

export function marcarTodos({ renglones, marcas }: Hoja, marca: EstadoMarcado): void {
  for (const { alumno } of renglones) marcas.set(alumno.id, marca);
}

/** Gives the class's figures. Who came late counts as present. */
export function contar(hoja: Hoja) {
  const estados = hoja.renglones.map((renglon) => estadoDe(hoja, renglon));
  const cuantos = (...buscados: EstadoMarcado[]) => estados.filter((uno) => uno && buscados.includes(uno)).length;
  const presentes = cuantos('PRESENTE', 'RETARDO');
  return {
    presentes,
    ausentes: cuantos('AUSENTE'),
    temporales: cuantos('TEMPORAL'),
    asistencia: estados.length ? Math.round((presentes / estados.length) * 100) : 0,
  };
}

/** Gives the marks to save, each with its remark. A remark without a mark is not sent. */
export const loteDe = ({ idClase, fecha, marcas, observaciones }: Hoja): Lote<EstadoMarcado> => ({
  id_horario_clase: idClase,
  fecha,
  asistencias: [...marcas].map(([id_alumnado, marca]) => ({
    id_alumnado,
    estado: marca,
    observaciones: observaciones.get(id_alumnado)?.trim() || null,
  })),
});

/** Takes in marks that have been saved. One that was changed meanwhile still has to be. */
export function asentar(
  { renglones, marcas }: Hoja,
  { asistencias }: { asistencias: MarcaPuesta<EstadoMarcado>[] },
): void {
  for (const { id_alumnado, estado: guardada } of asistencias) {
    const renglon = renglones.find(({ alumno }) => alumno.id === id_alumnado);
    if (renglon) renglon.estado = guardada;
    if (marcas.get(id_alumnado) === guardada) marcas.delete(id_alumnado);
  }
}
