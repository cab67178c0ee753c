using KX.Content;
using VL2.Database.Camera;
using VL2.Database.Skills;

namespace VL2.Database;

/// <summary>What exists once in the game's data, and the way to everything else that does.</summary>
[SameEverywhere]
public sealed class DatabaseMap : DataAsset
{
    public SkillSlotInfo[] skillSlots = [];
    public GameplayDatabaseMap gameplayDatabaseMap = new();

    /// <summary>The countries among which players choose for the lands that they make.</summary>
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

/// <summary>What all battles share.</summary>
public sealed class GameplayDatabaseMap : DataAsset
{
    public BattleParametersInfo battleParametersDefaultResource = null!;

    /// <summary>How the view shakes for whoever loses or wins a building; null if it stays calm.</summary>
    public CameraShakeInfo? buildingFallsShake;

    /// <summary>The glow of buildings on which a skill lies, in the colour of the effect.</summary>
    public SkillVisualEffect? pointAura;

    /// <summary>The look of those who have risen from their graves, whatever people they were.</summary>
    public UnitInfo? skeletonUnit;

    /// <summary>The look of units that are an illusion, as friends see them. Enemies take them for real.</summary>
    public UnitInfo? illusionUnit;

    /// <summary>The colours in which the player at this machine always appears, unless the settings say otherwise.</summary>
    public PlayerInfo? currentPlayer;

    /// <summary>The colours in which the player's partner in a team appears: the most like the player's own, to all eyes.</summary>
    public PlayerInfo? currentAlly;
}
