import type { PluginListenerHandle } from '@capacitor/core';
import type {
  AdMobInitializationOptions,
  AdMobPlugin,
  AdMobRewardItem,
  BannerAdOptions,
  BannerAdPluginEvents,
  RewardAdPluginEvents,
} from '@capacitor-community/admob';
import { phonePlugin } from './phone-plugin';

/** Texts in place of the plugin's enums, whose values would bring its code into the page. */
type Plain<Options> = {
  [Name in keyof Options]: Options[Name] extends string | undefined
    ? `${NonNullable<Options[Name]>}`
    : Options[Name];
};

type Reward = Partial<AdMobRewardItem> | undefined;

export interface AdNetwork extends Pick<AdMobPlugin, 'hideBanner' | 'prepareRewardVideoAd'> {
  initialize(options: Plain<AdMobInitializationOptions>): Promise<void>;
  /** `margin` is the distance from the top edge, in density-independent pixels. */
  showBanner(options: Plain<BannerAdOptions>): Promise<void>;
  showRewardVideoAd(): Promise<Reward>;
  addListener?(
    event: `${BannerAdPluginEvents.SizeChanged | RewardAdPluginEvents.Dismissed}`,
    listener: (fact: unknown) => void,
  ): PluginListenerHandle | Promise<PluginListenerHandle>;
}

/** Browsers have none, and no ads. */
export function findAdNetwork(): AdNetwork | undefined {
  type Plugin = AdNetwork & Partial<Pick<AdMobPlugin, 'removeBanner'>>;
  const plugin = phonePlugin<Plugin>('AdMob') as Plugin | undefined;
  if (!plugin?.removeBanner) return plugin;
  return {
    ...plugin,
    // The plugin never answers when a banner that is only hidden shall show again.
    hideBanner: plugin.removeBanner,
    showRewardVideoAd: () => playToTheEnd(plugin),
  };
}

/** The plugin itself answers while the video still covers the game, and never when it is closed early. */
async function playToTheEnd(plugin: AdNetwork): Promise<Reward> {
  let reward: Reward;
  let closing: ReturnType<NonNullable<AdNetwork['addListener']>> | undefined;
  await new Promise<unknown>((resolve, reject) => {
    closing = plugin.addListener?.('onRewardedVideoAdDismissed', resolve);
    plugin.showRewardVideoAd().then(earned => {
      reward = earned;
    }, reject);
  });
  await (await closing)?.remove();
  return reward;
}
