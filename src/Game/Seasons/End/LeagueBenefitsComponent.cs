using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Seasons;

/// <summary>The advantages of a league: more gold and new cards in chests.</summary>
internal sealed class LeagueBenefitsComponent : WindowComponent
{
    private const float CardHeight = 68;

    /// <param name="last">The index of the league with which the new league is compared.</param>
    public LeagueBenefitsComponent(LeagueInfo? league, int last)
    {
        layout = LineLayout.Column(Theme.gap);
        if (league?.terms is { chestGold: > 0 } terms) Add(new IconNoteComponent("icon/coins", "NewLeague|Gold", terms.chestGold));
        var cards = ChestContent.FindNewCards(league?.leagueIndex ?? last, last);
        if (cards.Length == 0) return;
        Add(new IconNoteComponent("icon/card", "NewLeague|Cards"));
        var row = Add(new Group { layout = new FlowLayout(Theme.smallGap) });
        foreach (var card in cards) row.Add(new CardTileComponent()).SetInfo(card, CardHeight);
    }
}

/// <summary>A note with an icon.</summary>
internal sealed class IconNoteComponent : WindowComponent
{
    private const float PictureSize = 44;

    public IconNoteComponent(PictureId picture, LocalizationKey text, params object[] parameters)
    {
        layout = LineLayout.Row(Theme.gap);
        Add(new ImageComponent { picture = picture }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(new TextComponent().Grow().Align(Align.Center)).SetText(text, parameters);
    }
}
