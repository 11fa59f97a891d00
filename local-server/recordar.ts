/** Works each value out only once: reports ask for it with every student and lesson. */
export function recordar<Clave, Valor>(calcular: (clave: Clave) => Valor): (clave: Clave) => Valor {
  const sabidos = new Map<Clave, Valor>();
  return (clave) => {
    if (sabidos.has(clave)) return sabidos.get(clave) as Valor;
    const valor = calcular(clave);
    sabidos.set(clave, valor);
    return valor;
  };
}
