using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Matches;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>Leads from home to the campaign, and shows the map with which it goes on.</summary>
public sealed class CampaignDoorComponent : ButtonComponent
{
    private const float PictureWidth = 150, PictureHeight = 96;

    private readonly Pictures pictures;
    private readonly MapPictureComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly TextComponent map = new() { role = TextRole.Heading, maxLines = 2, bestFit = true };
    private NextMap? shown;

    public CampaignDoorComponent(Pictures pictures)
    {
        this.pictures = pictures;
        (kind, layout, padding) = (ButtonKind.Card, new LineLayout(false, Theme.gap), (12, 12, 12, 20));
        Add(picture.Size(PictureWidth, PictureHeight));
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Stage.Windows.Align.Center));
        words.Add(title);
        words.Add(map);
        SetCallback(() => CampaignManager.ShowLand(pictures, campaign));
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    public bool showsPicture
    {
        get => picture.active;
        set => picture.active = value;
    }

    /// <summary>The one that goes on, or else the last.</summary>
    private CampaignMapInfo campaign => shown?.campaign ?? CampaignManager.GetCampaignMapInfoGroups().Last();

    public override string description => $"button \"{map.text}\"";

    /// <summary>Nobody shall wait for the land behind it.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        CampaignManager.PrepareLand(pictures, campaign);
        new CampaignFilms(pictures, campaign).Prepare();
    }

    private void Refresh()
    {
        SetCount(CampaignManager.GetCampaignMapInfoGroups().Sum(campaign => new CampaignSeason(campaign).readyChests));
        var next = NextMap.Find();
        if (next == shown && title.text.Length > 0) return;
        shown = next;
        title.SetText(campaign.title);
        if (next == null) map.SetText("Campaign|AllWon");
        else map.SetText(next.map.GetTitle());
        picture.SetMap(pictures, next?.map ?? campaign.maps[^1].mapInfo!);
    }
}
