using VL2.Database.Camera;
using VL2.Database.Skills;

namespace VL2.Database;

/// <summary>What all battles share.</summary>
public sealed class GameplayDatabaseMap : DataAsset
{
    public BattleParametersInfo battleParametersDefaultResource = null!;

    /// <summary>Felt by whoever loses or wins a building. None: the view stays calm.</summary>
    public CameraShakeInfo? buildingFallsShake;

    /// <summary>The glow of buildings on which a skill lies, in the colour of the effect.</summary>
    public SkillVisualEffect? pointAura;

    /// <summary>Those who have risen from their graves, whatever people they were.</summary>
    public UnitInfo? skeletonUnit;

    /// <summary>How friends see units that are an illusion. Enemies take them for real.</summary>
    public UnitInfo? illusionUnit;

    /// <summary>In whose colours the player at this machine always appears, unless the settings say otherwise.</summary>
    public PlayerInfo? currentPlayer;

    /// <summary>In whose colours their partner in a team appears: the most like the player's own, to all eyes.</summary>
    public PlayerInfo? currentAlly;
}
