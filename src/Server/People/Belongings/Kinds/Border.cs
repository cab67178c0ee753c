namespace Server.People;

/// <summary>A border around the player's portrait.</summary>
public sealed class Border() : UniqueReward(GiftType.Border)
{
    private protected override bool Has(CallContext context) => context.HasBorder(id);

    private protected override void Take(CallContext context) => context.person.borders.Add(id);
}
