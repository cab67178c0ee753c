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

/// <summary>What happens when a player opens a pack, looks at the small picture of its map, and plays on the map for a minute.</summary>
/// <param name="refusal">Why the pack was rejected; null if it wasn't.</param>
/// <param name="failure">A failure that must never happen; null if there was none.</param>
/// <param name="step">The last step that exceeded a limit, or else the step that took the most CPU time.</param>
/// <param name="work">The resources used by <paramref name="step"/>.</param>
internal sealed record PackTrial(string? refusal, string? failure, string step, CpuAndMemory work)
{
    private const int PlayedTicks = 60_000 / Network.Module.ONE_TICK_TIME_MS;

    /// <summary>The CPU seconds after which a battle is stopped and counts as a failure.</summary>
    private const double LongestBattle = 20;

    /// <summary>The limit for a frame in CPU seconds. With shorter frames, the player can still open the menu and leave.</summary>
    private const double LongestFrame = 2;

    /// <summary>The scale at which the land is painted for the small picture of the map.</summary>
    private const float Zoom = 0.15f;

    /// <summary>Held while a <see cref="MapPicture"/> is created and destroyed, which only one thread at a time can do.</summary>
    private static readonly Lock stage = new();

    /// <summary>Whether the step exceeded the limit for CPU time or memory.</summary>
    public bool isCostly => work.isCostly;

    /// <param name="shownSeconds">
    /// For how many seconds to play another battle, with graphics. Unless this is 0, only one thread at a time can call the method.
    /// </param>
    public static PackTrial Run(Func<MapPack> open, MapPackReader reader, MatchRecords records, Pictures pictures, int shownSeconds = 0)
    {
        MapHeader? map = null;
        var trial = new PackTrial(null, null, "", default);
        try
        {
            Measure("to open", () => map = reader.Read(open(), "maps/evil"));
            Measure("to paint", () => GroundView.Prepare(pictures, map!, map!.mapData!()!, Zoom));
            Measure("to show", () => Show(pictures, map!));
            Measure("to play", () => Play(map!, records));
            if (shownSeconds > 0) Measure("to watch", () => RenderedBattle.Play(map!, pictures, shownSeconds, LongestFrame));
        }
        catch (InvalidDataException error) when (map == null && error.Message.Length > 0)
        {
            return trial with { refusal = error.Message };
        }
        catch (Exception error)
        {
            return trial with { failure = error.ToString() };
        }
        return trial;

        void Measure(string step, Action action)
        {
            var before = CpuAndMemory.soFar;
            try
            {
                action();
            }
            finally
            {
                var usage = CpuAndMemory.soFar - before;
                if (usage.isCostly || !trial.isCostly && usage.seconds > trial.work.seconds) trial = trial with { step = step, work = usage };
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
        var (clock, start) = (new ManualClock(), CpuAndMemory.soFar);
        var battle = new Battle(records.Create(map, MatchRecords.AssignSeats(map, 1, parameters), parameters), new()
        {
            clock = clock, createModule = (slot, battle) => slot == ModuleSlot.AI ? new AI.Module(battle) : null,
        });
        battle.Load();
        battle.Start();
        while (battle.tick < PlayedTicks && !battle.isOver)
        {
            clock.now += Network.Module.ONE_TICK_TIME_MS;
            battle.clock.UpdateTick();
            if ((CpuAndMemory.soFar - start).seconds > LongestBattle) throw new TimeoutException($"{battle.tick} ticks took {LongestBattle} s");
        }
    }
}

/// <summary>Plays a battle on a pack's map with graphics, which can cost more than the battle itself.</summary>
internal static class RenderedBattle
{
    private const int FramesPerSecond = 30;

    /// <summary>Plays a battle and paints one frame per second.</summary>
    /// <exception cref="TimeoutException">A frame took longer than <paramref name="longestFrame"/>.</exception>
    public static void Play(MapHeader map, Pictures pictures, int seconds, double longestFrame)
    {
        DatabaseManager.instance.packs.Remember(map);
        var driver = new Driver();
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var setup = MatchFactory.Create(map, LocalPlayerSeat.Take(map, 1, parameters, new() { id = LocalPlayerIds.UserId }, seat: 0), parameters);
        var match = WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(new(pictures, setup)))!.gameplay;
        driver.Settle();
        match.battle.Start();
        for (var frame = 0; frame < seconds * FramesPerSecond; frame++)
        {
            var start = CpuAndMemory.soFar;
            driver.Run(0, 1f / FramesPerSecond);
            if (frame % FramesPerSecond == 0) driver.Draw(pictures).Dispose();
            if ((CpuAndMemory.soFar - start).seconds > longestFrame) throw new TimeoutException($"Frame {frame} took {CpuAndMemory.soFar - start}");
        }
    }
}

/// <summary>The resources used by one thread, regardless of what else runs on the machine.</summary>
/// <param name="seconds">CPU seconds.</param>
/// <param name="bytes">The managed memory that was allocated, including what was freed again.</param>
internal readonly record struct CpuAndMemory(double seconds, long bytes)
{
    private const int Megabyte = 1024 * 1024;

    /// <summary>The limit for the most expensive step. For comparison: painting the game's largest map takes 1.2 seconds and 30 MB.</summary>
    private static readonly CpuAndMemory most = new(seconds: 8, bytes: 200 << 20);

    /// <summary>Whether it is over a limit.</summary>
    public bool isCostly => seconds > most.seconds || bytes > most.bytes;

    /// <summary>Everything used by this thread since its start.</summary>
    public static CpuAndMemory soFar => new(ThreadCpuTime.now / 1000, GC.GetAllocatedBytesForCurrentThread());

    public static CpuAndMemory operator -(CpuAndMemory all, CpuAndMemory before) => new(all.seconds - before.seconds, all.bytes - before.bytes);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{seconds:0.0} s and {bytes / Megabyte} MB");
}
