using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The buildings of a match.</summary>
public sealed class Module(Battle battle) : ModuleBase(battle)
{
    // Events for computer players and tools. The match itself must not use them. Tutorials are part of the match, so they are notified separately.
    public event Action<PointInfo>? onPointUpgradeBegin;

    /// <summary>An upgrade has ended. The second argument tells whether it was interrupted.</summary>
    public event Action<PointInfo, bool>? onPointUpgradeEnd;

    /// <summary>A conversion from the first type to the second has started, or an upgrade if both are the same.</summary>
    public event Action<PointInfo, PointInfo.Type, PointInfo.Type>? onPointConvertBegin;
    public event Action<PointInfo, PointInfo.Type>? onPointConvertEnd;

    /// <summary>A building was captured, or given to an ally. The first argument is its old owner.</summary>
    public event Action<Player, PointInfo>? onPointCaught;

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>The buildings on the map, in the order of their indexes.</summary>
    public List<PointInfo> points { get; private set; } = [];

    /// <summary>The places outside the map from which armies come. Their indexes continue those of the buildings.</summary>
    public List<PointInfo> outmapPoints { get; private set; } = [];

    public List<CaveGroup> caves { get; private set; } = [];

    /// <summary>The building that collects souls, if the map has one.</summary>
    public PointInfo? graveyard { get; private set; }

    public override void OnLoadBegin()
    {
        var records = battle.map.points.list;
        battle.currentState.points.Allocate(records.Count);
        var onMapCount = battle.HasMode(Battle.Mode.Editor) ? records.Count : battle.map.environment.outmapUnits.countOnMap;
        var all = records
            .Select((record, i) => new PointInfo(battle, i, record, FindStartOwner(record), isOutmap: i >= onMapCount)).ToList();
        points = [.. all.Where(point => !point.isOutmap)];
        outmapPoints = [.. all.Where(point => point.isOutmap)];
        graveyard = all.LastOrDefault(point => records[point.index].startType == PointInfo.Type.Graveyard);
        JoinCaves(records, all);
    }

    public override void OnLoadEnd()
    {
        foreach (var point in points.Concat(outmapPoints))
        {
            point.garrison.TakeWeapons();
            if (battle.map.points.list[point.index].autostartSkillResource is { } skill)
                battle.skills.AddCustomSkill(point.owner, skill).ActivateAt(point, onlySpend: false);
        }
    }

    public override void AdvanceTick(float deltaTime)
    {
        foreach (var player in battle.players.players) player.customRules.UpdateTimeMod();
        foreach (var point in points) point.AdvanceTick(deltaTime);
        if (battle.suddenDeathModule == null) return;
        foreach (var player in battle.players.players)
            if (!player.values.dead) player.buildings.UpdatePointsCount();
    }

    /// <summary>The building with this index, whether on the map or outside; null if there is none.</summary>
    public PointInfo? GetPointInfo(int index)
        => index < 0 ? null
        : index < points.Count ? points[index]
        : index - points.Count < outmapPoints.Count ? outmapPoints[index - points.Count]
        : null;

    /// <summary>The player to whom the building belongs at the start of the match.</summary>
    public Player FindStartOwner(MapPointsModule.PointInfo record)
        => record.startOwner is { } owner && battle.players.GetByColor(owner.color) is { } player ? player : battle.players.neutral;

    /// <summary>The nearest building; if two have the same distance, the first one.</summary>
    /// <param name="maxRadius">The maximum distance; negative for no limit.</param>
    /// <param name="forPlayer">The player whose screen must contain the building.</param>
    public PointInfo? GetNearestPoint(
        Vector2 position, float maxRadius, Func<PointInfo, bool>? filter = null, Player? forPlayer = null)
    {
        PointInfo? nearest = null;
        var shortest = float.MaxValue;
        foreach (var point in points)
        {
            var distance = (point.position - position).sqrMagnitude;
            if (distance >= shortest || (maxRadius >= 0 && distance > maxRadius * maxRadius)) continue;
            if (!battle.multiscreen.IsPointInsideScreen(forPlayer, point) || filter?.Invoke(point) == false) continue;
            (nearest, shortest) = (point, distance);
        }
        return nearest;
    }

    public float GetMaxDistanceBetweenPoints()
    {
        var longest = 0f;
        foreach (var from in points)
            foreach (var to in points) longest = MathF.Max(longest, Vector2.Distance(from.position, to.position));
        return longest;
    }

    internal void RaisePointUpgradeBegin(PointInfo point) => onPointUpgradeBegin?.Invoke(point);

    internal void RaisePointUpgradeEnd(PointInfo point, bool interrupted) => onPointUpgradeEnd?.Invoke(point, interrupted);

    internal void RaisePointConvertBegin(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType)
    {
        onPointConvertBegin?.Invoke(point, oldType, newType);
        RaiseTutorialEvent(point, oldType == newType ? TutorialEventType.UpgradeStarted : TutorialEventType.ConvertStarted, newType);
    }

    /// <param name="oldType">The previous type; the same as <paramref name="newType"/> for an upgrade to the next level.</param>
    internal void RaisePointConvertEnd(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType)
    {
        onPointConvertEnd?.Invoke(point, newType);
        RaiseTutorialEvent(point, oldType == newType ? TutorialEventType.Upgraded : TutorialEventType.Converted, newType);
    }

    internal void RaisePointCaught(Player oldOwner, PointInfo point)
    {
        onPointCaught?.Invoke(oldOwner, point);
        battle.tutorials.OnEvent(point.owner, new(TutorialEventType.Caught, point.index, oldOwner.index, (int)point.type));
    }

    private void JoinCaves(List<MapPointsModule.PointInfo> records, List<PointInfo> all)
    {
        var groups = all.Where(point => point.type == PointInfo.Type.Cave && records[point.index].caveGroup >= 0)
            .GroupBy(point => records[point.index].caveGroup).ToList();
        battle.currentState.caves.Allocate(groups.Count);
        foreach (var group in groups)
        {
            var cave = new CaveGroup(battle, caves.Count, group.Key);
            caves.Add(cave);
            foreach (var point in group) point.SetCave(cave);
        }
    }

    private void RaiseTutorialEvent(PointInfo point, TutorialEventType eventType, PointInfo.Type type)
        => battle.tutorials.OnEvent(point.owner, new(eventType, point.index, count: (int)type));
}
