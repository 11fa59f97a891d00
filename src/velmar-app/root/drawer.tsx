import { Icon } from '../screens/comun/icon';
import { CloseButton, Layer } from '../screens/comun/layer';
import { Logo } from '../screens/comun/logo';
import { whilePressed } from '../screens/comun/pressed';
import { Entries, type MenuProps, PortalLink } from './sidebar';

export function Drawer({ onClose, ...menu }: MenuProps & { onClose(): void }) {
  const show = (vista: string) => {
    onClose();
    menu.onShow(vista);
  };
  /** Signs out, and closes the menu only then: its button says that it takes a while. */
  const signOut = async () => {
    await menu.onSignOut();
    onClose();
  };
  return (
    <Layer label="Menú" class="justify-start" onClose={onClose}>
      <div class="flex h-full w-[min(86vw,320px)] flex-col gap-3 bg-surface py-3">
        <div class="flex items-center justify-between pr-3 pl-5">
          <Logo />
          <CloseButton label="Cerrar menú lateral" onClick={onClose} />
        </div>
        <nav class="flex min-h-0 flex-1 flex-col">
          <Entries label="Menú móvil Velmar" {...menu} onShow={show} />
        </nav>
        <div class="px-3">
          <PortalLink />
        </div>
        <button type="button" class="tesmor-btn mx-3" onClick={whilePressed(signOut)}>
          <Icon name="logout" />
          Cerrar sesión
        </button>
      </div>
    </Layer>
  );
}
