using KX;
using Stage.Input;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Profiles;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Gameplay.HUD;

/// <summary>Something dangerous or unusual that the player can meet in a match.</summary>
/// <param name="find">Returns the positions to highlight, which can be none; null while the thing can't be seen.</param>
/// <param name="isVital">Whether the thing is so important that its explanation may pause the match.</param>
/// <param name="isDone">Whether the player has done what the text asks for; null if it asks for nothing.</param>
internal sealed record HintTopic(string name, Func<IEnumerable<Vector2>?> find, bool isVital, Func<bool>? isDone = null)
{
    public HintTopic(string name, Func<bool> isSeen, bool isVital = false) : this(name, () => isSeen() ? [] : null, isVital) { }

    public bool isSeen => find() != null;

    public Vector2[] places => [.. find() ?? []];

    /// <summary>The records from which the text takes numbers.</summary>
    public object[] about { get; init; } = [];

    public string text => TextPlaceholders.Write($"Sight|{name}", about);

    /// <summary>Everything that can be explained in a match, the most urgent first.</summary>
    public static IEnumerable<HintTopic> FindAll(GameplayComponent gameplay)
        => from sight in FindOnMap(gameplay)
           select sight with { find = () => sight.find() is { } found && found.All(position => IsHere(gameplay, position)) ? found : null };

    private static bool IsHere(GameplayComponent gameplay, Vector2 position)
        => gameplay.battle.multiscreen.IsPointInsideScreen(gameplay.actor, position);

    private static IEnumerable<HintTopic> FindOnMap(GameplayComponent gameplay)
    {
        var battle = gameplay.battle;
        var blockingWalls = new BlockingWalls(gameplay);
        yield return new("Blizzard", battle.environment.weather.IsBlizzard);
        yield return new("Lightning", () => battle.environment.lightning.values.lightningTick > 0);
        yield return new("Fire", () => battle.grassModule.fire.isBurning);
        yield return new("Worm", () => battle.environment.worm is { values.currentState: not WormState.Underground }, isVital: true);
        yield return new("Toad", () => battle.environment.toad is { } toad ? [toad.config.position] : null, isVital: true);
        yield return new("Flame", () => battle.environment.autoSkills.IsWandering(SkillType.MovingFlame));
        yield return new("Frost", () => battle.environment.autoSkills.IsWandering(SkillType.FreezeImpulse));
        yield return new("Raid", () => gameplay.raids.goals is { Count: > 0 } goals ? goals : null, isVital: true);
        yield return new("Road",
            () => battle.environment.scroller.goals is { Length: > 0 } goals ? goals.Select(index => battle.gameplay.points[index].position) : null,
            isVital: true);
        yield return new("Ally", () => gameplay.points.Any(point => gameplay.IsAlly(point.info.owner)));
        yield return new("Gorvak", () => battle.environment.gorvak is { } gorvak ? [gorvak.config.position] : null, isVital: true);
        // Ground comes before the less urgent things, because an army soon leaves it again.
        foreach (var ground in new GroundHintTopics(gameplay).FindAll()) yield return ground;
        foreach (var order in new OrderHintTopics(gameplay).FindAll()) yield return order;
        yield return new("Wide", () => gameplay.scrolling.isPossible && gameplay.playerInput?.device == InputDevice.Mouse);
        yield return new("Tide", () => battle.battleRoyal != null && gameplay.camera.ground.scenery.sea, isVital: true);
        yield return new("Lantern", () => battle.battleRoyal != null && !gameplay.camera.ground.scenery.sea, isVital: true);
        yield return new("Cave", () => battle.gameplay.points.Exists(point => point.cave != null && IsHere(gameplay, point.position)), isVital: true);
        yield return new("Graveyard", () => battle.gameplay.graveyard is { garrison.value: > 5 } graveyard ? [graveyard.position] : null,
            isVital: true);
        yield return new("FlyBomb", () => battle.environment.flyBomb is { isFlying: true });
        yield return new("Wind", () => battle.environment.wind.isBlowing);
        yield return new("Secret", () => gameplay.points.Any(point => point.hud.isSecret));
        yield return new("Wall", blockingWalls.FindTower, isVital: true, () => !blockingWalls.isClosed || blockingWalls.isUnderFire);
        yield return new("Key", blockingWalls.FindKeys, isVital: true, () => !blockingWalls.isClosed);
        foreach (var rule in new BuildingHintTopics(gameplay).FindAll()) yield return rule;
        foreach (var trick in new EnemySkillHintTopics(gameplay).FindAll()) yield return trick;
        foreach (var star in new MoraleHintTopics(gameplay).FindAll()) yield return star;
        yield return new("Grass", () => Array.Exists(battle.grassModule.layout.tufts, tuft => IsHere(gameplay, tuft)));
        yield return new("Snow", () => battle.winterModule.hasSnow) { about = [battle.parameters] };
        yield return new("Clockwork", () => Array.Exists(battle.players.players, player => PlayerLook.Of(player.userInfo) is { isComputer: true }));
    }
}

/// <summary>Finds ground that slows down armies, speeds them up or hides them from towers.</summary>
internal sealed class GroundHintTopics(GameplayComponent gameplay)
{
    /// <summary>The distance ahead of an army at which ground is already explained, in map units.</summary>
    private const float Ahead = 130;

    /// <summary>
    /// The name of the explanation for fords that the rain has filled. The match doesn't pause for it, because these fords dry up again.
    /// </summary>
    private const string RainyFord = "Rain";

