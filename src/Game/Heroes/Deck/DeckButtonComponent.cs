using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>The cards and the talent that a hero takes along, in small. A press leads to where they can be changed.</summary>
public sealed class DeckButtonComponent : ButtonComponent
{
    private const float CardSize = 54, Edge = 4;

    private readonly ImageComponent[] icons;
    private HeroInfo hero = null!;

    public DeckButtonComponent(Pictures pictures)
    {
        (layout, padding) = (new LineLayout(false, Theme.smallGap, Stage.Windows.Align.Center), (Theme.gap, Theme.smallGap, Theme.gap, Theme.gap));
        icons = [.. Enumerable.Range(0, PlayerDeck.Slots).Select(_ => AddCard())];
        SetCallback(() => WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, hero)));
    }

    public override string description => "button \"deck\"";

    public void SetHero(HeroInfo hero)
    {
        this.hero = hero;
        var deck = new PlayerDeck(hero);
        for (var slot = 0; slot < icons.Length; slot++)
            icons[slot].picture = deck[slot]?.info.GetIconResource(IconSize.Normal) ?? default;
    }

    private ImageComponent AddCard()
    {
        var sheet = Add(new PanelComponent { padding = Edge }.Size(CardSize, CardSize).Align(Stage.Windows.Align.Center));
        return sheet.Add(new ImageComponent());
    }
}
