import type { UserProfile } from '../../data/planning-records';
import { AccountDeletion } from './account-deletion';
import { LegalRecord } from './legal-record';
import { PersonalData } from './personal-data';

interface ProfileTabProps {
  user: UserProfile;
  onUser(user: UserProfile): void;
  onShowLegal(): void;
  onAccountDeleted(): void;
}

export const ProfileTab = ({ user, onUser, onShowLegal, onAccountDeleted }: ProfileTabProps) => (
  <div class="mx-auto max-w-[720px] space-y-4">
    <PersonalData user={user} onUser={onUser} />
    <LegalRecord user={user} onUser={onUser} onShowAll={onShowLegal} />
    <AccountDeletion email={user.email} onDeleted={onAccountDeleted} />
  </div>
);
