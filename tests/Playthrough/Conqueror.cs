using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.UI.Gameplay.Gameplay;

namespace Playthrough;

/// <summary>Plays a match in the simplest way that wins: everybody marches on a weak building nearby, as soon as they are enough.</summary>
internal sealed class Conqueror(Person person, GameplayComponent match)
{
    /// <summary>Looks at the land once, and gives the orders that follow from it.</summary>
    public void Play()
    {
        var points = match.battle.gameplay.points;
        var own = points.FindAll(point => point.owner == match.actor);
        if (own.Count == 0 || own.Count == points.Count) return;
        var target = points.Except(own).MinBy(point => GetStrength(point) + own.Min(from => Vector2.Distance(from.position, point.position)) / 40)!;
        if (own.Sum(point => point.GetValue()) < 2 * GetStrength(target)) return;
        foreach (var point in own)
            if (point.owner == match.actor && point.GetValue() > 1) person.Drag(PlaceOf(point), PlaceOf(target));
    }

    private static float GetStrength(PointInfo point) => (point.GetValue() + 2) * point.baseModule.GetFullDefenseCoefficient();

    /// <summary>Where its picture is on the stage.</summary>
    private Vector2 PlaceOf(PointInfo point) => match.camera.WorldToScreen(point.position + new Vector2(0, 30));
}
