import { useEffect, useState } from 'preact/hooks';
import { getSyncState, type SyncState, subscribeSyncState } from '../../data/sync-state';

export function useSyncState(): Readonly<SyncState> {
  const [state, setState] = useState(getSyncState);
  useEffect(() => subscribeSyncState(setState), []);
  return state;
}
