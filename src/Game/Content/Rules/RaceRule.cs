/*
 * Demands a type and a look of a race, and a complete run of levels for each of the three kinds of
 * building.
 */
using VL2.Database;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Content.Rules;

/// <summary>A building keeps its kind when it changes hands, so every race needs all of them.</summary>
internal sealed class RaceRule : RecordRule<RaceInfo>
{
    private static readonly PointType[] kinds = [PointType.House, PointType.Tower, PointType.Smithy];

    protected override void Check(RaceInfo race)
    {
        Expect(race.raceType != RaceInfo.Race.None, "raceType", "The palettes don't know the race without its type");
        Expect(race.skinsInfo?.header?.data != null, "skinsInfo", "The units need a look");
        foreach (var kind in kinds)
        {
            // Buildings without parameters match no kind and drop out.
            var levels = (race.buildings ?? []).Select(building => building.parameters).Where(parameters => parameters?.type == kind).Select(parameters => parameters!.level).Order().ToArray();
            // The sorted levels must equal 1 to their count: 1, 2, 3 passes, while 1, 3 and 1, 1,
            // 2 fail.
            Expect(levels.Length > 0 && levels.SequenceEqual(Enumerable.Range(1, levels.Length)), "buildings", $"The levels of {kind} must run from 1 without a gap");
        }
    }
}
