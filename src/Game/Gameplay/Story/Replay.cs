using System.Collections.Concurrent;
using KX.Engine;
using Stage.Drawing;
using VL2.Gameplay.Scripts;

namespace VL2.Gameplay.Story;

/// <summary>
/// A recorded match that somebody watches. The same match runs ahead of it without pictures, on a thread of its own and as fast as it can: by the
/// states that it comes past one gets to any moment at once, and it knows how all ends.
/// </summary>
public sealed class Replay
{
    private readonly Battle battle, forerunner;
    private readonly ArmyChronicle armies;
    private readonly ConcurrentQueue<BattleState> states = new();
    private readonly Task<PlayedMatch> run;
    private readonly MatchScript script;
    private long reachedTick;
    private long? wantedTick;
    private int jumpFrame = -1;
    private volatile bool isClosed;

    private Replay(Battle battle, MatchScript script)
    {
        (this.battle, this.script) = (battle, script);
        forerunner = Begin();
        armies = new(forerunner);
        battle.network.LoadHistoryPackages(script.ticks, script.commands);
        run = Task.Run(RunAhead);
    }

    /// <summary>The length of the match in ticks.</summary>
    public long length => battle.network.maxReplayTick;

    /// <summary>The tick that is seen, or will be in a moment.</summary>
    public long tick => wantedTick ?? battle.tick;

    public bool isAtEnd => tick >= length;

    /// <summary>This frame shows another moment than the last: what differs hasn't happened just now.</summary>
    public bool hasJumped => jumpFrame == Frame.Number;

    /// <summary>How the match ends, as soon as that is known.</summary>
    public PlayedMatch? result => run.IsCompletedSuccessfully ? run.Result : null;

    /// <summary>A match to be shown. Its <see cref="GameplayComponent.replay"/> leads through it.</summary>
    /// <param name="from">The tick at which the match is seen first.</param>
    /// <param name="friend">Whom the player wants to see there, if anybody.</param>
    public static GameplayComponent Open(Pictures pictures, MatchScript script, long from = 0, long friend = 0)
    {
        var setup = MatchMaker.Create(script) with { mode = Battle.Mode.Replay | Battle.Mode.ShowArrows };
        var gameplay = new GameplayComponent(pictures, setup) { friend = friend };
        gameplay.replay = new(gameplay.battle, script);
        if (from > 0) gameplay.replay.GoTo(from);
        return gameplay;
    }

    /// <summary>
    /// The next frame shows another moment, if the way to it is short already. Whoever has seen the end sees the match go on from there.
    /// </summary>
    public void GoTo(long tick) => wantedTick = long.Clamp(tick, 0, length);

    /// <summary>Lets the match go on. At its end it begins anew.</summary>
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
        if (!battle.network.RewindTo(tick)) wantedTick = tick; // meanwhile the player is heard, and can leave
        else if (battle.status == Battle.Status.Stopped && !isAtEnd) battle.Play();
    }

    public void Close() => isClosed = true;

    /// <summary>Plays the match twice more, beside the game: it has to be the same each time.</summary>
    /// <returns>The first tick at which the two matches differ, if there is one.</returns>
    public Task<long?> CheckIntegrity(long lastTick)
    {
        Battle[] both = [Begin(), Begin()]; // the records from which they are made belong to the main thread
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
        var match = new Battle(MatchMaker.Create(script));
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
        return LocalMatch.Describe(forerunner, armies);
    }
}
