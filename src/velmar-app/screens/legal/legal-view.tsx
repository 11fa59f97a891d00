import type { Root } from '../../root/contract';
import { Icon } from '../comun/icon';
import { LegalModal, withAcceptance } from './legal-modal';

export const LegalView = ({ root: { user, setUser, showView } }: { root: Root }) => (
  <div class="mx-auto max-w-[860px] space-y-3">
    <button type="button" class="tesmor-btn" onClick={() => showView('perfil')}>
      <Icon name="arrow_back" />
      Volver a Mi perfil
    </button>
    <LegalModal
      modoPaginaCompleta
      aceptacionActual={user.aceptacionTerminos}
      nombreUsuario={user.nombre}
      emailUsuario={user.email}
      onAceptarTerminos={(accepted) => accepted && setUser(withAcceptance(user, accepted))}
    />
  </div>
);
