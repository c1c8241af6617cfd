import { PLAYER_STATE, playerDocument } from '@/content/players/pages/page';
import { escapeHtml } from '@/lib/escape';

interface Sound {
  src?: string;
  autoplay?: boolean;
  loop?: boolean;
  muted?: boolean;
}

/** The browser's own player. It tells when it starts, also by itself, so that the other players stop. */
export const audioPage = ({ src, ...sound }: Sound) => {
  const flags = (['muted', 'loop', 'autoplay'] as const).filter((flag) => sound[flag]).join(' ');
  return playerDocument({
    head: '<style>body { margin: 0; } audio { display: block; width: 100%; max-height: 100vh; }</style>',
    body: `<audio id="player" controls preload="auto" controlsList="nodownload" src="${escapeHtml(String(src ?? ''))}" ${flags}></audio>`,
    script: `player = document.getElementById('player');
player.addEventListener('playing', function () { sendMessageToApp('${PLAYER_STATE.playing}'); });`,
  });
};
