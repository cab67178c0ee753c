using VL2.ServerApi;

namespace Server.People;

/// <summary>The passes of events. Their last rewards can be taken for some days after the end, and so can the pass.</summary>
internal sealed class EventPassShelf() : Shelf(4000)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from days in turn.GetEvents()
           where days.rules.pass != null && days.GetPhase(turn.person.today.number) != ChallengePhase.Soon
           select new Product(start + days.rules.number, days.rules.number, days.rules.pass!, _ => turn.person.GetProgress(days).hasPass = true)
           {
               isSold = turn.person.ReadProgress(days).hasPass,
           };
}
