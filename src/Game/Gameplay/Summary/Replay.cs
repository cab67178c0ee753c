using System.Collections.Concurrent;
using KX.Engine;
using Stage.Drawing;
using VL2.Gameplay.Scripts;

namespace VL2.Gameplay.Summary;

/// <summary>
/// Playback of a recorded match. A second copy of the match runs ahead without graphics, on a thread of its own and as fast as possible. This copy
/// provides the result, and the states for jumping to any moment.
/// </summary>
public sealed class Replay
{
    private readonly Battle battle, forerunner;
    private readonly ArmyHistory armies;
    private readonly ConcurrentQueue<BattleState> states = new();
    private readonly Task<PlayedMatch> run;
    private readonly ReplayData script;
    private long reachedTick;
    private long? wantedTick;
    private int jumpFrame = -1;
    private volatile bool isClosed;

    private Replay(Battle battle, ReplayData script)
    {
        (this.battle, this.script) = (battle, script);
        forerunner = Begin();
        armies = new(forerunner);
        battle.network.LoadHistoryPackages(script.ticks, script.commands);
        run = Task.Run(RunAhead);
    }

    /// <summary>The length of the playback in ticks.</summary>
    public long length => battle.network.maxReplayTick;

    /// <summary>The tick that is shown, or will be in a moment.</summary>
    public long tick => wantedTick ?? battle.tick;

    public bool isAtEnd => tick >= length;

    /// <summary>Whether the playback has jumped in this frame, so that changes since the last frame aren't new events.</summary>
    public bool hasJumped => jumpFrame == Frame.Number;

    /// <summary>The result of the match; null until it is known.</summary>
    public PlayedMatch? result => run.IsCompletedSuccessfully ? run.Result : null;

    /// <summary>Creates the component for a recorded match, whose <see cref="GameplayComponent.replay"/> controls the playback.</summary>
    /// <param name="from">The tick at which the playback starts.</param>
    /// <param name="friend">The id of the player whose view of a battle royale is shown first, or 0.</param>
    public static GameplayComponent Open(Pictures pictures, ReplayData script, long from = 0, long friend = 0)
    {
        var setup = MatchFactory.Create(script) with { mode = Battle.Mode.Replay | Battle.Mode.ShowArrows };
        var gameplay = new GameplayComponent(pictures, setup) { friend = friend };
        gameplay.replay = new(gameplay.battle, script);
        if (from > 0) gameplay.replay.GoTo(from);
        return gameplay;
    }

    /// <summary>Jumps to a tick as soon as the copy that runs ahead has reached it. If the playback had ended, it continues from that tick.</summary>
    public void GoTo(long tick) => wantedTick = long.Clamp(tick, 0, length);

    /// <summary>Continues the playback, or starts it again if it has ended.</summary>
    public void Play()
    {
        if (isAtEnd) GoTo(0);
        battle.Play();
    }

    /// <summary>Has to be called once for each frame.</summary>
    public void Update()
    {
        while (states.TryDequeue(out var state))
        {
            battle.network.KeepState(state);
            reachedTick = state.match.value.tick;
        }
        if (wantedTick is not { } tick || (tick > reachedTick && !run.IsCompleted) || battle.status == Battle.Status.WaitingForGameStart) return;
        (wantedTick, jumpFrame) = (null, Frame.Number);
        if (!battle.network.RewindTo(tick)) wantedTick = tick; // the remaining ticks follow in the next frames, so that the game keeps responding
        else if (battle.status == Battle.Status.Stopped && !isAtEnd) battle.Play();
    }

    public void Close() => isClosed = true;

    /// <summary>Runs the match twice more in the background, to check that it is deterministic.</summary>
    /// <returns>The first tick at which the two matches differ, or null.</returns>
    public Task<long?> CheckIntegrity(long lastTick)
    {
        Battle[] both = [Begin(), Begin()]; // two new matches with the same commands
        return Task.Run(() =>
        {
            while (both[0].tick < long.Min(lastTick, length))
            {
                foreach (var match in both) match.AdvanceTick();
                if (both[0].currentState.GetFullHash() != both[1].currentState.GetFullHash()) return both[0].tick;
            }
            return (long?)null;
        });
    }

    private Battle Begin()
    {
        var match = new Battle(MatchFactory.Create(script));
        match.Load();
        match.Start();
        match.network.LoadHistoryPackages(script.ticks, script.commands);
        return match;
    }

    private PlayedMatch RunAhead()
    {
        while (forerunner.tick < length && !isClosed)
        {
            if (forerunner.tick % forerunner.network.stateHistoryUpdatePeriod == 0) states.Enqueue(forerunner.SaveState());
            forerunner.AdvanceTick();
            armies.Update();
        }
        return LocalMatchSummary.Describe(forerunner, armies);
    }
}
