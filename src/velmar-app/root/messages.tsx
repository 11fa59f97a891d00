import { useCallback, useState } from 'preact/hooks';
import { Icon } from '../screens/comun/icon';

interface MessageProps {
  text: string;
  onClose(): void;
}

/** Above everything, also above an open form: that keeps what was typed. */
export const Message = ({ text, onClose }: MessageProps) => (
  <div class="fixed inset-x-4 bottom-[calc(var(--tabbar-h)+16px)] z-[80] flex justify-center" role="alert">
    <div class="tesmor-toast is-error">
      <Icon name="error" />
      <span class="flex-1">{text}</span>
      <button type="button" class="tesmor-btn is-quiet" onClick={onClose}>
        Cerrar
      </button>
    </div>
  </div>
);

/** The last message stays until it is closed or the next one comes, which is heard also when it says the same. */
export function useMessage() {
  const [{ text, number }, setMessage] = useState({ text: '', number: 0 });
  const tell = useCallback((said: string) => setMessage((last) => ({ text: said, number: last.number + 1 })), []);
  return { tell, message: text && <Message key={number} text={text} onClose={() => tell('')} /> };
}
