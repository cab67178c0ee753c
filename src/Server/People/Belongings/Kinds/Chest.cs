using KX.Content.Data;
using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>A chest, which is opened as soon as the player gets it.</summary>
[ShortForm(nameof(kind))]
public sealed class Chest : Belonging
{
    public ChestKind kind;

    internal override int maxCount => 100; // limited, since the chests are opened one by one

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.Chest, (int)kind, count);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        grant.chest = kind;
        for (var i = 0; i < count; i++) new ChestFiller(grant).Add(kind);
    }
}
