/*
 * Finds sources of missing event points: first the event's battles, while it is active, then each
 * unsold pack whose content includes such points. Packs are offered whatever the phase, and points
 * whose event is not found are skipped.
 */
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Events.Graphs;

/// <summary>Points of events come from their battles, and some stalls sell them.</summary>
internal sealed class EventPointsFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        foreach (var points in missing.Where(part => part.type == GiftType.ChallengePoint))
        {
            if (CurrentEvent.Find(points.customId) is not { } current) continue;
            if (current.phase == ServerApi.ChallengePhase.Active) yield return FindBattles(current);
            foreach (var goods in current.rules.goods ?? [])
                if (!goods.isSold)
                    foreach (var found in Find(goods.content!, [points]))
                        yield return new(Way.Pack, found.icon, "Finder|Pack", goods.content!, goods.price!,
                            button => PurchasesManager.BuyForEvent(button, goods.id, current.number))
                        { amount = found.amount };
        }
    }

    /// <summary>
    /// Events with hero challenges lead to the event's own window, others to the play screen.
    /// </summary>
    private static ResourceSource FindBattles(CurrentEvent current) => current.rules.heroChallenges == null
        ? new(Way.Battle, "icon/sword", "Finder|EventBattles", "Finder|Play", _ => HomeScreen.current?.Open(HomeScreen.Play))
        : new(Way.Battle, "icon/sword", "Finder|Trials", "Finder|Look", _ =>
        {
            // The play screen is opened before the event's window. Only this call depends on a
            // current HomeScreen; the next one runs even if there is none.
            HomeScreen.current?.Open(HomeScreen.Play);
            CustomEventScreen.Open(current.number); // begins with them
        });
}
