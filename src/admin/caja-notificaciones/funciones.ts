const funciones = (marcar: (id: string) => unknown) => ({
  marcarAlertaAdminLeida: (id: string | number) => void marcar(String(id)),
});

/** Functions that this page offers to others under plain names. */
export type FuncionesDeNotificaciones = ReturnType<typeof funciones>;

export const publicarFunciones = (marcar: (id: string) => unknown): void =>
  void Object.assign(window, funciones(marcar));
