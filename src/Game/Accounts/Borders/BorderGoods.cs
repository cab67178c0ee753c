using VL2.Database.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Accounts;

/// <summary>The borders for portraits that the shop sells.</summary>
internal static class BorderGoods
{
    /// <summary>Also those that the player has. What only a newer game knows is left out.</summary>
    public static IEnumerable<AvatarBorderInfo> GetAll()
        => from border in DatabaseManager.GetFiltered<AvatarBorderInfo>()
           where Find(border) != null
           orderby border.clientId
           select border;

    /// <summary>None for one that can only be won.</summary>
    public static ProductAvatarBorderTO? Find(AvatarBorderInfo border)
        => ServerTables.instance.products.data.avatarBorders?.FirstOrDefault(product => product.borderId == border.clientId);

    public static CostTO[] GetPrice(AvatarBorderInfo border)
        => int.TryParse(Find(border)?.price, out var gems) ? new CostResources(gold: 0, gems).ToCostArray() : [];

    public static CargoTO MakeCargo(AvatarBorderInfo border) => CraftManager.MakeCargo(Type.Border, border.clientId, 1);

    /// <summary>Whoever has bought one wants to be seen with it.</summary>
    public static void Buy(AvatarBorderInfo border, CostButtonComponent button)
    {
        if (long.TryParse(Find(border)?.id, out var product)) PurchasesManager.Buy(button, product, isBought =>
        {
            if (isBought) Wear(border);
        });
    }

    public static void Wear(AvatarBorderInfo border) => new Claim<SaveAvatarBorderResponseTO>(source: null)
    {
        request = answer => SocialUtils.player.SetAvatarBorder(border.clientId, answer),
        isQuiet = true,
    }.Start();
}
