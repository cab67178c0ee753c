using KX;
using KX.Content;
using Stage.Sounds;
using Stage.Windows.Components;

namespace VL2.Views;

// What happens at single things in the village: houses are built, and everything moves when it is pressed.
public sealed partial class PlayerVillage
{
    /// <summary>Seconds that the hammer needs before a new house rises, and that the scaffolding stays.</summary>
    private const float Hammering = 0.45f, Scaffolding = 0.75f;

    /// <summary>The sounds of things in the village, by their pictures. Everything else sounds like a button.</summary>
    private static readonly Dictionary<PictureId, string> sounds = new()
    {
        ["building/forge-2"] = "ambience/smith", ["nature/windmill"] = "ambience/wind", ["nature/well"] = "weather/drips",
        ["nature/tree"] = "ambience/leaves", ["nature/pine"] = "ambience/leaves",
    };

    /// <summary>The houses that were added as the village grew, in this order. They may still wait to be built.</summary>
    internal IEnumerable<LandscapeSprite> addedHouses
        => things.Where(house => house.thing is { isHouse: true, level: > 1 } thing && thing.IsPresent(level, clearing))
            .OrderBy(house => house.thing.level);

    /// <summary>All visible houses, from left to right.</summary>
    internal IEnumerable<LandscapeSprite> visibleHouses
        => things.Where(house => house is { thing.isHouse: true, isFree: true, isWaiting: false }).OrderBy(house => house.thing.x);

    /// <summary>Returns the nearest thing at a point of the stage; null if nothing or a part of the page is there.</summary>
    internal LandscapeSprite? FindAt(Vector2 point)
    {
        if (parent is PageComponent page && page.coveredAreas.GetCoveredShare(new(point.x, point.y, 0, 0)) > 0) return null;
        return things.Append(mill).Where(thing => thing is { isFree: true, isWaiting: false } && thing.placeOnStage.Contains(point))
            .MaxBy(thing => thing.position.y);
    }

    /// <summary>Builds a house that waits for that: the hammer works behind a scaffolding, then the house rises in a cloud of dust.</summary>
    internal static void Build(LandscapeSprite house)
    {
        var scaffolding = house.Add(new LandscapeSprite("building/scaffolding") { pivot = new(0.5f, LandscapeSprite.Foot) });
        Sound.Play("building/upgrade-begin");
        HousePuffs.RaiseDust(house);
        Coroutines.RunWaitSeconds(() =>
        {
            house.Rise();
            HousePuffs.RaiseDust(house);
        }, Hammering, house);
        Coroutines.RunWaitSeconds(() =>
        {
            scaffolding.Destroy();
            Sound.Play("building/upgrade-end");
        }, Scaffolding, house);
    }

    /// <summary>Lets a thing react to a press: the mill turns in the wind, everything else swings, and houses puff smoke.</summary>
    internal void Knock(LandscapeSprite thing)
    {
        if (thing == mill) breeze.Begin();
        else thing.Knock();
        if (thing.thing.isHouse) HousePuffs.Smoke(thing);
        Sound.Play(sounds.GetValueOrDefault(thing.thing.picture, "press"));
    }
}
