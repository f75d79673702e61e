/** What a player without a cloud key shares; it names nobody. */
const PLACEHOLDERS = ['EMPIRE', 'CALCARION'];
const SHORTEST = 6;
const LONGEST = 10;

/** Friends invite with the first letters and digits of their cloud key. */
export const referralCodeOf = (userKey: string): string => lettersAndDigits(userKey);

/** The code as the server looks it up, or an empty text for one that can name nobody. */
export function readReferralCode(claim: unknown): string {
  const code = typeof claim === 'string' ? lettersAndDigits(claim) : '';
  return code.length < SHORTEST || PLACEHOLDERS.includes(code) ? '' : code;
}

const lettersAndDigits = (text: string) =>
  text
    .replace(/[^A-Za-z0-9]/g, '')
    .toUpperCase()
    .slice(0, LONGEST);
