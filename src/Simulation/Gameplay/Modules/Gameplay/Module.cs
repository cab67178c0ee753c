using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The buildings of a match.</summary>
public sealed partial class Module(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>The buildings on the map, in its order: a building's place is its index.</summary>
    public List<PointInfo> points { get; private set; } = [];

    /// <summary>The places outside the map from which armies come. Their indexes follow those of the buildings.</summary>
    public List<PointInfo> outmapPoints { get; private set; } = [];

    public List<CaveGroup> caves { get; private set; } = [];

    /// <summary>The building that gathers souls, if the map has any.</summary>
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

    private Player FindStartOwner(MapPointsModule.PointInfo record)
        => record.startOwner is { } owner && battle.players.GetByColor(owner.color) is { } player ? player : battle.players.neutral;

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
}
