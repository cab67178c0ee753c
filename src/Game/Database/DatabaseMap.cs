using KX.Content;
using VL2.Database.Camera;
using VL2.Database.Skills;

namespace VL2.Database;

/// <summary>The root record of the game's data.</summary>
[SameOnAllServers]
public sealed class DatabaseMap : DataAsset
{
    public SkillSlotInfo[] skillSlots = [];
    public GameplayDatabaseMap gameplayDatabaseMap = new();

    /// <summary>The styles in which players can draw the landscapes of their own maps.</summary>
    public LandStyle[] countries = [];

    /// <summary>Returns the slot of this type, or an empty one if the record doesn't contain it.</summary>
    public SkillSlotInfo GetSkillSlotInfo(SkillSlotType type) => skillSlots.FirstOrDefault(slot => slot.type == type);

    /// <summary>A style for landscapes, with its name for players.</summary>
    public struct LandStyle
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

    /// <summary>How the camera shakes when a building is captured; null if it doesn't.</summary>
    public CameraShakeInfo? buildingFallsShake;

    /// <summary>The glow of buildings under the effect of a skill. The effect determines whether they glow, and in which colour.</summary>
    public SkillVisualEffect? pointAura;

    /// <summary>The look of skeletons, unless a skill gives them its own.</summary>
    public UnitInfo? skeletonUnit;

    /// <summary>The look of units that the viewer recognises as illusions.</summary>
    public UnitInfo? illusionUnit;

    /// <summary>The colours of the player on this machine, unless the settings say otherwise.</summary>
    public PlayerInfo? currentPlayer;

    /// <summary>The colours of the player's ally in a team, unless the settings say otherwise.</summary>
    public PlayerInfo? currentAlly;
}
