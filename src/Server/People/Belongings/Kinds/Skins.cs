using VL2.ServerApi;

namespace Server.People;

/// <summary>Random looks for the player's heroes, or for the soldiers or houses of these heroes' peoples.</summary>
public sealed class Skins : RandomNewItem
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.SkinHero, hero, 0);

    private protected override IEnumerable<(CargoTO thing, Action take)> FindMissing(CallContext context)
        => from look in SkinDefinition.GetAvailable(context)
           where !context.person.wardrobe.Has(look)
           let shown = look.Show(context)
           where shown != null
           select (shown, new Action(() => context.person.wardrobe.Add(look)));
}
