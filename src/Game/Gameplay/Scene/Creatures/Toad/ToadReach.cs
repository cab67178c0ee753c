/*
 * Builds a chain of lights along the toad's zones once, in the constructor, and doesn't change
 * them afterwards. Each zone's edges run from corner to corner and from the last back to the
 * first. A light inside another toad zone is left out, so overlapping zones show one common
 * outline.
 */
using KX;
using Stage.Scene;
using VL2.Database.Map;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Lights along the edge of all places at which the toad catches somebody.</summary>
internal sealed class ToadReach : Node
{
    private const float Pause = 36;

    private static readonly Color color = Color.Parse("#e6e08a").WithAlpha(0.8f);

    public ToadReach(GameplayComponent root)
    {
        var lights = Add(new Swarm());
        var picture = root.pictures.Get("effect/range");
        var zones = root.battle.map.zones.list.FindAll(zone => (zone.zoneType & ZoneType.Toad) != 0);
        foreach (var zone in zones)
            for (var i = 0; i < zone.points.Length; i++)
                Light(zone, zone.points[i], zone.points[(i + 1) % zone.points.Length]);

        void Light(MapZonesModule.ZoneInfo zone, Vector2 from, Vector2 to)
        {
            // An edge of 100 gets 3 lights about 33 apart; one shorter than 18 gets none.
            var count = MathF.Round(Vector2.Distance(from, to) / Pause);
            for (var step = 0; step < count; step++)
            {
                var place = Vector2.Lerp(from, to, step / count);
                if (!zones.Exists(other => other != zone && other.IsPointInside(place)))
                    lights.Add(new() { picture = picture, position = place, scale = Vector2.one, color = color });
            }
        }
    }
}
