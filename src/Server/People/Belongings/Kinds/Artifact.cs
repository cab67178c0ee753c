namespace Server.People;

/// <summary>A certain one, as the merchant has it.</summary>
public sealed class Artifact() : Unique(GiftType.Artifact)
{
    internal override bool HasUse(Turn turn, OwnedHero? hero) => !turn.person.gearKinds.Contains(id);

    internal override bool Take(Turn turn)
    {
        if (turn.person.gearKinds.Contains(id)) return false;
        turn.Store(id);
        return true;
    }
}
