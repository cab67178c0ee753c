using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>What decides battles and can't be seen of a building: it is told when it has happened to the player for the first time.</summary>
internal sealed class BuildingSights(GameplayComponent gameplay)
{
    private readonly Battle battle = gameplay.battle;

    /// <summary>The player has had room for more recruits in this battle.</summary>
    private bool hadRoom;

    public IEnumerable<Sight> FindAll() =>
    [
        new("Forge", () => battle.gameplay.points.Exists(IsGrowingForge)),
        new("Floors", () => gameplay.points.Any(point => point.visual.isTakenSmaller && gameplay.IsOwn(point.info.owner)
            && point.info.owner.customRules.buildings.losesOneLevel)),
        new("GreyTower", () => battle.gameplay.points.Exists(ShootsAtPassers)),
        new("Beds", HasOutgrownBeds),
    ];

    private bool IsGrowingForge(PointInfo point)
        => point.type == PointInfo.Type.Smithy && gameplay.IsOwn(point.owner) && point.upgradeData.upgrading
            && battle.buildings[point.upgradeData.upgradeResult]?.parameters!.type == PointInfo.Type.Smithy;

    private bool ShootsAtPassers(PointInfo point)
        => point is { type: PointInfo.Type.Tower, owner.info.isNeutral: true }
            && battle.units.GetUnitById(point.towerModule.values.attackingUnitId) is { } target
            && gameplay.IsOwn(target.owner) && target.group.toPoint != point;

    /// <summary>Many battles begin with crowded villages, and then there are more important things to hear.</summary>
    private bool HasOutgrownBeds()
    {
        var isCrowded = gameplay.people.Any(person => person.player.army.GetPace() < 1);
        hadRoom |= !isCrowded;
        return isCrowded && hadRoom;
    }
}
