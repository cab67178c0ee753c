namespace Server.People;

/// <summary>Something to show to others.</summary>
public sealed class Trophy() : Unique(GiftType.Trophy)
{
    private protected override bool Has(Turn turn) => turn.HasTrophy(id);

    private protected override void Take(Turn turn) => turn.person.trophies.Add(new() { id = id, time = turn.now });
}
