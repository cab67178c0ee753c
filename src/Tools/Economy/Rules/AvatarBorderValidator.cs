using Server.Economy;
using Server.People;
using VL2.Database.Managers;
using VL2.Profiles;

namespace Tools.Economy.Rules;

/// <summary>Every portrait border must be obtainable, because players see all borders.</summary>
internal sealed class AvatarBorderValidator : EconomyValidator
{
    protected override void Check()
    {
        var (shop, merchant, start) = (economy.shop, economy.merchant, economy.start);
        var sold = shop.borders.SelectMany(kind => kind.ids).ToArray();
        int[] had = [.. start.borders, .. sold, .. merchant.borders, .. GetAll<Border>().Select(border => border.id)];
        Expect(sold.Distinct().Count() == sold.Length, shop, "A border has two prices", nameof(shop.borders));
        foreach (var border in DatabaseManager.GetFiltered<AvatarBorderInfo>())
        {
            Expect(had.Contains(border.clientId), start,
                $"Players can't get {border.name}: add it to something that is sold or earned", nameof(start.borders));
            Expect(start.borders.Concat(sold).Contains(border.clientId) != !border.wayToWin.IsNone(), start,
                $"{border.name} needs a \"wayToWin\" if it isn't sold, and only then");
        }
        foreach (var id in had) Expect(AvatarsManager.GetBorder(id) != null, start, $"There is no border {id}", nameof(start.borders));
    }
}
