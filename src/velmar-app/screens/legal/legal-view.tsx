import type { UserProfile } from '../../data/planning-records';
import { Icon } from '../comun/icon';
import { LegalModal, withAcceptance } from './legal-modal';

interface LegalViewProps {
  user: UserProfile;
  onUser(user: UserProfile): void;
  onBack(): void;
}

export const LegalView = ({ user, onUser, onBack }: LegalViewProps) => (
  <div class="mx-auto max-w-[860px] space-y-3">
    <button type="button" class="tesmor-btn" onClick={onBack}>
      <Icon name="arrow_back" />
      Volver a Mi perfil
    </button>
    <LegalModal
      modoPaginaCompleta
      aceptacionActual={user.aceptacionTerminos}
      nombreUsuario={user.nombre}
      emailUsuario={user.email}
      onAceptarTerminos={(accepted) => accepted && onUser(withAcceptance(user, accepted))}
    />
  </div>
);
