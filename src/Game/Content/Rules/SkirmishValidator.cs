/*
 * Checks the skirmishes of a campaign. Their numbers share one range with the ids of maps, so the
 * check has to read all campaigns and maps, not just the record at hand. Rows of opponents are
 * then checked one by one.
 */
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Content.Rules;

/// <summary>Checks the places for skirmishes in a campaign: their numbers, heroes and maps.</summary>
internal sealed class SkirmishValidator : RecordValidator<CampaignMapInfo>
{
    public override bool needsGame => true;

    protected override void Check(CampaignMapInfo campaign)
    {
        var numbers = DatabaseManager.GetFiltered<CampaignMapInfo>().SelectMany(other => other.skirmishes).Select(skirmish => skirmish.number)
            .Concat(DatabaseManager.GetFiltered<MapHeader>().Select(map => map.mapId)).ToLookup(number => number);
        for (var i = 0; i < campaign.skirmishes.Length; i++)
        {
            var skirmish = campaign.skirmishes[i];
            // The lookup also contains this place, so a count of 1 means that it is unique. If a
            // map has the id 7, a skirmish with the number 7 gives 2 and is reported.
            Expect(skirmish.number > 0 && numbers[skirmish.number].Count() == 1, $"skirmishes.{i}.number",
                "Each place needs a number that no other place and no map has");
            Expect(skirmish.rows is { Length: > 0 }, $"skirmishes.{i}.rows", "The rows of opponents are missing");
            // Without rows the comparison with null is false, so the loop is skipped.
            for (var j = 0; j < skirmish.rows?.Length; j++)
                Expect(skirmish.rows[j] is { maps.Length: > 0, heroes.Length: > 0 } row
                    && Array.TrueForAll(row.maps, map => map.players?.Length == 2),
                    $"skirmishes.{i}.rows.{j}", "A row needs heroes, and maps for two players");
        }
    }
}
