namespace Server.People;

/// <summary>Something to show to others.</summary>
public sealed class Trophy() : Unique(GiftType.Trophy)
{
    internal override bool Take(Turn turn)
    {
        if (turn.HasTrophy(id)) return false;
        turn.person.trophies.Add(new() { id = id, time = turn.now });
        return true;
    }
}
