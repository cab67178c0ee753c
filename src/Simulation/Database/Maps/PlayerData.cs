using VL2.Database.Map;
using VL2.Gameplay.Modules;
using VL2.Managers;

namespace VL2.Database;

/// <summary>One seat of a map: who can take it, and which computer player takes it otherwise.</summary>
public struct PlayerData
{
    public PlayerInfo? player;
    public Team team;
    public bool botOnly;

    /// <summary>The corner with the panel of this seat when several people play on one machine.</summary>
    public UICorner uiCorner;
    public BotFriendInfo? botInfo;

    /// <summary>The special AI of a computer player in this seat, at every difficulty; null for the usual one.</summary>
    public AI6CustomFactory? customAI;
    public RaceInfo? race;
    public HeroInfo? hero;
    public SkillReplacement skillReplacement;
    public PlayerComplexityInfo easyComplexityInfo;
    public PlayerComplexityInfo normalComplexityInfo;
    public PlayerComplexityInfo hardComplexityInfo;
    public PlayerComplexityInfo expertComplexityInfo;

    /// <summary>
    /// How a computer player in this seat plays at a difficulty. For any other value, one of the four difficulties is chosen at random.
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

/// <summary>Skills that a map gives to a seat instead of the hero's own.</summary>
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
