namespace Server.People;

/// <summary>A certain artifact. For random ones see <see cref="Artifacts"/>.</summary>
public sealed class Artifact() : Unique(GiftType.Artifact)
{
    private protected override bool Has(Turn turn) => turn.person.gearKinds.Contains(id);

    private protected override void Take(Turn turn) => turn.Store(id);
}
