using KX.Content;
using VL2.Database.EnergySkills;
using VL2.Database.Map;

namespace VL2.Database;

/// <summary>What exists once in the game's data, and the way to everything else that does.</summary>
public sealed class DatabaseMap : DataAsset
{
    public SkillSlotInfo[] skillSlots = [];
    public ModeInfo[] modes = [];

    /// <summary>The products of the store that sell gems.</summary>
    public int[] productGems = [];
    public SkillDatabase? skillDatabase;
    public TrophyRoadConfig trophyRoadConfig;
    public GameplayDatabaseMap gameplayDatabaseMap = new();

    /// <summary>An empty caption for a slot without one.</summary>
    public SkillSlotInfo GetSkillSlotInfo(SkillSlotType type) => skillSlots.FirstOrDefault(slot => slot.type == type);

    public LocalizationKey GetModeLocalization(Mode mode) => modes.FirstOrDefault(info => info.mode == mode).caption;

    public struct SkillSlotInfo
    {
        public SkillSlotType type;
        public LocalizationKey keyCaption;
    }

    public struct ModeInfo
    {
        public Mode mode;
        public LocalizationKey caption;
    }

    public struct TrophyRoadConfig
    {
        /// <summary>So many wins make a beginner a player like all others.</summary>
        public int noobWinCount;
    }
}
