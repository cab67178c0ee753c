namespace Server.People;

/// <summary>A certain artifact. For random ones see <see cref="Artifacts"/>.</summary>
public sealed class Artifact() : UniqueReward(GiftType.Artifact)
{
    private protected override bool Has(CallContext context) => context.person.gearKinds.Contains(id);

    private protected override void Take(CallContext context) => context.Store(id);
}
