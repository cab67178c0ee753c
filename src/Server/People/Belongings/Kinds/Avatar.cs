namespace Server.People;

/// <summary>A portrait of the player, which others see.</summary>
public sealed class Avatar() : UniqueReward(GiftType.Avatar)
{
    private protected override bool Has(CallContext context) => context.person.avatars.Contains(id);

    private protected override void Take(CallContext context) => context.person.avatars.Add(id);
}
