using VL2.Database.Map;
using VL2.Gameplay.Modules;
using VL2.Managers;

namespace VL2.Database;

/// <summary>The settings of one seat on a map, for a person or a computer player.</summary>
public struct PlayerData
{
    public PlayerInfo? player;
    public Team team;
    public bool botOnly;

    /// <summary>The preferred corner for the panel of this seat when several people share a screen.</summary>
    public UICorner uiCorner;
    public BotFriendInfo? botInfo;

    /// <summary>The AI of a computer player in this seat, unless the difficulty defines one; null for the usual AI.</summary>
    public AI6CustomFactory? customAI;
    public RaceInfo? race;
    public HeroInfo? hero;
    public SkillReplacement skillReplacement;
    public PlayerComplexityInfo easyComplexityInfo;
    public PlayerComplexityInfo normalComplexityInfo;
    public PlayerComplexityInfo hardComplexityInfo;
    public PlayerComplexityInfo expertComplexityInfo;

    /// <summary>
    /// The settings of a computer player in this seat for a difficulty; for <see cref="AIComplexity.Any"/>, those of a random difficulty.
    /// </summary>
    public readonly PlayerComplexityInfo GetComplexityInfo(AIComplexity complexity, IRandomModule random) => complexity switch
    {
        AIComplexity.Easy => easyComplexityInfo,
        AIComplexity.Normal => normalComplexityInfo,
        AIComplexity.Hard => hardComplexityInfo,
        AIComplexity.Expert => expertComplexityInfo,
        _ => GetComplexityInfo((AIComplexity)random.GetInt((int)AIComplexity.Easy, (int)AIComplexity.Expert + 1), random),
    };

    public struct PlayerComplexityInfo
    {
        public AIComplexityInfo? aiComplexityInfo;
        public AIComplexity aiComplexity;
    }
}

/// <summary>Skills that a map gives to the player in a seat. They replace the player's own skills in the same slots.</summary>
public struct SkillReplacement
{
    public SkillReplacementItem[]? replacementItems;
}

public struct SkillReplacementItem
{
    public SkillSlotType slotType;
    public HeroEquipSkillHeader? skill;
    public int level;
    public bool onlyInLesson;
}
