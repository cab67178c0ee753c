using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>All there is to know and to choose before a battle of the campaign, on one sheet: the map and its idea, the hero, and how hard it gets.</summary>
public sealed partial class CampaignMapInfoScreen : Container
{
    private const string ComplexityKey = "CampaignTabScreen.LastComplexity";

    private Pictures pictures = null!;
    private CampaignMapInfo campaign = null!;
    private int index;

    private MapHeader map => campaign.maps[index].mapInfo!;

    public void OnParametersPass(Pictures pictures, CampaignMapInfo campaign, int index)
        => (this.pictures, this.campaign, this.index) = (pictures, campaign, index);

    public override WindowObject? GetNavigationDefault() => Get<ButtonComponent>(Tag.Tag1);

    public override void OnInit()
    {
        base.OnInit();
        Get<MapPictureComponent>()!.SetMap(pictures, map, map.usualMode, atOnce: true);
        Get<BestTimeComponent>()!.SetTime(SocialUtils.player.binData.campaign.GetBestTime(map.mapId));
        Get<HeroesGridComponent>()!.SetInfo(map.campaignAllHeroes, map.campaignAvailableHeroes);
        var chooser = Get<ComplexityChooserComponent>()!;
        chooser.SetInfo(map.campaignAvailableComplexity, CampaignManager.GetMaxCompletedComplexity(campaign, index));
        chooser.Select(PlayerPrefs.GetInt(ComplexityKey, 0));
        Get<ButtonComponent>(Tag.Tag1)!.SetCallback(DoBattle);
        BackgroundClicked += () => Hide();
    }

    /// <summary>While somebody reads, the battlefield gets ready.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        MapPicture.Prepare(pictures, map, WindowSystem.screen.width);
    }

    private void DoBattle()
    {
        var complexity = Get<ComplexityChooserComponent>()!.selected;
        PlayerPrefs.SetInt(ComplexityKey, (int)complexity - 1);
        CampaignManager.StartMap(pictures, campaign, index, complexity);
        Hide();
    }
}
