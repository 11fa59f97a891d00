import type { UserProfile } from '../../data/planning-records';
import { AccountDeletion } from './account-deletion';
import { PersonalData } from './personal-data';

interface ProfileTabProps {
  user: UserProfile;
  onUser(user: UserProfile): void;
  onAccountDeleted(): void;
}

export const ProfileTab = ({ user, onUser, onAccountDeleted }: ProfileTabProps) => (
  <div class="mx-auto max-w-[720px] space-y-4">
    <PersonalData user={user} onUser={onUser} />
    <AccountDeletion email={user.email} onDeleted={onAccountDeleted} />
  </div>
);
