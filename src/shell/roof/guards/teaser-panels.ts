interface Panel {
  title: string;
  subtitle: string;
  /** A tower or house in four stages of its growth. */
  upgrade?: { subject: 'aether' | 'townhall' | 'market'; stages: readonly string[] };
}

const BUILDING_STAGES = ['Foundation', 'Framing', 'Finishing', 'Powered'] as const;

/** The previews before the launch card. The one without stages shows the whole empire. */
export const PREVIEW_PANELS: readonly Panel[] = [
  {
    title: 'A Full 3D Empire — Built by Math',
    subtitle: 'Every problem you solve will build your kingdom in real 3D.',
  },
  {
    title: 'Channel the Aether',
    subtitle: 'A clean-energy tower that grows with your empire.',
    upgrade: { subject: 'aether', stages: ['Tier 1', 'Tier 2', 'Tier 3', 'Tier 4'] },
  },
  {
    title: 'Watch Your Empire Rise',
    subtitle: 'Foundation. Framing. Finishing. Power on.',
    upgrade: { subject: 'townhall', stages: BUILDING_STAGES },
  },
  {
    title: 'A Living, Breathing Kingdom',
    subtitle: 'Markets, libraries, workshops — all powered by what you learn.',
    upgrade: { subject: 'market', stages: BUILDING_STAGES },
  },
];
