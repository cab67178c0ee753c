using VL2.ServerApi;

namespace Server.People;

/// <summary>Random looks for the player's heroes, or for the soldiers or houses of these heroes' peoples.</summary>
public sealed class Skins : Novelty
{
    public override CargoTO Show(int hero = 0) => GiftTable.Make(GiftType.SkinHero, hero, 0);

    private protected override IEnumerable<(CargoTO thing, Action take)> FindMissing(Turn turn)
        => from look in Look.GetPresent(turn)
           where !turn.person.wardrobe.Has(look)
           let shown = look.Show(turn)
           where shown != null
           select (shown, new Action(() => turn.person.wardrobe.Add(look)));
}
