namespace Server.People;

/// <summary>A portrait of the player, which others see.</summary>
public sealed class Avatar() : Unique(GiftType.Avatar)
{
    private protected override bool Has(Turn turn) => turn.person.avatars.Contains(id);

    private protected override void Take(Turn turn) => turn.person.avatars.Add(id);
}
