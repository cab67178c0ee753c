using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.HUD;

/// <summary>Ground on which everybody is slower or faster, or safe from towers: it explains itself when an army of the player comes there.</summary>
internal sealed class Footing(GameplayComponent gameplay)
{
    /// <summary>So far ahead of an army it counts already.</summary>
    private const float Ahead = 130;

    /// <summary>It matters for a while only.</summary>
    private const string RainyFord = "Rain";

    private readonly Battle battle = gameplay.battle;

    private BattleStartParameters chosen => battle.setup.startParameters;

    public IEnumerable<Sight> FindAll()
        => from zone in battle.map.zones.list
           where !zone.zoneType.HasFlag(ZoneType.Obstacle)
           group zone by GetName(zone) into ground
           where ground.Key != null
           let zones = ground.ToArray()
           select new Sight(ground.Key, () => FindNext(zones), isVital: ground.Key != RainyFord) { about = [zones[0]] };

    /// <summary>None where it changes nothing: all water is ice in winter, and no ice is left in summer.</summary>
    private string? GetName(MapZonesModule.ZoneInfo zone)
    {
        if (zone.zoneType.HasFlag(ZoneType.BlindZone)) return "Shade";
        if (!zone.zoneType.HasFlag(ZoneType.Slowdown)) return null;
        var (isWater, isWinter) = (zone.zoneType.HasFlag(ZoneType.Water), chosen.mapSeason == MapSeason.Winter);
        if (isWater) return isWinter ? null : chosen.mapWeather.HasFlag(MapWeather.Rain) ? RainyFord : "Ford";
        return zone.slowdownValue > 1 ? "Mud" : isWinter ? "Ice" : null;
    }

    /// <returns>The middle of the ground on which an army walks or soon will; none while its water is dry.</returns>
    private Vector2[]? FindNext(MapZonesModule.ZoneInfo[] ground)
    {
        if (ground[0].zoneType.HasFlag(ZoneType.Water) && battle.environment.weather.GetPuddlesSlowdownFactor() < 0.5f) return null;
        foreach (var army in battle.units.groups)
        {
            if (!gameplay.IsOwn(army.owner) || army.isFake || army.route.isFlying) continue;
            var ahead = FindPlaceAhead(army);
            if (Array.Find(ground, zone => (ahead is { } place && zone.IsPointInside(place)) || IsOn(zone, army)) is not { } reached) continue;
            reached.polygon.GetBound(out var middle, out _);
            return [middle];
        }
        return null;
    }

    /// <returns>Where the first of them will soon be; none while nobody walks, or they are nearly there.</returns>
    private static Vector2? FindPlaceAhead(UnitGroup army)
    {
        var (way, left) = (army.route.spline, army.progress.minDistanceToTarget - Ahead);
        return left >= 0 && left <= way.length ? way.GetPosition(0, way.length - left, army.direction) : null;
    }

    private static bool IsOn(MapZonesModule.ZoneInfo ground, UnitGroup army)
    {
        foreach (var unit in army.units)
            if (!unit.values.isDead && ground.IsPointInside(unit.position)) return true;
        return false;
    }
}
