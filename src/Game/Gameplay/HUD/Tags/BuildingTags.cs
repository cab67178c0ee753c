using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD.Tags;

/// <summary>What developers see at a building. Records and scripts of maps name it by its number.</summary>
public sealed class BuildingTags(PointInfo building)
{
    [TagBind("No")]
    public int number => building.index;

    [TagBind("Owner")]
    public string owner => $"{building.owner.info.color}";

    [TagBind("Level")]
    public int level => building.level;

    [TagBind("Def")]
    public float strength => building.defence.GetFullDefenseCoefficient();

    [TagBind("Units")]
    public string soldiers => $"{(int)building.garrison.value} of {building.garrison.maxValue}";

    /// <summary>How many recruits come in a second.</summary>
    [TagBind("Recruits")]
    public float recruits => building.houseModule.unitsPerSecond;
}
