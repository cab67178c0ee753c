using KX.Content;

namespace VL2.Database;

/// <summary>What exists once in the game's data, and the way to everything else that does.</summary>
[SameEverywhere]
public sealed class DatabaseMap : DataAsset
{
    public SkillSlotInfo[] skillSlots = [];
    public GameplayDatabaseMap gameplayDatabaseMap = new();

    /// <summary>The countries that land can look like that players make.</summary>
    public Country[] countries = [];

    /// <summary>What stands above a slot; empty for a slot that has no caption.</summary>
    public SkillSlotInfo GetSkillSlotInfo(SkillSlotType type) => skillSlots.FirstOrDefault(slot => slot.type == type);

    /// <summary>A country, whose style says how land is painted there.</summary>
    public struct Country
    {
        public DataAsset style;
        public LocalizationKey title;
    }

    public struct SkillSlotInfo
    {
        public SkillSlotType type;
        public LocalizationKey keyCaption;
    }
}
