using KX.Content;

namespace VL2.Database;

/// <summary>What exists once in the game's data, and the way to everything else that does.</summary>
public sealed class DatabaseMap : DataAsset
{
    public SkillSlotInfo[] skillSlots = [];
    public GameplayDatabaseMap gameplayDatabaseMap = new();

    /// <summary>An empty caption for a slot without one.</summary>
    public SkillSlotInfo GetSkillSlotInfo(SkillSlotType type) => skillSlots.FirstOrDefault(slot => slot.type == type);

    public struct SkillSlotInfo
    {
        public SkillSlotType type;
        public LocalizationKey keyCaption;
    }
}
