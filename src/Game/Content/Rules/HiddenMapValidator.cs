/*
 * Checks each event of a campaign that opens a hidden map: which map it opens, and which others
 * have to be completed for it.
 */
using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>Checks the events that open hidden maps in campaigns.</summary>
internal sealed class HiddenMapValidator : RecordValidator<CampaignMapInfo>
{
    protected override void Check(CampaignMapInfo campaign)
    {
        for (var i = 0; i < campaign.events.Length; i++)
        {
            var opening = campaign.events[i];
            Expect(campaign.maps.ElementAtOrDefault(opening.index).isHidden, $"events.{i}.index", "It must be the index of a hidden map");
            // In a campaign of 5 maps, 0 to 4 are valid, except the map to be opened, which can't
            // be its own condition.
            Expect(Array.TrueForAll(opening.needToCompleteIndexes ?? [],
                index => index >= 0 && index < campaign.maps.Length && index != opening.index),
                $"events.{i}.needToCompleteIndexes", "These must be the indexes of other maps in the campaign");
            // With Any, one completed map of the list is enough, but an empty list has none that
            // could be completed.
            Expect(opening is not { completeType: HiddenMap.CompleteType.Any, needToCompleteIndexes: null or [] }, $"events.{i}",
                "The map is never unlocked: name the maps that have to be won");
        }
    }
}
