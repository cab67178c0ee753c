using System.Diagnostics;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Packs;

namespace Tools.Packs;

/// <summary>What happens to somebody who gets a pack.</summary>
/// <param name="refusal">Why it was refused. None if it wasn't, and somebody has begun to play on it.</param>
/// <param name="fault">What must never happen.</param>
/// <param name="memory">So many bytes were taken at most.</param>
internal sealed record PackTrial(string? refusal, string? fault, long memory, TimeSpan time)
{
    private const int PlayedTicks = 300;

    public static PackTrial Run(Func<MapPack> open, PackReader reader, MatchRecords records)
    {
        var (watch, before) = (Stopwatch.StartNew(), GC.GetAllocatedBytesForCurrentThread());
        string? refusal = null, fault = null;
        try
        {
            var map = reader.Read(open(), "maps/evil");
            before = GC.GetAllocatedBytesForCurrentThread() - Measure();
            Play(map, records);
        }
        catch (InvalidDataException error) when (error.Message.Length > 0)
        {
            refusal = error.Message;
        }
        catch (Exception error)
        {
            fault = error.ToString();
        }
        return new(refusal, fault, Measure(), watch.Elapsed);

        long Measure() => GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static void Play(MapHeader map, MatchRecords records)
    {
        var parameters = new Matching.Parameters { emulator = true };
        var battle = new Battle(records.Create(map, MatchRecords.Seat(map, 1, parameters), parameters));
        battle.Load();
        battle.Start();
        for (var i = 0; i < PlayedTicks && !battle.isOver; i++) battle.AdvanceTick();
    }
}
