namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Quests and tasks of the day, the week and the season.</summary>
    public static class Quests
    {
        public static readonly Call<QuestsRequestTO, QuestsResponseTO> Get = new("v/profile/quest/get") { changesNobody = true };
        public static readonly Call<IdTO, DropItemResponseListTO> Take = new("v/profile/quest/getReward");

        /// <summary>Another quest instead of one that somebody doesn't like.</summary>
        public static readonly Call<IdTO, QuestRerollResponseTO> Reroll = new("v/profile/quest/reroll");

        /// <summary>
        /// Another one instead of one quest, which is the answer; or without a number instead of all of the day, and then all quests are.
        /// </summary>
        public static readonly Call<IdTO?, ModelTO> Replace = new("v/profile/quest/replace");

        public static readonly Call<DailyTakeTO, DropItemResponseListTO> TakeDaily = new("v/profile/quest/rewardDaily");
        public static readonly Call<MetaQuestRequestTO, MetaQuestsTO> GetTasks = new("v/profile/meta-quest") { onlyReads = true };
        public static readonly Call<MetaQuestClaimRewardTO, DropItemResponseListTO> TakeTask = new("v/profile/meta-quest/claim-reward");
        public static readonly Call<MetaQuestClaimChestTO, DropItemResponseListTO> TakeTaskChest = new("v/profile/meta-quest/claim-chest");
    }
}
