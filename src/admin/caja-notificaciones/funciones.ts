const funciones = (marcar: (id: string) => unknown) => ({
  marcarAlertaAdminLeida: (id: string | number) => void marcar(String(id)),
});

export type FuncionesDeNotificaciones = ReturnType<typeof funciones>;

export const publicarFunciones = (marcar: (id: string) => unknown): void =>
  void Object.assign(window, funciones(marcar));
