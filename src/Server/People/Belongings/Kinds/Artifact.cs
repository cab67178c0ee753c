using VL2.ServerApi;

namespace Server.People;

/// <summary>A certain artifact. For random ones see <see cref="Artifacts"/>.</summary>
public sealed class Artifact() : UniqueReward(GiftType.Artifact)
{
    private protected override bool Has(CallContext context)
        => context.NeverOpens(FeatureId.Gear) || context.person.gearKinds.Contains(id); // becomes gold if nobody can wear it

    private protected override void Take(CallContext context) => context.Store(id);
}
