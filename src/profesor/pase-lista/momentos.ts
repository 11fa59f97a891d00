// Events of the screen. The parts that run beside the list listen to them.

type Oyente<Datos extends unknown[]> = (...datos: Datos) => unknown;

function momento<Datos extends unknown[] = []>() {
  const oyentes: Oyente<Datos>[] = [];
  return {
    escuchar: (oyente: Oyente<Datos>) => void oyentes.push(oyente),
    /** Tells all listeners. One that fails does not stop the others, nor the roll. */
    ocurre(...datos: Datos) {
      for (const oyente of oyentes) {
        try {
          oyente(...datos);
        } catch (error) {
          console.error('[Pase de lista]', error);
        }
      }
    },
  };
}

export const momentos = {
  /** The chosen day has classes, and they have come, from the server or from the device. */
  lleganLasClases: momento(),
  /** Another class or day is about to open. */
  seDejaLaClase: momento(),
  /** The students have come, from the server or from the device, and are about to be drawn. */
  llegaLaLista: momento(),
  /** The server does not let the teacher into the open class: the school may have given it to somebody else. */
  seNiegaLaClase: momento(),
  /** The class takes marks from now on. `enSilencio`: it was active before, and the teacher expects no notice. */
  seAbreLaClase: momento<[{ enSilencio: boolean }]>(),
  /** The teacher has closed the class. */
  seCierraLaClase: momento(),
  /** The list has been drawn: rows are in their new places, or there are none. */
  seDibujaLaLista: momento(),
};
