/*
 * Checks the frames of a map whose battle royale is in use; any other map passes at once. Indexes
 * and durations are checked first, because the search for circles is only made when they are
 * valid. Finally, the first listed point that belongs to each player must lie in a start frame.
 */
using static VL2.Database.Map.MapEnvironmentModule;

namespace VL2.Database.Rules;

/// <summary>
/// In a battle royale, the first building of each player must lie in a start frame, and frames must not follow each other in a circle.
/// </summary>
internal sealed class BattleRoyalValidator : RecordValidator<MapHeader>
{
    protected override void Check(MapHeader map)
    {
        if (map.GetCachedData() is not { environment.battleRoyal: { isUsed: true } royal } data) return;
        var count = royal.points?.Length ?? 0;
        var isWhole = royal.startPositions!.Concat(royal.points ?? []).All(frame => frame.nextIndex >= -1 && frame.nextIndex < count
            && frame is { durationInTicks: >= 0, durationToNext: >= 0 });
        Expect(isWhole, "mapData.environment.battleRoyal",
            "\"nextIndex\" counts \"points\" from 0, and is -1 where a frame stays; no duration is below 0");
        // Without a circle, a chain visits each point at most once. With 3 points, a fourth frame
        // proves a circle, and Take stops there instead of following it forever.
        Expect(!isWhole || Array.TrueForAll(royal.startPositions!, frame => royal.FindNextFrames(frame, ticks: -1).Take(count + 1).Count() <= count),
            "mapData.environment.battleRoyal",
            "Frames can't lead in a circle: somewhere the last of the players has to win");
        // A player who owns no point passes here, since MapOwnersValidator reports that.
        foreach (var seat in map.players ?? [])
            Expect(data.points.list.Find(point => point.startOwner == seat.player) is not { } home
                || Array.Exists(royal.startPositions!, frame => BattleRoyal.Contains(frame.rect, home.position)),
                "mapData.environment.battleRoyal.startPositions", $"The first building of {seat.player?.name} lies in none of these");
    }
}
