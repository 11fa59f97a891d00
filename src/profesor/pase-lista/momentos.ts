// Where the parts of the screen that run beside the list hear what happens to it.

type Oyente<Datos extends unknown[]> = (...datos: Datos) => unknown;

function momento<Datos extends unknown[] = []>() {
  const oyentes: Oyente<Datos>[] = [];
  return {
    escuchar: (oyente: Oyente<Datos>) => void oyentes.push(oyente),
    /** One part that fails keeps neither the others nor the roll from going on. */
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
  /** Another class or day is about to open. */
  seDejaLaClase: momento(),
  /** The students have come, from the server or from the device, and are about to be drawn. */
  llegaLaLista: momento(),
  /** The server won't have this teacher in the open class. It may be somebody else's by now. */
  seNiegaLaClase: momento(),
  /** Marks count from now on. `enSilencio`: the class was open already, the teacher expects no notice. */
  seAbreLaClase: momento<[{ enSilencio: boolean }]>(),
  /** The teacher has closed the class. */
  seCierraLaClase: momento(),
  /** The list has been drawn: rows are in their new places, or there are none. */
  seDibujaLaLista: momento(),
};
