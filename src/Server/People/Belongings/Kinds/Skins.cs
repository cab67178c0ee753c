using Server.Economy;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Other looks for the player's heroes, for their soldiers or for their houses.</summary>
public sealed class Skins : Novelty
{
    public override Unbuilt? WaitsFor() => Unbuilt.Skins;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(Type.SkinHero, hero, 0);

    private protected override IEnumerable<(CargoTO thing, Action take)> FindMissing(Turn turn)
        => from look in Look.GetAll(turn.server.records)
           let shown = look.Show(turn)
           where shown != null && !turn.person.wardrobe.Has(look)
           select (shown, new Action(() => turn.person.wardrobe.Add(look)));
}
