namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Skill cards, talents and passive skills.</summary>
    public static class Skills
    {
        public static readonly Call<ModelTO, CraftDataSkillsTO> GetPrices = new("v/db/skillsCraft") { isReadOnly = true };
        public static readonly Call<ModelTO, BoostersDataTO> GetBoosters = new("v/db/boosters") { isReadOnly = true };
        public static readonly Call<ModelTO, PassiveSkillsTO> GetTree = new("v/db/passiveSkills") { isReadOnly = true };
        public static readonly Call<SelectHeroSkillTO, ModelTO> Equip = new("v/hero/skill/equip");
        public static readonly Call<UnequipHeroSkillTO, ModelTO> Unequip = new("v/hero/skill/unequip");
        public static readonly Call<SelectHeroTalentTO, HeroSkillsSelectedTO> ChooseTalent = new("v/hero/talent/select");

        /// <summary>Upgrades a card to its next level.</summary>
        public static readonly Call<CraftSkillTO, DropItemResponseTO> LevelUp = new("v/skill/upgrade");

        /// <summary>Buys a booster that the player doesn't have.</summary>
        public static readonly Call<ReplenishBoosterRequestTO, ModelTO> ReplenishBooster = new("v/market/replenishBooster");

        /// <summary>Learns a passive skill in the tree of one hero.</summary>
        public static readonly Call<CraftPassiveSkillTO, ModelTO> LearnForHero = new("v/profile/craftPassiveSkill");

        /// <summary>Learns a passive skill in the tree that all heroes share.</summary>
        public static readonly Call<SkillPassiveTO, ProfileResponseTO.PassiveTO> Learn
            = new("v/profile/passiveSkill/buy") { feature = FeatureId.Knowledge };

        public static readonly Call<ModelTO, ProfileResponseTO.PassiveTO> ResetTree = new("v/profile/passiveSkill/reset");
        public static readonly Call<TierAwardRequestTO, TierAwardTO> TakeTierReward = new("v/profile/openTierChest");
    }
}
