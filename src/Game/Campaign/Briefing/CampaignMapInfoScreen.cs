using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Managers;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>
/// All there is to know and to choose before a battle of the campaign, on one sheet: the map and its idea, the hero, how hard it gets, who helps, and
/// what a victory brings.
/// </summary>
public sealed partial class CampaignMapInfoScreen : Container
{
    private const string ComplexityKey = "CampaignTabScreen.LastComplexity";

    private Pictures pictures = null!;
    private CampaignMapInfo campaign = null!;
    private int index;
    private Skirmish? skirmish;
    private AIComplexity? wanted;

    private CampaignBattle battle
        => skirmish != null ? new(skirmish) : new(campaign, index, Get<ComplexityChooserComponent>()?.selected ?? AIComplexity.Easy);

    /// <param name="wanted">How hard the battle is at first; null for the same as the last time.</param>
    public void OnParametersPass(Pictures pictures, CampaignMapInfo campaign, int index, AIComplexity? wanted = null)
        => (this.pictures, this.campaign, this.index, this.wanted) = (pictures, campaign, index, wanted);

    /// <summary>Opens the sheet for somebody who makes trouble on the map.</summary>
    public void OnParametersPass(Pictures pictures, Skirmish skirmish)
        => (this.pictures, this.skirmish, campaign, index) = (pictures, skirmish, skirmish.campaign, skirmish.index);

    public override WindowObject? GetNavigationDefault() => fight;

    public override void OnInit()
    {
        base.OnInit();
        var map = battle.map;
        Get<MapPictureComponent>()!.SetMap(pictures, map, map.usualMode, atOnce: true);
        Get<BestTimeComponent>()!.SetTime(skirmish != null ? 0 : SocialUtils.player.binData.campaign.GetBestTime(map.mapId));
        Get<HeroesGridComponent>()!.SetInfo(map.campaignAllHeroes, map.campaignAvailableHeroes);
        var chooser = Get<ComplexityChooserComponent>()!;
        if (skirmish != null) chooser.SetOnly(skirmish.complexity);
        else
        {
            chooser.SetInfo(map.campaignAvailableComplexity, CampaignManager.GetMaxCompletedComplexity(campaign, index));
            chooser.Select(wanted is { } complexity ? (int)complexity - 1 : PlayerPrefs.GetInt(ComplexityKey, 0));
        }
        var help = Get<CheckboxComponent>()!;
        help.active = battle.canBeHelped;
        help.SetSilently(battle.isHelpWanted);
        help.SetCallback(isWanted => battle.isHelpWanted = isWanted);
        fight.SetCallback(DoBattle);
        BackgroundClicked += () => Hide();
    }

    /// <summary>Gets the battlefield ready while somebody reads.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        _ = LandAhead.Prepare(pictures, battle.map, new(battle.map));
    }

    private void DoBattle()
    {
        if (skirmish == null) PlayerPrefs.SetInt(ComplexityKey, (int)battle.complexity - 1);
        CampaignManager.Start(pictures, battle, Get<HeroesGridComponent>()!.leader.clientId);
        Hide();
    }
}
