using KX.Content;
using VL2.Database.Camera;
using VL2.Database.Skills;

namespace VL2.Database;

/// <summary>The root record. It contains or names everything that exists only once in the game's data.</summary>
[SameEverywhere]
public sealed class DatabaseMap : DataAsset
{
    public SkillSlotInfo[] skillSlots = [];
    public GameplayDatabaseMap gameplayDatabaseMap = new();

    /// <summary>The styles in which players can draw the landscapes of their own maps.</summary>
    public Country[] countries = [];

    /// <summary>Returns the slot with its caption, which is empty if the slot has none.</summary>
    public SkillSlotInfo GetSkillSlotInfo(SkillSlotType type) => skillSlots.FirstOrDefault(slot => slot.type == type);

    /// <summary>A style for landscapes, with its name for players.</summary>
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

/// <summary>The records that all battles share.</summary>
public sealed class GameplayDatabaseMap : DataAsset
{
    public BattleParametersInfo battleParametersDefaultResource = null!;

    /// <summary>How the camera shakes for the players who lose or win a building; null for not at all.</summary>
    public CameraShakeInfo? buildingFallsShake;

    /// <summary>The glow of buildings that have the effect of a skill, in the colour of that effect.</summary>
    public SkillVisualEffect? pointAura;

    /// <summary>The look of units that have risen from their graves, whatever race they were.</summary>
    public UnitInfo? skeletonUnit;

    /// <summary>The look of illusions for allies. Enemies see normal units.</summary>
    public UnitInfo? illusionUnit;

    /// <summary>The colours of the player on this machine, unless the settings say otherwise.</summary>
    public PlayerInfo? currentPlayer;

    /// <summary>The colours of the player's ally in a team. They are the most similar to the player's own, also for colour-blind players.</summary>
    public PlayerInfo? currentAlly;
}
