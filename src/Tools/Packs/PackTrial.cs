using System.Globalization;
using Server.Battles;
using Stage.Drawing;
using Stage.Testing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Packs;
using VL2.Views.Ground;
using AI = VL2.Gameplay.Modules.AI;
using Network = VL2.Gameplay.Modules.Network;

namespace Tools.Packs;

/// <summary>What happens to somebody who gets a pack: their game opens it, paints its card, and plays on it for a minute.</summary>
/// <param name="refusal">Why the pack was refused; none if it wasn't.</param>
/// <param name="fault">What has happened and never must; none if all went well.</param>
/// <param name="step">The step that has taken most.</param>
/// <param name="work">What that step has taken.</param>
internal sealed record PackTrial(string? refusal, string? fault, string step, Work work)
{
    private const int PlayedTicks = 60_000 / Network.Module.ONE_TICK_TIME_MS;

    /// <summary>The longest time for a battle, in seconds of work. Whatever takes more may never end.</summary>
    private const double LongestBattle = 20;

    /// <summary>The longest time for a frame, in seconds of work. Whoever plays can still reach the menu then.</summary>
    private const double LongestFrame = 2;

    /// <summary>The largest map of the game needs 1.2 seconds to be painted, and 30 MB. There has to be some room for a busy machine.</summary>
    private static readonly Work most = new(seconds: 8, bytes: 200 << 20);

    /// <summary>How large the map is on its card.</summary>
    private const float Zoom = 0.15f;

    /// <summary>Land can be painted by several threads, but all that stands on it belongs to one stage.</summary>
    private static readonly Lock stage = new();

    /// <summary>Whether the pack has taken far more than any map of the game.</summary>
    public bool isCostly => work.seconds > most.seconds || work.bytes > most.bytes;

    /// <param name="shownSeconds">How many seconds of the battle are also played with all that is drawn there. Only one thread can do that.</param>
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

/// <summary>A battle on a map of somebody else as the player sees it. What is drawn there can ask for more than the battle itself.</summary>
internal static class ShownBattle
{
    private const int FramesPerSecond = 30;

    /// <summary>Plays a battle, and paints one frame in a second.</summary>
    /// <exception cref="TimeoutException">A frame has taken so much that nobody could leave.</exception>
    public static void Play(MapHeader map, Pictures pictures, int seconds, double longestFrame)
    {
        DatabaseManager.instance.packs.Remember(map);
        var driver = new Driver();
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var setup = MatchMaker.Create(map, OwnSeat.Take(map, 1, parameters, new() { id = PeopleHere.UserId }, seat: 0), parameters);
        var match = WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(new(pictures, setup)))!.gameplay;
        driver.Settle();
        match.battle.Start();
        for (var frame = 0; frame < seconds * FramesPerSecond; frame++)
        {
            var start = Work.soFar;
            driver.Run(0, 1f / FramesPerSecond);
            if (frame % FramesPerSecond == 0) driver.Draw(pictures).Dispose();
            if ((Work.soFar - start).seconds > longestFrame) throw new TimeoutException($"Frame {frame} took {Work.soFar - start}");
        }
    }
}

/// <summary>What something has taken of its thread: others may keep the machine busy meanwhile.</summary>
/// <param name="seconds">Seconds of a processor.</param>
/// <param name="bytes">All memory that was asked for, whether it was given back or not.</param>
internal readonly record struct Work(double seconds, long bytes)
{
    private const int Megabyte = 1024 * 1024;

    /// <summary>What this thread has taken since it has begun.</summary>
    public static Work soFar => new(ThreadTime.now / 1000, GC.GetAllocatedBytesForCurrentThread());

    public static Work operator -(Work all, Work before) => new(all.seconds - before.seconds, all.bytes - before.bytes);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{seconds:0.0} s and {bytes / Megabyte} MB");
}
