import { svg, type TemplateResult } from 'lit-html';
import type { SlotId } from './building-registry';

/** Drawn on 40 by 40 units, standing on the lower edge, lit from the left. */
export const BLD_ICONS: Record<SlotId, TemplateResult> = {
  oak_rampart: svg`
    <path fill="#d99a55" d="M2 40V14l4.5-7 4.5 7V10l4.5-7 4.5 7v30z"/>
    <path fill="#a9672f" d="M20 40V10l4.5-7 4.5 7v4l4.5-7 4.5 7v26z"/>
    <path fill="#5e3517" d="M10.5 13h1v27h-1zM19.5 10h1v14h-1zM28.5 13h1v27h-1zM2 17h36v2H2zM12 40V30a8 8 0 0 1 16 0v10z"/>
    <circle cx="23" cy="32" r="2" fill="none" stroke="#f8c23c" stroke-width="1.2"/>`,
  gold_mine: svg`
    <path fill="#b98a5a" d="M1 40C2 20 10 8 20 8v32z"/>
    <path fill="#8d6239" d="M39 40C38 20 30 8 20 8v32z"/>
    <path fill="#2a1a10" d="M12 40V28a8 8 0 0 1 16 0v12z"/>
    <path fill="#d99a55" d="M9 19h22v3.5H9zM10 22h3v18h-3zM27 22h3v18h-3z"/>
    <path fill="#f8c23c" d="M14 40l2-6 5-1 2 7zM30 40l2-5 4 1 1 4z"/>
    <path fill="#d2931c" d="M21 40l1-5 4 1 1 4z"/>`,
  windmill: svg`
    <path fill="#d99a55" d="M11 40l4-24h5v24z"/>
    <path fill="#a9672f" d="M29 40l-4-24h-5v24z"/>
    <path fill="#e2603c" d="M13 17l7-10 7 10z"/>
    <path fill="#5e3517" d="M17 40v-5a3 3 0 0 1 6 0v5z"/>
    <g transform="rotate(38 20 16)">
    <path fill="#fff3db" d="M19 0h6v13h-6zM15 19h6v13h-6zM4 11h13v6H4zM23 15h13v6H23z"/>
    </g>
    <circle cx="20" cy="16" r="3" fill="#b03d24"/>`,
  town_hall: svg`
    <path fill="#fff3db" d="M5 25h15v15H5zM17 12h3v6h-3z"/>
    <path fill="#dcc59b" d="M20 25h15v15H20zM20 12h3v6h-3z"/>
    <path fill="#e2603c" d="M2 26l18-11v11z"/>
    <path fill="#b03d24" d="M38 26L20 15v11z"/>
    <path fill="#f8c23c" d="M20 0c-1 4-6 5-6 9 0 3 3 4 6 4z"/>
    <path fill="#d2931c" d="M20 0c1 4 6 5 6 9 0 3-3 4-6 4z"/>
    <path fill="#5e3517" d="M16.5 40v-7a3.5 3.5 0 0 1 7 0v7z"/>
    <path fill="#2f86a8" d="M8 29h5v6H8zM27 29h5v6h-5z"/>`,
  cottage: svg`
    <path fill="#dcc59b" d="M27 7h5v11h-5z"/>
    <path fill="#d99a55" d="M7 21h13v19H7z"/>
    <path fill="#a9672f" d="M20 21h13v19H20z"/>
    <path fill="#e2603c" d="M2 23L20 5v18z"/>
    <path fill="#b03d24" d="M38 23L20 5v18z"/>
    <path fill="#5e3517" d="M11 40v-9a3.5 3.5 0 0 1 7 0v9z"/>
    <path fill="#f8c23c" d="M23 28h6v6h-6z"/>
    <circle cx="20" cy="16" r="2.6" fill="#fff3db"/>`,
  farm: svg`
    <path fill="#7cbf4e" d="M0 40l6-13h14v13z"/>
    <path fill="#559a3a" d="M40 40l-6-13H20v13z"/>
    <path fill="#3c7330" d="M7 40l4-13h1.5L9 40zM33 40l-4-13h-1.5L31 40z"/>
    <path fill="#f8c23c" d="M20 36h-6l3-12L8 11l5-1 1-5 4 2 2-5z"/>
    <path fill="#d2931c" d="M20 36h6l-3-12 9-13-5-1-1-5-4 2-2-5z"/>
    <path fill="#b03d24" d="M16 22h8v3.5h-8z"/>`,
  well: svg`
    <path fill="#a9672f" d="M9 14h3v16H9zM28 14h3v16h-3zM19.5 14h1v6h-1z"/>
    <path fill="#e2603c" d="M4 16L20 3v13z"/>
    <path fill="#b03d24" d="M36 16L20 3v13z"/>
    <path fill="#d99a55" d="M16 20h8l-1 6h-6z"/>
    <path fill="#b9c6c9" d="M7 29h13v11H7z"/>
    <path fill="#86999f" d="M20 29h13v11H20z"/>
    <path fill="#fff3db" d="M5 28h30v3H5z"/>`,
  quarry: svg`
    <path fill="#b9c6c9" d="M3 28h11v12H3zM21 28h10v12H21zM11 16h11v11H11z"/>
    <path fill="#86999f" d="M14 28h6v12h-6zM31 28h6v12h-6zM22 16h6v11h-6z"/>
    <path fill="#fff3db" d="M3 28h17v2H3zM21 28h16v2H21zM11 16h17v2H11z"/>
    <path fill="#a9672f" d="M29 5l2.4 1.2 7 20-2.6 1z"/>
    <path fill="#eef4f6" d="M19 11c3-8 13-11 20-6-7-1-14 1-20 6z"/>`,
  marketplace: svg`
    <path fill="#a9672f" d="M6 16h3v14H6zM31 16h3v14h-3z"/>
    <path fill="#d99a55" d="M4 29h16v11H4z"/>
    <path fill="#a9672f" d="M20 29h16v11H20z"/>
    <path fill="#fff3db" d="M7 6h26l5 11a3.6 3.6 0 0 1-7.2 0 3.6 3.6 0 0 1-7.2 0 3.6 3.6 0 0 1-7.2 0 3.6 3.6 0 0 1-7.2 0A3.6 3.6 0 0 1 2 17z"/>
    <path fill="#e2603c" d="M7 6h5.2l-3 11A3.6 3.6 0 0 1 2 17zM17.4 6h5.2l1 11a3.6 3.6 0 0 1-7.2 0z"/>
    <path fill="#b03d24" d="M27.8 6H33l5 11a3.6 3.6 0 0 1-7.2 0z"/>
    <path fill="#f8c23c" d="M20 24a5.5 5.5 0 0 0 0 11z"/>
    <path fill="#d2931c" d="M20 24a5.5 5.5 0 0 1 0 11z"/>`,
  bakery: svg`
    <path fill="#5e3517" d="M1 36h38v4H1z"/>
    <path fill="#e9b062" d="M20 14C9 14 3 22 3 31c0 3 2 5 5 5h12z"/>
    <path fill="#c4813a" d="M20 14c11 0 17 8 17 17 0 3-2 5-5 5H20z"/>
    <path fill="#fff3db" d="M9 28c0-4 2-7 5-9 0 4-2 7-5 9zM17 28c0-5 2-8 5-10 0 4-2 8-5 10zM25 29c0-4 2-7 5-8 0 3-2 6-5 8z"/>
    <path fill="#dcc59b" d="M15 11c-4-4 2-5 0-9 5 4-1 6 0 9zM23 11c-4-4 2-5 0-9 5 4-1 6 0 9z"/>`,
  school: svg`
    <path fill="#2f86a8" d="M1 15h38v23H23l-3 2-3-2H1z"/>
    <path fill="#fff3db" d="M20 15C15 10 9 9 4 11v23c5-2 11-1 16 3z"/>
    <path fill="#dcc59b" d="M20 15c5-5 11-6 16-4v23c-5-2-11-1-16 3z"/>
    <path fill="#a9672f" d="M10.5 17h2v3h3v2h-3v3h-2v-3h-3v-2h3zM7.5 28h9v1.6h-9z"/>
    <path fill="#e2603c" d="M26 11l5-1v18l-2.5-3-2.5 4z"/>`,
  shrine: svg`
    <path fill="#fff3db" d="M8 22h12v15H8z"/>
    <path fill="#dcc59b" d="M20 22h12v15H20z"/>
    <path fill="#86999f" d="M4 37h32v3H4z"/>
    <path fill="#e2603c" d="M3 23l17-12v12z"/>
    <path fill="#b03d24" d="M37 23L20 11v12z"/>
    <path fill="#f8c23c" d="M20 0c0 4-4 5-4 8a4 4 0 0 0 8 0c0-3-2-5-4-8z"/>
    <path fill="#2a1a10" d="M14 37v-6a6 6 0 0 1 12 0v6z"/>
    <path fill="#f8c23c" d="M20 28c0 3-3.5 4-3.5 6.5 0 2 2 2.5 3.5 2.5s3.5-.5 3.5-2.5S21 31 20 28z"/>`,
  sentinel_spire: svg`
    <path fill="#b9f3ff" d="M20 0l-9 12 4 22h5z"/>
    <path fill="#4cc3e6" d="M20 0l9 12-4 22h-5z"/>
    <path fill="#7fe0f7" d="M11 12l9 4v18h-5z"/>
    <path fill="#2f86a8" d="M29 12l-9 4v18h5z"/>
    <path fill="#b9c6c9" d="M11 34h9v6H8z"/>
    <path fill="#86999f" d="M29 34h-9v6h12z"/>`,
};
