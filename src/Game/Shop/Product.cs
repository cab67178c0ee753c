using KX.Content;
using Stage.Texts;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>Something to buy, as players see it.</summary>
/// <param name="content">What it brings.</param>
/// <param name="price">Empty for what is free.</param>
/// <param name="Buy">Starts the purchase of the button that was pressed.</param>
public sealed record Product(CargoTO[] content, CostTO[] price, Action<CostButtonComponent> Buy)
{
    /// <param name="onEnd">Hears whether the player has it now.</param>
    public static Product Of(ProductTO product, Action<bool>? onEnd = null)
    {
        if (product.waitSeconds > 0) return Coming(product);
        var look = product.content is [var only] ? ProfileSkin.Of(only) : null;
        return new(product.content ?? [], product.price ?? [], button => PurchasesManager.Buy(button, product.id, onEnd))
        {
            oldPrice = product.oldPrice ?? [], bonus = product.bonus,
            isSold = product.isSold, hasEnough = product.hasEnough, countLeft = product.left,
            note = product.bestPrice ? text => text.SetText("Shop|Best") : look != null ? text => text.SayWhose(look) : null,
            title = look != null ? () => Localization.Get(look.info.GetTitle()) : null,
            face = look != null ? ProductFace.Of<SkinWareComponent>(part => part.SetInfo(look)) : null,
        };
    }

    /// <summary>It comes again by itself. Only who presses it learns when, and can have it at once.</summary>
    private static Product Coming(ProductTO product)
    {
        var shop = SocialUtils.player.shop;
        return new(product.content!, [], button =>
        {
            if (shop.GetWait(product.id) == 0) PurchasesManager.Buy(button, product.id);
            else WaitScreen.Open(new(product.content![0], () => shop.GetWait(product.id), product.isSold ? null : Skip));
        })
        { isComing = true, way = "Wait|When" };

        void Skip(CostButtonComponent button, Action<bool> onEnd) => PurchasesManager.Buy(button, product.id, onEnd);
    }

    /// <summary>What it has cost before, if it is cheaper now.</summary>
    public CostTO[] oldPrice { get; init; } = [];

    /// <summary>What comes along with it.</summary>
    public CargoTO? bonus { get; init; }

    /// <summary>The player has bought all that there was.</summary>
    public bool isSold { get; init; }

    /// <summary>There is more, but the player couldn't use it.</summary>
    public bool hasEnough { get; init; }

    /// <summary>What the button says in place of a price: it sells nothing, and only leads on.</summary>
    public LocalizationKey way { get; init; }

    /// <summary>It isn't there yet.</summary>
    public bool isComing { get; init; }

    /// <summary>The player can just take it.</summary>
    public bool isFree => price.Length == 0 && !isSold && way.IsNone();

    /// <summary>One picture in place of all that it brings.</summary>
    public PictureId picture { get; init; }

    /// <summary>More than a picture can tell.</summary>
    public ProductFace? face { get; init; }

    /// <summary>What it is called, where that doesn't follow from what it brings.</summary>
    public Func<string>? title { get; init; }

    /// <summary>Writes a short line below.</summary>
    public Action<TextComponent>? note { get; init; }

    /// <summary>How many there are, if they can run out.</summary>
    public int? countLeft { get; init; }

    /// <summary>The player hasn't seen it before.</summary>
    public bool isNew { get; init; }

    /// <summary>The player has collected enough of what only this takes.</summary>
    public bool isEarned { get; init; }

    /// <summary>Counted at the way to the shop, and there at the way to its section.</summary>
    public bool isCounted => isFree || ((isNew || isEarned) && !isSold);
}
