// Addresses of other screens, with what they are to open there.

export const AL_INICIO = { href: '/profesor/dashboard.html', ayuda: 'Volver al dashboard del profesor' };

type Id = string | number;

const con = (pagina: string, parametros: Record<string, Id | undefined>) => {
  const puestos = Object.entries(parametros).flatMap(([nombre, id]) =>
    id ? `${nombre}=${encodeURIComponent(String(id).trim())}` : [],
  );
  return `/profesor/${pagina}.html${puestos.length ? `?${puestos.join('&')}` : ''}`;
};

/** The roll call; with a class it opens there, and with a student he is sent out on a pass. */
export const irAPaseDeLista = (idClase?: Id, idAlumno?: Id): string =>
  con('pase-lista', { horario: idClase, marcarBanio: idAlumno });

export const irACentroQr = (idClase?: Id): string => con('pantalla-qr', { clase: idClase });
