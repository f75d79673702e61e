import type { InAppReviewPlugin } from '@capacitor-community/in-app-review';
import { phonePlugin } from './phone-plugin';

/** Answers whether the phone could be asked; whether it then shows anything is its own affair. */
export function requestStoreReview(): boolean {
  const asked = phonePlugin<InAppReviewPlugin>('InAppReview')?.requestReview?.();
  asked?.catch(() => {
    // The player stays in the game, as after a closed review.
  });
  return asked !== undefined;
}
