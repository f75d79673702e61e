import { phonePlugin } from './phone-plugin';

export interface AdNetwork {
  initialize(options: {
    testingDevices: string[];
    initializeForTesting: boolean;
    tagForChildDirectedTreatment: boolean;
    maxAdContentRating: 'General' | 'Teen';
  }): Promise<unknown>;
  showBanner(options: {
    adId: string;
    adSize: string;
    position: string;
    /** Below the top edge, in density-independent pixels. */
    margin: number;
    isTesting: boolean;
  }): Promise<unknown>;
  hideBanner(): Promise<unknown>;
  prepareRewardVideoAd(options: { adId: string; isTesting: boolean }): Promise<unknown>;
  showRewardVideoAd(): Promise<{ amount?: number } | undefined>;
  addListener?(event: 'bannerAdSizeChanged', listener: (size: unknown) => void): unknown;
}

/** Browsers have none, and no ads. */
export const findAdNetwork = (): AdNetwork | undefined =>
  phonePlugin<AdNetwork>('AdMob') as AdNetwork | undefined;
