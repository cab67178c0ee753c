namespace Server.People;

/// <summary>A border around such a picture.</summary>
public sealed class Border() : Unique(GiftType.Border)
{
    internal override bool HasUse(Turn turn, OwnedHero? hero) => !turn.HasBorder(id);

    internal override bool Take(Turn turn) => !turn.HasBorder(id) && turn.person.borders.Add(id);
}
