using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Managers;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>
/// The page before a campaign battle: the map with its description, the hero, the difficulty, the help of friends, and the rewards.
/// </summary>
public sealed class CampaignMapInfoScreen : Container
{
    /// <summary>The approximate width of the map's picture if there is enough space.</summary>
    public const float PictureWidth = 470;

    private const float Width = 1060, MinPartWidth = 300;

    /// <summary>
    /// The minimum screen height at which the map's picture and the heroes' portraits have their full size. On lower screens the buttons need the
    /// space.
    /// </summary>
    private const float HighScreen = 620;

    private Pictures pictures = null!;
    private CampaignMapInfo campaign = null!;
    private int index;
    private CampaignSkirmish? skirmish;
    private AIComplexity? wanted;

    /// <summary>The battle's random seed. It is chosen when the page opens, because the player's side on the map's picture depends on it.</summary>
    private long number;
    private ButtonComponent fight = null!;

    /// <summary>The difficulty that the player has chosen on this page; null if they haven't chosen any.</summary>
    private AIComplexity? chosen;

    private CampaignBattle battle
        => skirmish != null ? new(skirmish) : new(campaign, index, Get<ComplexityChooserComponent>()?.selected ?? AIComplexity.Easy);

    /// <param name="wanted">The initial difficulty; null for the one that was chosen last.</param>
    public void OnParametersPass(Pictures pictures, CampaignMapInfo campaign, int index, AIComplexity? wanted = null)
        => (this.pictures, this.campaign, this.index, this.wanted) = (pictures, campaign, index, wanted);

    /// <summary>Sets the skirmish that the page describes.</summary>
    public void OnParametersPass(Pictures pictures, CampaignSkirmish skirmish)
        => (this.pictures, this.skirmish, campaign, index) = (pictures, skirmish, skirmish.campaign, skirmish.index);

    public override WindowObject? GetNavigationDefault() => fight;

    public override void OnInit()
    {
        base.OnInit();
        var map = battle.map;
        number = SocialUtils.player.binData.campaign.ChooseSeed();
        LocalPlayerSeat.Take(map, number, new OfflineMatchDeck(HeroesManager.instance.leader).ToParameters(map),
            new() { id = LocalPlayerIds.UserId });
        Get<MapPictureComponent>()!.SetMap(pictures, map, map.defaultMode, atOnce: true);
        Get<BestTimeComponent>()!.SetTime(skirmish != null ? 0 : SocialUtils.player.binData.campaign.GetBestTime(map.mapId));
        var heroes = Get<HeroesGridComponent>()!;
        if (HeroesManager.GetInfo(map.campaignCustomHeroId) is { } own) heroes.SetOnly(own);
        else heroes.SetInfo(map.campaignAllHeroes, map.campaignAvailableHeroes);
        if (!SocialUtils.player.choosesHero) heroes.SetOnly(heroes.leader); // the others haven't been introduced yet
        var chooser = Get<ComplexityChooserComponent>()!;
        chooser.map = map;
        if (skirmish != null) chooser.SetOnly(skirmish.complexity);
        else
        {
            chooser.SetInfo(map.campaignAvailableComplexity, CampaignManager.GetMaxCompletedComplexity(campaign, index),
                hasLesson: map.tutorial && !CompletedBeginnerTasks.HasLearned(map));
            (chosen, chooser.Chosen) = (wanted, complexity => chosen = complexity);
            chooser.Select((int)(wanted ?? CampaignManager.lastComplexity) - 1);
        }
        Get<AskFriendsForHelpComponent>()!.SetInfo(battle);
        fight.SetCallback(DoBattle);
        BackgroundClicked += () => Hide();
    }

    /// <summary>Prepares the battlefield while the player reads the page.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        _ = LandPreloader.Prepare(pictures, battle.map, new(battle.map));
    }

    /// <summary>Keeps the chosen difficulty for the next battles, unless friends help: then it says nothing about them.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (chosen is { } complexity && !battle.isHelpWanted) AutomaticDifficulty.Choose(complexity);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var isHigh = WindowSystem.screen.height >= HighScreen;
        var title = ui.Text(skirmish?.place.title ?? battle.map.GetTitle(), TextRole.Heading).Grow();
        (title.maxLines, title.bestFit) = (1, true);
        ui.Popup(Width, ui.Columns(MinPartWidth,
            ui.Column([
                ui.Row(new BackButtonComponent(), title.Align(Align.Center)),
                new MapPictureComponent().MinHeight(isHigh ? 270 : 90).Grow(),
                CreateDescription(ui),
                .. RuleLine.Of([battle.rules, battle.map.boosterActivatedByDefault ? battle.booster : null])
                    .Select(rule => new RuleLineComponent().SetInfo(rule)),
                ui.Row(HowToWin(isHigh).Grow().Align(Align.Center), new BestTimeComponent().Align(Align.Center))]),
            ui.Column(
                new HeroesGridComponent(pictures, isHigh ? 84 : 42, hasWords: isHigh).Grow().Align(Align.Stretch),
                new ComplexityChooserComponent(),
                new AskFriendsForHelpComponent(),
                fight = ui.NextButton("Campaign|Go", "icon/sword").Align(Align.Stretch))));
    }

    /// <param name="hasRoom">Whether there is enough space to show the usual way to win. Unusual ways are always shown.</param>
    private RuleLineComponent HowToWin(bool hasRoom)
    {
        var winMode = WinModeInfo.Find(battle.map.defaultMode, battle.map);
        return new RuleLineComponent { active = hasRoom || !winMode.isExpected }
            .SetInfo(new(winMode.GetIconResource(IconSize.Small), () => Localization.Get(winMode.title)));
    }

    private TextComponent CreateDescription(UiBuilder ui)
    {
        var descriptionText = ui.Text(battle.map.GetDescription());
        if (skirmish?.hero is { } hero) descriptionText.SetText(HeroesManager.HasJoined(hero) ? "Skirmish|Double" : "Skirmish|Idea", hero.GetTitle());
        return descriptionText;
    }

    /// <summary>
    /// Starts the battle. The page stays open until the battle covers it. Otherwise the land behind the page would be visible for a moment.
    /// </summary>
    private void DoBattle()
        => CampaignManager.Start(pictures, battle with { number = number }, Get<HeroesGridComponent>()!.leader.clientId, () => HideAtOnce());
}
