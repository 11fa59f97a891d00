/** A memo: works each value out only once, since reports ask for it with every student and lesson. */
export function recordar<Clave, Valor>(calcular: (clave: Clave) => Valor): (clave: Clave) => Valor {
  const sabidos = new Map<Clave, Valor>();
  return (clave) => {
    const sabido = sabidos.get(clave);
    if (sabido !== undefined || sabidos.has(clave)) return sabido as Valor;
    const valor = calcular(clave);
    sabidos.set(clave, valor);
    return valor;
  };
}
