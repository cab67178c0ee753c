namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Events, and the pass of the season.</summary>
    public static class Events
    {
        /// <summary>Returns all events and the season's pass. Later changes of the events come with the responses to other calls.</summary>
        public static readonly Call<ModelTO, ChallengesResponseTO> GetAll = new("v/profile/challenge/get") { isReadOnly = true, isShortLived = true };

        public static readonly Call<TakeChallengeStepCargoTO, TakeChallengeStepCargoResponseTO> TakeStep = new("v/profile/challenge/reward");
        public static readonly Call<TakeChallengeAllCargoTO, TakeChallengeStepCargoResponseTO> TakeAllSteps = new("v/profile/challenge/rewardAll");
        public static readonly Call<TakeChallengeGraphCargoTO,
            TakeChallengeStepCargoResponseTO> TakeGraphReward = new("v/profile/challenge/rewardGraph");

        /// <summary>Opens the chest that victories have filled.</summary>
        public static readonly Call<TakeChallengeAllCargoTO, TakeChallengeStepCargoResponseTO> OpenChest = new("v/profile/challenge/chest");
        public static readonly Call<TakeChallengeAllCargoTO, TakeChallengeStepCargoResponseTO> TakeRestOfSeason =
            new("v/profile/challenge/previousSeason/rewardAll");
        public static readonly Call<ResetHeroChallengeTO, ResetHeroChallengeResponseTO> RestartTrials = new("v/profile/challenge/resetHeroChallenge");
        public static readonly Call<BuyVictoryHeroChallengeTO, BuyVictoryHeroChallengeResponseTO> BuyVictory =
            new("v/profile/challenge/buyVictoryHeroChallenge");
        public static readonly Call<CustomRulesTakeRewardTO, CustomRulesTakeRewardResponseTO> TakeFromRules = new("v/profile/customRules/reward");
        public static readonly Call<LiveActivityQuestClaimRewardTO, SpinDropItemResponseListTO> TakeQuest =
            new("v/profile/liveActivity/quest/reward");

        /// <summary>Removes prizes that the player doesn't want from a small wheel, before its first spin.</summary>
        public static readonly Call<MiniRouletteConfirmRequestTO, MiniRouletteConfirmTO> ExcludePrizes = new("v/profile/miniRoulette/confirm");
        public static readonly Call<SpinRouletteRequestTO, RouletteDropItemResponseListTO> Spin = new("/v/roulette/spin");
        public static readonly Call<VideoRouletteRequestTO, RouletteDropItemResponseListTO> SpinForFree = new("/v/roulette/video");
        public static readonly Call<IdTO, MerchantsShopRollResponseTO> SpinReels = new("v/profile/merchant/spin");
    }
}
