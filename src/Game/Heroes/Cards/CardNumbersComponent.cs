using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>What a cast of a card costs, and how long it rests afterwards.</summary>
internal sealed class CardNumbersComponent : PanelComponent
{
    private const float SignSize = 24;

    private readonly TextComponent cost, rest;

    public CardNumbersComponent() : base(PanelKind.Hollow)
    {
        (layout, padding) = (new LineLayout(false, 4), (Theme.smallGap, 4, 0, 4));
        cost = AddNumber("icon/mana");
        rest = AddNumber("icon/clock");
    }

    /// <param name="rest">How long the card rests, in seconds.</param>
    public void SetInfo(float cost, float rest)
    {
        this.cost.SetValue(Mana.WriteCost(cost));
        this.rest.SetText("Deck|Seconds", MathF.Round(rest, 1));
    }

    private TextComponent AddNumber(PictureId sign)
    {
        Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Center));
        return Add(new TextComponent { role = TextRole.Badge }.Align(Align.Center).Margin((0, 0, Theme.smallGap, 0)));
    }
}
