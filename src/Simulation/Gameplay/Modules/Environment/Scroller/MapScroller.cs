using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Plays the script by which a battle wanders over a map of several screens, one step after the other.</summary>
public sealed class MapScroller(Module environment)
{
    /// <summary>How many seconds ahead it is time to think of the next screen.</summary>
    private const float Soon = 12;

    private readonly MapScrollerActionBase[] steps = environment.battle.map.environment.mapScrollerConfig.actionSequence ?? [];

    public ref Values values => ref environment.values.scroller;

    /// <summary>Whether the map has a script by which the battle wanders.</summary>
    public bool isScripted => steps.Length > 0;

    /// <summary>Whether the script has led the battle to its last place.</summary>
    public bool isAtEnd => isScripted && values.step >= steps.Length;

    /// <summary>The middle of the next screen, if the battle goes on there in a moment, whatever the players do.</summary>
    public Vector2? nextScreen => FindNext<MoveScreen>()?.position;

    /// <summary>The seconds that are left until the battle leaves for the <see cref="nextScreen"/>; 0 when it is on its way.</summary>
    public float secondsToLeave
        => MathF.Max(0, steps.Skip(values.step).TakeWhile(step => step is not MoveScreen).OfType<WaitTime>().Sum(wait => wait.seconds) - values.time);

    /// <summary>The indices of the buildings that people have to take before it goes on.</summary>
    public int[] goals => current is PointsCaptured { owner: PlayerType.Player } wait ? wait.pointIndices : [];

    /// <summary>Whether it only goes on when no opponent is left on the screen.</summary>
    public bool isAwaitingRetreat => current is WaitNoUnitsOnTheScreen { player: PlayerType.Bot };

    internal Battle battle => environment.battle;

    /// <summary>The middle of the screen.</summary>
    internal Vector2 position => -battle.multiscreen.offset;

    private MapScrollerActionBase? current => steps.ElementAtOrDefault(values.step);

    /// <summary>The seconds for which a player still has to hold the throne before it goes on; none when nothing waits for that.</summary>
    public float? FindTimeOnThrone(Player player)
        => FindNext<WaitKingOfTheHillScore>() is { } wait && battle.FindPlayer(wait.player) == player ? player.kingOfTheHillScore - wait.score : null;

    internal void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.step >= steps.Length) return;
        var step = steps[values.step];
        if (values is { step: 0, time: 0 }) values.start = position;
        if (step.Advance(this)) values = new() { step = step.FindNext(values.step), start = position };
        else values.time += deltaTime;
    }

    internal void MoveTo(Vector2 position) => battle.multiscreen.SetOffset(-position);

    /// <summary>The next step of a kind, if its turn comes in a moment, whatever the players do.</summary>
    private T? FindNext<T>() where T : MapScrollerActionBase
    {
        for (var i = values.step; i < steps.Length; i++)
        {
            if (steps[i] is T found) return found;
            if (CanTakeLong(i)) return null;
        }
        return null;
    }

    /// <summary>Whether a step waits for the players, or for more than a moment. What comes after a jump doesn't count either.</summary>
    private bool CanTakeLong(int step) => steps[step] switch
    {
        PointsCaptured or WaitNoUnitsOnTheScreen or WaitKingOfTheHillScore or GotoStep => true,
        WaitTime wait => wait.seconds - (step == values.step ? values.time : 0) > Soon,
        _ => false,
    };

    public struct Values
    {
        /// <summary>The step that is at work. Behind the last one the script is over.</summary>
        public int step;

        /// <summary>The seconds for which the step has been at work.</summary>
        public float time;

        /// <summary>Where the screen was when the step began.</summary>
        public Vector2 start;
    }
}
