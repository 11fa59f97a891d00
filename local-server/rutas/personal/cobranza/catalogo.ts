import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import type { Escuela, Permitido } from '../../../area';
import { datos, exito } from '../../../respuestas';
import { exigirRegla, idDe, textoDe } from '../../leer';

type Cuerpo = Record<string, unknown>;
type Campos<Uno> = { [Campo in keyof Uno]: (valor: unknown) => Uno[Campo] };

/** One of the treasury's catalogues. Bodies name its fields in small letters. */
export interface Catalogo<Uno extends object, Clave extends keyof Uno & string> {
  camino: string;
  clave: Clave;
  registros: () => Map<number, Uno>;
  leen: readonly Permitido[];
  escribe: Permitido;
  campos: Campos<Omit<Uno, Clave>>;
  /** Fields in which no two records may be the same, however they are written. */
  unicos: readonly (keyof Uno)[];
  /** Refuses a record that breaks a rule of its own. */
  revisar?: (uno: Uno) => void;
  textos: { creado: string; actualizado: string; eliminado: string; noExiste: string };
  ver?: (uno: Uno) => object;
  listar?: (todos: Uno[], consulta: Record<string, string | undefined>) => Uno[];
  enUso: (uno: Uno) => boolean;
  /** Takes a record out of use that can't be deleted, and says so, or refuses. */
  retirar: (uno: Uno) => string;
}

export const texto = (valor: unknown) => textoDe(valor);
export const textoONada = (valor: unknown) => textoDe(valor) || null;
export const siNo = (valor: unknown) => valor === true;
export const enteroONada = (valor: unknown) => Number.parseInt(textoDe(valor), 10) || null;

/** Reads the fields of a record. Those that the body leaves out stay as they were. */
function leerCampos<Uno extends object>(campos: Campos<Uno>, cuerpo: Cuerpo, anterior?: Uno): Uno {
  const leidos = Object.entries<(valor: unknown) => unknown>(campos).map(([campo, leer]) => {
    const escrito = cuerpo[campo.toLowerCase()];
    return [campo, anterior && escrito === undefined ? Reflect.get(anterior, campo) : leer(escrito)];
  });
  return Object.fromEntries(leidos) as Uno;
}

export function abrirCatalogo<Uno extends object, Clave extends keyof Uno & string>(
  { ruta, tienda }: Escuela,
  { camino, clave, registros, leen, escribe, campos, unicos, textos, ...catalogo }: Catalogo<Uno, Clave>,
) {
  const { ver = (uno: Uno) => uno, listar = (todos: Uno[]) => todos } = catalogo;
  function leerUno(id: unknown): Uno {
    const uno = registros().get(idDe(id));
    exigirRegla(uno, textos.noExiste);
    return uno;
  }

  function exigirUnico(campo: keyof Uno, uno: Uno) {
    const suyo = normalizarTextoBusqueda(uno[campo]);
    exigirRegla(suyo, 'Faltan datos obligatorios.');
    const otro = [...registros().values()].find(
      (cada) => cada[clave] !== uno[clave] && normalizarTextoBusqueda(cada[campo]) === suyo,
    );
    exigirRegla(!otro, `Ya existe un registro con «${uno[campo]}».`);
  }

  ruta('GET', camino, leen, ({ consulta }) => datos(listar([...registros().values()], consulta).map(ver)));

  ruta('POST', camino, escribe, ({ cuerpo }) => {
    const pedido = cuerpo[clave.toLowerCase()];
    const anterior = textoDe(pedido) ? leerUno(pedido) : undefined;
    const id = anterior ? idDe(pedido) : tienda.nuevoId();
    const uno = { [clave]: id, ...leerCampos(campos, cuerpo, anterior) } as unknown as Uno;
    for (const campo of unicos) exigirUnico(campo, uno);
    catalogo.revisar?.(uno);
    registros().set(id, uno);
    return exito(anterior ? textos.actualizado : textos.creado);
  });

  ruta('DELETE', `${camino}/:id`, escribe, ({ params }) => {
    const uno = leerUno(params.id);
    if (catalogo.enUso(uno)) return exito(catalogo.retirar(uno));
    registros().delete(idDe(params.id));
    return exito(textos.eliminado);
  });
}
