using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Units;

/// <summary>Towers see through an army of paper. As long as one of them watches it, everybody else does, too.</summary>
internal sealed class Watchtowers(Battle battle)
{
    /// <summary>Looked for only in frames with such an army: skills can change the range of each tower.</summary>
    private readonly List<(Player owner, Ellipse range)> towers = [];
    private bool isFresh;

    public void BeginFrame() => isFresh = false;

    public bool SeesThrough(Unit unit, UnitGroup group)
    {
        if (!group.isFake) return false;
        if (!isFresh) FindTowers();
        foreach (var (owner, range) in towers)
            if (range.Contains(unit.position) && !battle.players.InAlliance(owner, group.owner)) return true;
        return false;
    }

    private void FindTowers()
    {
        isFresh = true;
        towers.Clear();
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Tower) Add(point.towerModule);
        foreach (var flying in battle.skills.FindEffects<PositionFlyingTower.Modificator>()) Add(flying);
    }

    private void Add(ITowerModule tower) => towers.Add((tower.owner, tower.range));
}
