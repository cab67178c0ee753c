using VL2.ServerApi;

namespace Server.People;

/// <summary>The passes of events. Their last rewards can be taken for some days after the end, and so can the pass.</summary>
internal sealed class EventPassShelf() : Shelf(4000)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from days in turn.GetEvents()
           where days.rules.pass != null && days.GetPhase(turn.person.today.number) != ChallengePhase.Soon
           select new Product(start + days.rules.number, days.rules.number, days.rules.pass!, loot => Deliver(loot, days))
           {
               isSold = turn.person.ReadProgress(days).hasPass,
           };

    private static void Deliver(Loot loot, EventDays days)
    {
        loot.turn.person.GetProgress(days).hasPass = true;
        loot.turn.AddPassGift(loot);
    }
}
