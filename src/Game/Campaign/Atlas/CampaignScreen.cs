using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Events;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>The land of a campaign with buttons for its maps.</summary>
public sealed class CampaignScreen : Container
{
    private Pictures pictures = null!;
    private CampaignMapInfo campaign = null!;
    private CampaignLandView land = null!;
    private CampaignFilms films = null!;
    private NextBattleComponent next = null!;
    private ButtonComponent toLands = null!;

    public override bool allowsUrgentPopups => true;

    public void OnParametersPass(Pictures pictures, CampaignMapInfo campaign) => (this.pictures, this.campaign) = (pictures, campaign);

    /// <summary>Lets notifications cover the title instead of the buttons beside it.</summary>
    public override Vector2? FindPlaceForNotice(Vector2 size) => new(Get<PageComponent>()!.title.placeOnStage.x, Theme.smallGap);

    public override WindowObject? GetNavigationDefault()
        => Get<MapComponent>()!.detour ?? next.main ?? Get<MapComponent>()!.next ?? Get<TeaserCampaignButtonComponent>();

    public override void OnPreInit()
    {
        base.OnPreInit();
        (land, films) = (new(pictures, campaign), new(pictures, campaign));
        films.Prepare();
    }

    public override void OnInit()
    {
        base.OnInit();
        var map = Get<MapComponent>()!;
        map.SetInfo(campaign);
        map.VictoryShown += () =>
        {
            if (activeState == ActiveState.Active) ShowNews(); // otherwise the player has opened another window, and sees the news after closing it
        };
        toLands.SetCallback(() =>
            WindowSystem.Show<CampaignEpisodeSelectionScreen>(screen => screen.OnParametersPass(pictures, GoTo)));
        Get<PurchaseCampaignButtonComponent>()!.SetInfo(campaign, () =>
        {
            map.SetInfo(campaign);
            ShowNews();
        });
        Get<TeaserCampaignButtonComponent>()!.SetInfo(campaign, GoTo);
        map.SkirmishSelected += skirmish => WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, skirmish));
        map.Selected += index => WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, campaign, index));
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        CampaignManager.lastLand = campaign.groupId;
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        foreach (var other in CampaignManager.GetCampaignMapInfoGroups())
            if (other != campaign) CampaignManager.PrepareLand(pictures, other);
        ShowNews();
    }

    /// <summary>Shows what is new when the player returns from another window, such as a film.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        AudioManager.PlayMusic(campaign.music);
        ShowNews();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (Sound.music == campaign.music) AudioManager.PlayMusic(); // otherwise a battle or another land already plays its own music
    }

    /// <summary>Shows new land at once after a press of Enter, for players who don't want to wait for the main button.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key != Key.Enter || repeated || !Get<MapComponent>()!.isGrowing) return base.OnKey(key, repeated);
        land.FinishGrowth();
        return true;
    }

    protected override void BuildLayout(UiBuilder ui)
        => ui.Page(campaign.title,
                ui.Stack(new MapComponent(pictures, land), new PurchaseCampaignButtonComponent().Align(Align.Center, Align.End)).Grow(),
                next = new(pictures, campaign) { GoTo = GoTo })
            .Land(land).Back(new BackButtonComponent())
            .Corner(new ChallengeEntryButtonCampaign(campaign).Align(Align.Center))
            .Corner(toLands = ui.Sign("icon/map", "Campaign|Lands"))
            .Corner(new CampaignChestsComponent(campaign).Align(Align.Center))
            .Corner(new TeaserCampaignButtonComponent().Align(Align.Center));

    /// <summary>
    /// Shows waiting popups, otherwise a new film, otherwise new victories. Does nothing while this window opens, or while another one covers it.
    /// </summary>
    private void ShowNews()
    {
        if (state != WindowState.Shown || activeState != ActiveState.Active) return;
        PopupQueue.ShowNext();
        if (WindowSystem.Current != this || films.TryShowNew()) return;
        var map = Get<MapComponent>()!;
        map.ShowNewVictory();
        if (!map.isGrowing) UnopenedChestNotifier.NotifyIfNew();
        if (map.isGrowing) next.HideAtOnce();
        else next.Refresh();
        if (NextMap.Find(campaign) is { } coming) MapPicture.Prepare(pictures, coming.map, CampaignMapInfoScreen.PictureWidth);
    }

    private void GoTo(CampaignMapInfo other)
    {
        if (other == campaign) return;
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, other));
        Hide();
    }
}

/// <summary>Leads to the events of this land. It is hidden if there are none.</summary>
internal sealed class ChallengeEntryButtonCampaign(CampaignMapInfo campaign) : EventButtonComponent(isSmall: true)
{
    protected override CurrentEvent[] Find() => Array.FindAll(base.Find(), current => current.rules.campaign == campaign.groupId);
}
