using VL2.ServerApi;

namespace VL2.Online;

// Calls about skill cards, talents and passive skills.
public sealed partial class NetworkManager
{
    public static void GetCraftSkillsInfo(Action<ResponseData<CraftDataSkillsTO>>? callback = null)
        => Call(Calls.Skills.GetPrices, callback);

    public static void GetBoostersInfo(Action<ResponseData<BoostersDataTO>>? callback = null)
        => Call(Calls.Skills.GetBoosters, callback);

    public static void GetPassiveSkillsGraph(Action<ResponseData<PassiveSkillsTO>>? callback = null)
        => Call(Calls.Skills.GetTree, callback);

    /// <summary>Puts a card into a slot. The server counts slots from 1.</summary>
    public static void SkillEquip(int heroId, long skillId, int slotId, int talentIndex,
        Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Skills.Equip,
            new SelectHeroSkillTO { heroId = heroId, skillId = skillId, talentId = talentIndex, slot = slotId + 1 }, callback);

    public static void SkillUnequip(int heroId, int slotId, int talentIndex, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Skills.Unequip,
            new UnequipHeroSkillTO { heroId = heroId, talentId = talentIndex, slot = slotId + 1 }, callback);

    public static void TalentEquip(int heroId, int talentIndex, Action<ResponseData<HeroSkillsSelectedTO>>? callback = null)
        => Call(Calls.Skills.ChooseTalent, new SelectHeroTalentTO { heroId = heroId, talentId = talentIndex }, callback);

    /// <summary>Raises a card to its next level.</summary>
    public static void CraftSkill(long skillId, int level, Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call(Calls.Skills.LevelUp, new CraftSkillTO { skillId = skillId, level = level }, callback);

    /// <summary>Buys a booster of which the player has none left. Boosters are cards that battles use up.</summary>
    public static void ReplenishBooster(int boosterId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Skills.ReplenishBooster, new ReplenishBoosterRequestTO { boosterId = boosterId }, callback);

    /// <summary>Learns a skill in the tree of one hero.</summary>
    public static void CraftPassiveSkill(int heroId, int skillId, int skillLevel, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Skills.LearnForHero,
            new CraftPassiveSkillTO { heroId = heroId, skillId = skillId, skillLevel = skillLevel }, callback);

    /// <summary>Learns a skill in the tree that applies to all heroes.</summary>
    public static void UpgradePassiveSkill(int skillIndex, int level,
        Action<ResponseData<ProfileResponseTO.PassiveTO>>? callback = null)
        => Call(Calls.Skills.Learn, new SkillPassiveTO { skillId = skillIndex, level = level }, callback);

    public static void DowngradePassiveSkill(Action<ResponseData<ProfileResponseTO.PassiveTO>>? callback = null)
        => Call(Calls.Skills.ResetTree, new ModelTO(), callback);

    public static void AcquirePassiveSkillsTierReward(int tier, Action<ResponseData<TierAwardTO>>? callback = null)
        => Call(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = tier }, callback);
}
