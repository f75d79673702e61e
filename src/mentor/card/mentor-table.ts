/**
 * Holds the fixed data of the mentors: names, colours and the lines on their cards, sorted by
 * event. The choice looks up its record here by id, the picker draws a button for each entry, and
 * the card draws a line from the list that belongs to its event. Ids also come from storage and
 * from saves, as values of unknown type, so isMentorId checks them before they serve as keys; the
 * choice falls back to archimedes for an unknown one.
 */
export type MentorId = 'archimedes' | 'sofia';

/**
 * The card's show takes a plain string and only casts it to this type, so a misspelt event is no
 * compile error there; it finds no list and no card comes.
 */
export type MentorEvent =
  | 'correct'
  | 'streak3'
  | 'streak5'
  | 'streak10'
  | 'wrong'
  | 'welcome'
  | 'levelup'
  | 'teaching'
  | 'hint'
  | 'compliment'
  | 'motivation';

export interface MentorRecord {
  /**
   * Equals the record's key in MENTORS. It is also what storage keeps and a part of the portrait's
   * file name, so a renamed id loses stored choices and needs renamed pictures.
   */
  id: MentorId;
  name: string;
  title: string;
  emoji: string;
  /** The mentor's colour: card border, name, marks of the choice. */
  border: string;
  bg: string;
  /**
   * Becomes the CSS scale of the portrait. A record without it gets 1; 1.28 draws the picture 28
   * percent larger.
   */
  portraitScale?: number;
  /**
   * What the card says. The voice says its own lines, chosen independently. `streak10` is said at
   * every streak from 10 on, also at one that the tome has saved, so its lines neither name a
   * number nor praise a run without a miss.
   */
  lines: Record<MentorEvent, readonly string[]>;
}

/**
 * The order of the entries is the order of the buttons in the picker. The type demands a record
 * for each id and a list for each event, so a new id or event does not compile until its entries
 * are here.
 */
export const MENTORS: Readonly<Record<MentorId, MentorRecord>> = {
  archimedes: {
    id: 'archimedes',
    name: 'Archimedes',
    title: 'The Wise Scholar',
    emoji: '📜',
    border: '#CD9B3A',
    bg: 'linear-gradient(135deg, #1a120b, #2d1f0a)',
    lines: {
      correct: [
        'Well reckoned, young ruler. Euclid would nod.',
        'Just so. A true answer needs no loud voice.',
        'Correct. Another stone lies straight in your wall.',
      ],
      streak3: ['One true answer upon another, young ruler. So a wall begins.'],
      streak5: ['A fine run of answers! Pythagoras would call it harmony.'],
      streak10: [
        'So many right answers! Even Thales would ask you for a lesson.',
        'Your answers stand like the pillars of a temple, young ruler.',
        'I stop my own work to watch. Such a streak is a rare sight.',
        'Euclid himself would put down his compass and clap.',
      ],
      wrong: ['I filled many tablets with errors before one held the truth. Look at it once more.'],
      welcome: ['Welcome, young ruler. Your city and your numbers have waited for you.'],
      levelup: ['A work is finished! Give me such a ruler, and I shall move the world.'],
      teaching: ['Sit with me, young ruler. We shall take it one step at a time.'],
      hint: ['Every hard problem is made of easy ones. Let us find the first.'],
      compliment: ['You think before you answer. Theano would have liked you in her school.'],
      motivation: ['Eratosthenes measured the whole Earth with a shadow. Small steps reach far.'],
    },
  },
  sofia: {
    id: 'sofia',
    name: 'Sofia',
    title: 'The Bright Mentor',
    emoji: '🌟',
    border: '#F472B6',
    bg: 'linear-gradient(135deg, #1a0b1f, #2d0a2d)',
    // Her figure fills less of its picture.
    portraitScale: 1.28,
    lines: {
      correct: [
        'YES! That was quick thinking!',
        'Nailed it! On to the NEXT one!',
        'Right again! You make it look EASY!',
      ],
      streak3: ['A STREAK! Do you feel that rhythm?'],
      streak5: ['What a RUN! Your brain is on FIRE!'],
      streak10: [
        'UNSTOPPABLE! That is not luck, that is YOU!',
        'You and the numbers? What a TEAM!',
        'Drum roll, please! The streak LIVES ON!',
        'Your streak goes on and ON! I am dancing over here!',
      ],
      wrong: ['Almost! Shake it off and look again. Mistakes make your brain GROW!'],
      welcome: ['There you ARE! Ready for a great round?'],
      levelup: ['You BUILT that! Look how far you have come!'],
      teaching: ['New trick coming up! Watch closely, then it is YOUR turn!'],
      hint: ['Stuck? No problem! Let us find the TRICK together!'],
      compliment: ['The way you stick with it? That is a real SUPERPOWER!'],
      motivation: ['Look at all those answers! Every single one made you STRONGER!'],
    },
  },
};

/**
 * Own keys only: with the in operator, a stored 'toString' would pass as a mentor.
 */
export const isMentorId = (id: unknown): id is MentorId =>
  typeof id === 'string' && Object.hasOwn(MENTORS, id);
