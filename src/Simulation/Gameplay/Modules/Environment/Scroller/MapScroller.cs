using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Runs the script that moves a match across a map of several screens, step by step.</summary>
public sealed class MapScroller(Module environment)
{
    /// <summary>While a wait has more than this many seconds left, the steps after it don't count as coming soon.</summary>
    private const float Soon = 12;

    private readonly MapScrollerActionBase[] steps = environment.battle.map.environment.mapScrollerConfig.actionSequence ?? [];

    public ref Values values => ref environment.values.scroller;

    /// <summary>Whether the map has a script.</summary>
    public bool isScripted => steps.Length > 0;

    /// <summary>Whether the script is finished.</summary>
    public bool isAtEnd => isScripted && values.step >= steps.Length;

    /// <summary>The centre of the next screen; null unless the match moves there soon, without waiting for the players.</summary>
    public Vector2? nextScreen => FindNext<MoveScreen>()?.position;

    /// <summary>Seconds until the match moves to the <see cref="nextScreen"/>; 0 while it is moving.</summary>
    public float secondsToLeave
        => MathF.Max(0, steps.Skip(values.step).TakeWhile(step => step is not MoveScreen).OfType<WaitTime>().Sum(wait => wait.seconds) - values.time);

    /// <summary>Whether the script has sent soldiers ahead since the match last moved.</summary>
    public bool hasSentAhead => steps.Take(values.step).Reverse().TakeWhile(step => step is not MoveScreen).Any(step => step is MoveUnitsToPoint);

    /// <summary>The indexes of the buildings that the player must hold before the script continues.</summary>
    public int[] goals => current is PointsCaptured { owner: PlayerType.Player } wait ? wait.pointIndices : [];

    /// <summary>Whether the script waits until the opponent has no units left in buildings on the screen or on their way.</summary>
    public bool isAwaitingRetreat => current is WaitNoUnitsOnTheScreen { player: PlayerType.Bot };

    internal Battle battle => environment.battle;

    /// <summary>The middle of the screen.</summary>
    internal Vector2 position => -battle.multiscreen.offset;

    private MapScrollerActionBase? current => steps.ElementAtOrDefault(values.step);

    /// <summary>
    /// Seconds for which the player still has to hold the throne before the script continues; null if the script doesn't wait for that.
    /// </summary>
    public float? FindTimeOnThrone(Player player)
        => FindNext<WaitKingOfTheHillScore>() is { } wait && battle.FindPlayer(wait.player) == player ? player.kingOfTheHillScore - wait.score : null;

    internal void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.step >= steps.Length) return;
        if (values is { step: 0, time: 0 }) values.start = position;
        if (HasLostGoal()) values = new() { step = values.step - 1, start = position };
        var step = steps[values.step];
        if (step.Advance(this)) values = new() { step = step.FindNext(values.step), start = position };
        else values.time += deltaTime;
    }

    internal void MoveTo(Vector2 position) => battle.multiscreen.SetOffset(-position);

    /// <summary>
    /// Whether buildings were lost again during the <see cref="WaitTime"/> right after their <see cref="PointsCaptured"/>. The script then returns to
    /// that step. Otherwise, the screen could move away from all that the player has.
    /// </summary>
    private bool HasLostGoal()
        => current is WaitTime && steps.ElementAtOrDefault(values.step - 1) is PointsCaptured captured && !captured.Advance(this);

    /// <summary>The first step of this type from the current one on; null if it doesn't come soon.</summary>
    private T? FindNext<T>() where T : MapScrollerActionBase
    {
        for (var i = values.step; i < steps.Length; i++)
        {
            if (steps[i] is T found) return found;
            if (CanTakeLong(i)) return null;
        }
        return null;
    }

    /// <summary>
    /// Whether a step waits for the players, or for more than <see cref="Soon"/> seconds. A <see cref="GotoStep"/> counts as well, because the script
    /// doesn't go on with the step after it.
    /// </summary>
    private bool CanTakeLong(int step) => steps[step] switch
    {
        PointsCaptured or WaitNoUnitsOnTheScreen or WaitKingOfTheHillScore or GotoStep => true,
        WaitTime wait => wait.seconds - (step == values.step ? values.time : 0) > Soon,
        _ => false,
    };

    public struct Values
    {
        /// <summary>The index of the current step; beyond the last step when the script is finished.</summary>
        public int step;

        /// <summary>Seconds since the start of the step.</summary>
        public float time;

        /// <summary>The position of the screen at the start of the step.</summary>
        public Vector2 start;
    }
}
