namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Quests and tasks of the day, the week and the season.</summary>
    public static class Quests
    {
        public static readonly Call<QuestsRequestTO, QuestsResponseTO> Get = new("v/profile/quest/get") { changesNobody = true };
        public static readonly Call<IdTO, DropItemResponseListTO> Take = new("v/profile/quest/getReward");

        /// <summary>Replaces a quest that the player doesn't like.</summary>
        public static readonly Call<IdTO, QuestRerollResponseTO> Reroll = new("v/profile/quest/reroll");

        /// <summary>
        /// Replaces one quest, and returns the new one. Without an id it replaces the quests of the day, except those with a reward to take, and
        /// returns all quests.
        /// </summary>
        public static readonly Call<IdTO?, ModelTO> Replace = new("v/profile/quest/replace");

        public static readonly Call<DailyTakeTO, DropItemResponseListTO> TakeDaily
            = new("v/profile/quest/rewardDaily") { feature = FeatureId.Quests };
        public static readonly Call<MetaQuestRequestTO, MetaQuestsTO> GetTasks = new("v/profile/meta-quest") { isReadOnly = true };
        public static readonly Call<MetaQuestClaimRewardTO, DropItemResponseListTO> TakeTask = new("v/profile/meta-quest/claim-reward");
        public static readonly Call<MetaQuestClaimChestTO, DropItemResponseListTO> TakeTaskChest = new("v/profile/meta-quest/claim-chest");
    }
}
