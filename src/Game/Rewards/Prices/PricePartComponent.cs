using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>How much of one thing: its picture and a number.</summary>
internal sealed class PricePartComponent : WindowComponent
{
    private const float IconSize = 30;

    private readonly ImageComponent icon = new();
    private readonly TextComponent amount = new() { role = TextRole.Button };

    public PricePartComponent()
    {
        layout = new LineLayout(false, 4);
        Add(icon.Size(IconSize, IconSize).Align(Stage.Windows.Align.Center));
        Add(amount.Align(Stage.Windows.Align.Center));
    }

    public void SetInfo(PricePart price, bool isAffordable)
    {
        icon.picture = FindPicture(price);
        amount.SetValue(price.count);
        amount.color = isAffordable ? null : Theme.tooDear;
    }

    private static PictureId FindPicture(PricePart price) => price.type switch
    {
        Type.Soul => HeroesManager.GetInfo(price.customId)?.GetIconResource(Database.IconSize.Small) ?? default(PictureId),
        Type.HeroSkillPoints => "icon/star",
        _ => CurrencyInfo.Find(price.type)?.iconResource ?? default(PictureId),
    };
}
