using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;
using VL2.Packs;
using VL2.Views.Ground;
using AI = VL2.Gameplay.Modules.AI;
using Network = VL2.Gameplay.Modules.Network;

namespace Tools.Packs;

/// <summary>What happens to somebody who gets a pack: their game opens it, paints its card, and plays on it for a minute.</summary>
/// <param name="refusal">Why it was refused. None if it wasn't.</param>
/// <param name="fault">What must never happen.</param>
/// <param name="step">The one that has taken most.</param>
/// <param name="work">What that has taken.</param>
internal sealed record PackTrial(string? refusal, string? fault, string step, Work work)
{
    private const int PlayedTicks = 60_000 / Network.Module.ONE_TICK_TIME_MS;

    /// <summary>In seconds. Whatever takes more of them may never end.</summary>
    private const double LongestBattle = 20;

    /// <summary>In seconds. Whoever plays can still reach the menu then.</summary>
    private const double LongestFrame = 2;

    /// <summary>The largest map of the game needs 1.2 seconds to be painted, and 30 MB. There has to be some room for a busy machine.</summary>
    private static readonly Work most = new(seconds: 8, bytes: 200 << 20);

    /// <summary>That of a card.</summary>
    private const float Zoom = 0.15f;

    /// <summary>Land can be painted by several threads, but all that stands on it belongs to one stage.</summary>
    private static readonly Lock stage = new();

    /// <summary>It has taken far more than any map of the game.</summary>
    public bool isCostly => work.seconds > most.seconds || work.bytes > most.bytes;

    /// <param name="shownSeconds">So much of the battle is also played with all that is drawn there. Only one thread can do that.</param>
    public static PackTrial Run(Func<MapPack> open, PackReader reader, MatchRecords records, Pictures pictures, int shownSeconds = 0)
    {
        MapHeader? map = null;
        var trial = new PackTrial(null, null, "", default);
        try
        {
            Measure("to open", () => map = reader.Read(open(), "maps/evil"));
            Measure("to paint", () => GroundView.Prepare(pictures, map!, map!.mapData!()!, Zoom));
            Measure("to show", () => Show(pictures, map!));
            Measure("to play", () => Play(map!, records));
            if (shownSeconds > 0) Measure("to watch", () => ShownBattle.Play(map!, pictures, shownSeconds, LongestFrame));
        }
        catch (InvalidDataException error) when (map == null && error.Message.Length > 0)
        {
            return trial with { refusal = error.Message };
        }
        catch (Exception error)
        {
            return trial with { fault = error.ToString() };
        }
        return trial;

        void Measure(string step, Action action)
        {
            var before = Work.soFar;
            try
            {
                action();
            }
            finally
            {
                var work = Work.soFar - before;
                if (work.seconds > trial.work.seconds) trial = trial with { step = step, work = work };
            }
        }
    }

    private static void Show(Pictures pictures, MapHeader map)
    {
        lock (stage) new MapPicture(pictures, map).DestroyNow();
    }

    private static void Play(MapHeader map, MatchRecords records)
    {
        var parameters = new Matching.Parameters { emulator = true };
        var (clock, start) = (new ManualClock(), Work.soFar);
        var battle = new Battle(records.Create(map, MatchRecords.Seat(map, 1, parameters), parameters), new()
        {
            clock = clock, createModule = (slot, battle) => slot == ModuleSlot.AI ? new AI.Module(battle) : null,
        });
        battle.Load();
        battle.Start();
        while (battle.tick < PlayedTicks && !battle.isOver)
        {
            clock.now += Network.Module.ONE_TICK_TIME_MS;
            battle.clock.UpdateTick();
            if ((Work.soFar - start).seconds > LongestBattle) throw new TimeoutException($"{battle.tick} ticks took {LongestBattle} s");
        }
    }
}
