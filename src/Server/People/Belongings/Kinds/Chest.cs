using KX.Content.Data;
using Server.Economy;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>It is opened at once.</summary>
[ShortForm(nameof(kind))]
public sealed class Chest : Belonging
{
    public ChestKind kind;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(Type.Chest, (int)kind, count);

    internal override void Give(Loot loot, OwnedHero? hero)
    {
        loot.chest = kind;
        new ChestContent(loot).Add(kind);
    }
}
