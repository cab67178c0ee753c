/*
 * Requires a palette whose colours together cover each race.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class PlayerRule : RecordRule<PlayerInfo>
{
    protected override void Check(PlayerInfo player)
    {
        Expect(player.palette != null, "palette", "A side needs its colours");
        // The races are flags, so one colour can serve several of them.
        var colored = (player.palette?.colors ?? []).Aggregate(RaceInfo.Race.None, (races, colors) => races | colors.race);
        // None passes, as the union starts from it.
        foreach (var race in Enum.GetValues<RaceInfo.Race>())
            Expect(player.palette == null || colored.HasFlag(race), "palette.colors", $"The units of {race} would be invisible");
    }
}
