/*
 * Stacks the three profile sections and connects them to the root: the first two replace the user
 * through `setUser`, and a completed deletion ends the session.
 */
import type { Root } from '../../root/contract';
import { AccountDeletion } from './account-deletion';
import { LegalRecord } from './legal-record';
import { PersonalData } from './personal-data';

export const ProfileTab = ({ root: { user, setUser, showView, endSession } }: { root: Root }) => (
  <div class="mx-auto max-w-[720px] space-y-4">
    <PersonalData user={user} onUser={setUser} />
    <LegalRecord user={user} onUser={setUser} onShowAll={() => showView('privacidad')} />
    <AccountDeletion email={user.email} onDeleted={endSession} />
  </div>
);
