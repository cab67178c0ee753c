/*
 * Offers battles as the source of missing event points. The pattern on the event's phase also
 * rejects null, so unknown events and those that are not active yield nothing.
 */
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Events.Graphs;

/// <summary>Finds battles that earn event points.</summary>
internal sealed class EventPointsResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from points in missing
           where points.type == GiftType.ChallengePoint
           let current = CurrentEvent.Find(points.customId)
           where current is { phase: ServerApi.ChallengePhase.Active }
           select FindBattles(current);

    /// <summary>
    /// The presence of hero challenges decides the wording and the target: the play screen alone,
    /// or the event's window opened after it.
    /// </summary>
    private static ResourceSource FindBattles(CurrentEvent current) => current.rules.heroChallenges == null
        ? new(Way.Battle, "icon/sword", "Finder|EventBattles", "Finder|Play", _ => HomeScreen.current?.Open(HomeScreen.Play))
        : new(Way.Battle, "icon/sword", "Finder|Trials", "Finder|Look", _ =>
        {
            HomeScreen.current?.Open(HomeScreen.Play);
            CustomEventScreen.Open(current.number); // the trials are on a page of this window
        });
}
