using KX;
using KX.Engine;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Leads the battle to another place of the map. What is no longer on the screen doesn't count any more.</summary>
public sealed class MoveScreen : MapScrollerActionBase
{
    public Vector2 position;

    /// <summary>How many seconds the way takes.</summary>
    public float duration = 3;

    /// <summary>How the screen moves: from 0 to 1 in a time from 0 to 1.</summary>
    public Curve moveCurve = new(new(0, 0), new(1, 1));

    internal override bool Advance(MapScroller scroller)
    {
        var (time, start) = (scroller.values.time, scroller.values.start);
        if (time < duration)
        {
            scroller.MoveTo(start + (position - start) * float.Clamp(moveCurve.Evaluate(time / duration), 0, 1));
            return false;
        }
        scroller.MoveTo(position);
        foreach (var player in scroller.battle.players.allPlayers) player.strength.RecalculateCoefficients(); // forges count only on the screen
        return true;
    }
}