    private readonly Battle battle = gameplay.battle;

    private BattleStartParameters chosen => battle.setup.startParameters;

    public IEnumerable<HintTopic> FindAll()
        => from zone in battle.map.zones.list
           where !zone.zoneType.HasFlag(ZoneType.Obstacle)
           group zone by GetName(zone) into ground
           where ground.Key != null
           let zones = ground.ToArray()
           select new HintTopic(ground.Key, () => FindNext(zones), isVital: ground.Key != RainyFord) { about = [zones[0]] };

    /// <summary>The name of the explanation for the ground; null if there is nothing to explain.</summary>
    private string? GetName(MapZonesModule.ZoneInfo zone)
    {
        if (zone.zoneType.HasFlag(ZoneType.BlindZone)) return "Shade";
        if (!zone.zoneType.HasFlag(ZoneType.Slowdown)) return null;
        var isWinter = chosen.mapSeason == MapSeason.Winter;
        if (zone.zoneType.HasFlag(ZoneType.Water))
        {
            if (isWinter) return null;
            return chosen.mapWeather.HasFlag(MapWeather.Rain) ? RainyFord : "Ford";
        }
        if (zone.slowdownValue > 1) return "Mud";
        return isWinter ? "Ice" : null;
    }

    /// <returns>
    /// The centre of a zone that one of the player's armies has reached or will soon reach; null if there is none, or if the water has dried up.
    /// </returns>
    private Vector2[]? FindNext(MapZonesModule.ZoneInfo[] ground)
    {
        if (ground[0].zoneType.HasFlag(ZoneType.Water) && battle.environment.weather.GetPuddlesSlowdownFactor() < 0.5f) return null;
        foreach (var group in battle.units.groups)
        {
            if (!gameplay.IsOwn(group.owner) || group.isFake || group.route.isFlying) continue;
            var ahead = FindPlaceAhead(group);
            if (Array.Find(ground, zone => (ahead is { } position && zone.IsPointInside(position)) || IsOn(zone, group)) is not { } reached) continue;
            reached.polygon.GetBound(out var middle, out _);
            return [middle];
        }
        return null;
    }

    /// <returns>A position on the route a short way ahead of an army's front; null if the army isn't moving, or has almost arrived.</returns>
    private static Vector2? FindPlaceAhead(UnitGroup group)
    {
        var (route, left) = (group.route.spline, group.progress.minDistanceToTarget - Ahead);
        return left >= 0 && left <= route.length ? route.GetPosition(0, route.length - left, group.direction) : null;
    }

    private static bool IsOn(MapZonesModule.ZoneInfo ground, UnitGroup group)
    {
        foreach (var unit in group.units)
            if (!unit.values.isDead && ground.IsPointInside(unit.position)) return true;
        return false;
    }
}

/// <summary>Rules of buildings that are explained when they first affect the player.</summary>
internal sealed class BuildingHintTopics(GameplayComponent gameplay)
{
    private readonly Battle battle = gameplay.battle;

    /// <summary>Whether the recruits of all players at this machine came at full speed earlier in this battle.</summary>
    private bool hadRoom;

    public IEnumerable<HintTopic> FindAll() =>
    [
        new("GreatWorm", () => battle.gameplay.points.Exists(IsEaten)),
        new("Forge", () => battle.gameplay.points.Exists(IsGrowingForge)),
        new("Floors", () => gameplay.points.Any(point => point.visual.isTakenSmaller && gameplay.IsOwn(point.info.owner)
            && point.info.owner.customRules.buildings.losesOneLevel)),
        new("GreyTower", () => battle.gameplay.points.Exists(ShootsAtPassers)),
        new("Beds", HasSlowerRecruits),
    ];

    private bool IsEaten(PointInfo point) => gameplay.IsOwn(point.owner) && point.GetFirstOrDefaultModificator<PointsWorm.Modificator>() != null;

    private bool IsGrowingForge(PointInfo point)
        => point.type == PointInfo.Type.Smithy && gameplay.IsOwn(point.owner) && point.upgradeData.upgrading
            && battle.buildings[point.upgradeData.upgradeResult]?.parameters!.type == PointInfo.Type.Smithy;

    private bool ShootsAtPassers(PointInfo point)
        => point is { type: PointInfo.Type.Tower, owner.info.isNeutral: true }
            && battle.units.GetUnitById(point.towerModule.values.attackingUnitId) is { } target
            && gameplay.IsOwn(target.owner) && target.group.toPoint != point;

    /// <summary>Whether a player's villages have become so full during this battle that recruits come more slowly.</summary>
    private bool HasSlowerRecruits()
    {
        hadRoom |= gameplay.playerInputs.All(playerInput => playerInput.player.army.GetProductionFactor() >= 1);
        return hadRoom && gameplay.playerInputs.Any(playerInput => AreFilling(playerInput.player));
    }

    /// <summary>
    /// Whether a player's recruits come more slowly, and at least half of the beds are taken by soldiers at home. Armies on their way take beds, too,
    /// but they leave the villages empty, so that a text about full ones would look wrong.
    /// </summary>
    private bool AreFilling(Player player)
    {
        var homes = battle.gameplay.points.Where(point => point.owner == player && battle.multiscreen.IsPointInsideScreen(player, point));
        return player.army.GetProductionFactor() is > 0 and < 1 && 2 * homes.Sum(point => point.garrison.value) >= player.army.GetUnitsMaxCount();
    }
}
