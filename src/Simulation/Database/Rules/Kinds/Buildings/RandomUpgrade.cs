using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>
/// Nobody knows what comes of an upgrade: a house, a tower or a forge becomes one of the other two, and is a level higher than it would be.
/// </summary>
public sealed class RandomUpgrade : CustomRule
{
    public override BuildingInfo OnUpgrade(BuildingInfo building, Player newOwner, PointInfo point)
        => building.parameters!.type != point.type ? building
            : newOwner.buildings.GetBuildingInfo(Draw(point), building.parameters.level + 1)!;

    private static PointInfo.Type Draw(PointInfo point) => point.type switch
    {
        PointInfo.Type.House => point.battle.random.GetBool() ? PointInfo.Type.Smithy : PointInfo.Type.Tower,
        PointInfo.Type.Tower => point.battle.random.GetBool() ? PointInfo.Type.Smithy : PointInfo.Type.House,
        PointInfo.Type.Smithy => point.battle.random.GetBool() ? PointInfo.Type.House : PointInfo.Type.Tower,
        _ => point.type,
    };
}
