namespace Server.People;

/// <summary>A border around the player's portrait.</summary>
public sealed class Border() : Unique(GiftType.Border)
{
    private protected override bool Has(Turn turn) => turn.HasBorder(id);

    private protected override void Take(Turn turn) => turn.person.borders.Add(id);
}
