using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Matches;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>The button in the main menu that opens the campaign. It shows the next map to win, if there is one.</summary>
public sealed class CampaignButtonComponent : AnimatedButtonComponent
{
    private const float PictureWidth = 150, PictureHeight = 96, MedalSize = 20, FaceSize = 28;

    private readonly Pictures pictures;
    private readonly MapPictureComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };
    private readonly TextComponent map = new() { role = TextRole.Button, maxLines = 2, bestFit = true };
    private readonly TextComponent goal = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };
    private readonly PortraitComponent goalSign = new();
    private readonly Group goalLine = new() { layout = LineLayout.Row(4) };
    private NextMap? next;
    private MapHeader? shown;

    public CampaignButtonComponent(Pictures pictures)
    {
        this.pictures = pictures;
        (layout, padding) = (LineLayout.Row(Theme.gap), (12, 12, 12, 20));
        Add(picture.Size(PictureWidth, PictureHeight));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(title);
        texts.Add(map);
        texts.Add(goalLine).Add(goalSign.Align(Align.Center));
        goalLine.Add(goal.Grow().Align(Align.Stretch, Align.Center));
        SetCallback(Open);
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    /// <summary>Whether the map's picture is shown. Without the picture, the text below the title has only one line.</summary>
    public bool showsPicture
    {
        get => picture.active;
        set => (picture.active, map.maxLines) = (value, value ? 2 : 1);
    }

    /// <summary>The campaign with the next map, or else the last campaign.</summary>
    private CampaignMapInfo campaign => next?.campaign ?? CampaignManager.GetCampaignMapInfoGroups().Last();

    public override string description => $"button \"{map.text}\"";

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Prepare();
    }

    /// <summary>Updates the button after another window was closed, since the player may have visited another land.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        if (window?.state != WindowState.Shown) return;
        Refresh();
        Prepare();
    }

    /// <summary>Prepares the land and its next new film, so that they open without delay.</summary>
    private void Prepare()
    {
        CampaignManager.PrepareLand(pictures, campaign);
        new CampaignFilms(pictures, campaign).Prepare();
    }

    /// <summary>Opens the land, after an animation if the land is new.</summary>
    private void Open()
    {
        var memory = SocialUtils.player.binDataRaw;
        var key = $"Campaign.Entered.{campaign.groupId}";
        var isNew = next != null && !campaign.canPlayForFree && new CampaignRewards(campaign).medals == 0 && memory.Get(key) == 0;
        if (isNew)
        {
            memory.Set(key, 1);
            ShowOpenAnimation(null, ShowLand);
        }
        else ShowLand();

        void ShowLand() => CampaignManager.ShowLand(pictures, campaign);
    }

    private void Refresh()
    {
        next = NextMap.Find();
        title.SetText(campaign.title);
        var rewards = new CampaignRewards(campaign);
        if (next != null) map.SetText(next.map.GetTitle());
        else if (rewards.isOpen) ShowSkirmishCount();
        else if (rewards.medalsMissing > 0) map.SetText("Campaign|MedalsMissing", rewards.medalsMissing); // the maps have no more
        else map.SetValue(""); // the server hasn't sent yet how many medals are required
        ShowGoal();
        var seen = next?.map ?? campaign.maps[rewards.isOpen ? campaign.lastIndex : 0].mapInfo!;
        if (seen == shown) return; // avoids painting the same picture again after each change of the profile
        shown = seen;
        picture.SetMap(pictures, seen);
    }

    /// <summary>
    /// Shows how many medals bring the next hero or open the next land, whichever is nearer, while there are still maps to win before it.
    /// </summary>
    private void ShowGoal()
    {
        var rewards = new CampaignRewards(campaign);
        var land = CampaignRewards.FindClosed();
        var toLand = land?.medalsMissing ?? int.MaxValue;
        goalLine.active = showsPicture && next != null && (land != null || rewards.newcomer != null);
        if (rewards.newcomer is var (hero, medals) && medals - rewards.medals <= toLand)
        {
            goalSign.Size(FaceSize, FaceSize).SetHero(hero.GetLook());
            goal.SetText("Campaign|MedalsToHero", hero.GetTitle(), medals - rewards.medals);
        }
        else if (land != null)
        {
            goalSign.Size(MedalSize, MedalSize).SetThing("icon/medal");
            goal.SetText("Campaign|MedalsToLand", toLand);
        }
    }

    /// <summary>Shows the number of open skirmishes, or that everything is won if there are none.</summary>
    private void ShowSkirmishCount()
    {
        var count = campaign.skirmishes.Count(skirmish => CampaignManager.IsOpened(CampaignManager.GetSkirmish(campaign, skirmish)));
        if (count == 0) map.SetText("Campaign|AllWon");
        else map.SetText("Campaign|Trouble", count);
    }
}
