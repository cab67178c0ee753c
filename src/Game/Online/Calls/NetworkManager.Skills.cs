using VL2.ServerApi;

namespace VL2.Online;

// Skill cards, talents and passive skills.
public sealed partial class NetworkManager
{
    public static void GetCraftSkillsInfo(Action<ResponseData<CraftDataSkillsTO>>? callback = null)
        => Call("v/db/skillsCraft", null, callback);

    public static void GetBoostersInfo(Action<ResponseData<BoostersDataTO>>? callback = null)
        => Call("v/db/boosters", null, callback);

    public static void GetPassiveSkillsGraph(Action<ResponseData<PassiveSkillsTO>>? callback = null)
        => Call("v/db/passiveSkills", null, callback);

    /// <summary>The server counts slots from 1.</summary>
    public static void SkillEquip(int heroId, long skillId, int slotId, int talentIndex,
        Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/hero/skill/equip",
            new SelectHeroSkillTO { heroId = heroId, skillId = skillId, talentId = talentIndex, slot = slotId + 1 }, callback);

    public static void SkillUnequip(int heroId, int slotId, int talentIndex, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/hero/skill/unequip",
            new UnequipHeroSkillTO { heroId = heroId, talentId = talentIndex, slot = slotId + 1 }, callback);

    public static void TalentEquip(int heroId, int talentIndex, Action<ResponseData<HeroSkillsSelectedTO>>? callback = null)
        => Call("v/hero/talent/select", new SelectHeroTalentTO { heroId = heroId, talentId = talentIndex }, callback);

    /// <summary>The next level of a card.</summary>
    public static void CraftSkill(long skillId, int level, Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call("v/skill/upgrade", new CraftSkillTO { skillId = skillId, level = level }, callback);

    /// <summary>A node in the tree of one hero.</summary>
    public static void CraftPassiveSkill(int heroId, int skillId, int skillLevel, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/profile/craftPassiveSkill",
            new CraftPassiveSkillTO { heroId = heroId, skillId = skillId, skillLevel = skillLevel }, callback);

    /// <summary>A node in the tree that serves all heroes.</summary>
    public static void UpgradePassiveSkill(int skillIndex, int level,
        Action<ResponseData<ProfileResponseTO.PassiveTO>>? callback = null)
        => Call("v/profile/passiveSkill/buy", new SkillPassiveTO { skillId = skillIndex, level = level }, callback);

    public static void DowngradePassiveSkill(Action<ResponseData<ProfileResponseTO.PassiveTO>>? callback = null)
        => Call("v/profile/passiveSkill/reset", new ModelTO(), callback);

    public static void AcquirePassiveSkillsTierReward(int tier, Action<ResponseData<TierAwardTO>>? callback = null)
        => Call("v/profile/openTierChest", new TierAwardRequestTO { tierId = tier }, callback);
}
