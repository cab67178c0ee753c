using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Heroes;

/// <summary>A demo match of a card, with its name and numbers at the lower edge.</summary>
internal sealed class CardDemoComponent : WindowComponent
{
    /// <summary>The minimum height of the component, and the height from which the badges are shown.</summary>
    private const float MinHeight = 52, MinHeightWithBadges = 110;

    private readonly CardDemoMatchComponent match;
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 1, bestFit = true };
    private readonly ShareButtonComponent share = new(isSmall: true);
    private readonly ManaAndCooldownComponent manaAndCooldown = new();
    private readonly CardBadgesComponent badges = new();

    public CardDemoComponent(Pictures pictures)
    {
        this.MinHeight(MinHeight);
        match = Add(new CardDemoMatchComponent(pictures));
        Add(badges.Align(Align.Start, Align.Start).Margin(Theme.smallGap));
        var head = Add(new Group { layout = LineLayout.Row(4) }.Margin((Theme.gap, 4))
            .Align(Align.Stretch, Align.End));
        head.Add(title.Grow().Align(Align.Center));
        head.Add(share);
        head.Add(manaAndCooldown);
    }

    protected override void ArrangeParts()
    {
        badges.active = size.y >= MinHeightWithBadges;
        base.ArrangeParts();
    }

    /// <inheritdoc cref="CardDemoMatchComponent.SetCard"/>
    public void SetCard(DeckCard card, SlotSkillInfo? level = null)
    {
        match.SetCard(card, level);
        title.SetText(card.info.GetTitle());
        badges.SetInfo(card);
        share.SetThing(ChatCommand.Card, card.rarity == null ? 0 : card.clientId); // talents can't be shared
    }

    /// <param name="rest">The cooldown in seconds.</param>
    public void SetNumbers(float cost, float rest) => manaAndCooldown.SetInfo(cost, rest);
}

/// <summary>The mana cost and the cooldown of a card.</summary>
internal sealed class ManaAndCooldownComponent : PanelComponent
{
    private const float SignSize = 24;

    private readonly TextComponent cost, rest;

    public ManaAndCooldownComponent() : base(PanelKind.Hollow)
    {
        layout = LineLayout.Row(4);
        padding = (Theme.smallGap, 4, 0, 4);
        cost = AddNumber("icon/mana");
        rest = AddNumber("icon/clock");
    }

    /// <param name="rest">The cooldown in seconds.</param>
    public void SetInfo(float cost, float rest)
    {
        this.cost.SetText(() => ManaConversion.WriteCost(cost));
        this.rest.SetText("Deck|Seconds", MathF.Round(rest, 1));
        purpose = () => (default,
            $"{Localization.Get("Skill|Costs", ManaConversion.WriteCost(cost))}\n{Localization.Get("Skill|Rests", MathF.Round(rest, 1))}");
    }

    private TextComponent AddNumber(PictureId sign)
    {
        Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Center));
        return Add(new TextComponent { role = TextRole.Badge }.Align(Align.Center).Margin((0, 0, Theme.smallGap, 0)));
    }
}

/// <summary>Icons for the strengths of a card. A press explains them.</summary>
internal sealed class CardBadgesComponent : ListComponent
{
    public CardBadgesComponent() => (template, layout) = (() => new Badge(), LineLayout.Row(Theme.smallGap));

    public void SetInfo(DeckCard card)
        => Fill<Badge>(card.info.badges.Length, (button, index) => button.SetInfo(card.info.badges[index]));

    private sealed class Badge : ButtonComponent
    {
        private const float Size = 32;

        public Badge()
        {
            kind = ButtonKind.Quiet;
            padding = (6, 5, 6, 9);
            box.minimum = default;
            icon.Size(Size, Size);
        }

        public void SetInfo(CardBadgeInfo badge)
        {
            SetIcon(badge.GetIconResource(IconSize.Small));
            meaning = badge.GetTitle();
            SetCallback(() =>
            {
                var texts = new Group { layout = LineLayout.Column(Theme.smallGap) };
                texts.Add(new TextComponent { role = TextRole.Strong }).SetText(badge.GetTitle());
                texts.Add(new TextComponent()).SetText(badge.GetDescription());
                Tips.Explain(this, texts);
            });
        }
    }
}
