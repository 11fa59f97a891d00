import { Icon } from '../screens/comun/icon';
import { CloseButton, Layer } from '../screens/comun/layer';
import { Logo } from '../screens/comun/logo';
import { Entries, type MenuProps, PortalLink } from './sidebar';

/** The menu of a phone. */
export function Drawer({ onClose, ...menu }: MenuProps & { onClose(): void }) {
  const thenClose =
    <Args extends unknown[]>(action: (...args: Args) => void) =>
    (...args: Args) => {
      onClose();
      action(...args);
    };
  return (
    <Layer label="Menú" class="justify-start" onClose={onClose}>
      <div class="flex h-full w-[min(86vw,320px)] flex-col gap-3 bg-surface py-3">
        <div class="flex items-center justify-between pr-3 pl-5">
          <Logo />
          <CloseButton label="Cerrar menú lateral" onClick={onClose} />
        </div>
        <nav class="flex min-h-0 flex-1 flex-col">
          <Entries label="Menú móvil Velmar" {...menu} onShow={thenClose(menu.onShow)} />
        </nav>
        <div class="px-3">
          <PortalLink />
        </div>
        <button type="button" class="tesmor-btn mx-3" onClick={thenClose(menu.onSignOut)}>
          <Icon name="logout" />
          Cerrar sesión
        </button>
      </div>
    </Layer>
  );
}
