using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Campaign;

/// <summary>One land: its picture, its name, and how many of its stars the player has.</summary>
internal sealed class CampaignItemComponent : ButtonComponent
{
    private const float LeastHeight = 150, StarSize = 30;

    private readonly LandPictureComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly ImageComponent sign = new();
    private readonly TextComponent stars = new() { role = TextRole.Strong };

    public CampaignItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, new LineLayout(true, Theme.smallGap), (14, 14, 14, 22));
        Add(picture.MinHeight(LeastHeight).Grow().Align(Align.Stretch));
        var line = Add(new Group { layout = new LineLayout(false, Theme.smallGap) }.Align(Align.Stretch));
        line.Add(title.Grow().Align(Align.Center));
        line.Add(sign.Size(StarSize, StarSize).Align(Align.Center));
        line.Add(stars.Align(Align.Center));
    }

    public override string description => $"button \"{title.text}\"";

    public void SetInfo(Pictures pictures, CampaignMapInfo campaign)
    {
        var season = new CampaignSeason(campaign);
        picture.SetLand(pictures, campaign);
        title.SetText(campaign.title);
        sign.picture = season.isOpen ? "icon/star" : "icon/lock";
        stars.SetValue(season.isOpen ? $"{season.stars}/{season.mostStars}" : $"{season.starsBefore}/{season.starsToOpen}");
        SetCount(season.readyChests);
    }
}
