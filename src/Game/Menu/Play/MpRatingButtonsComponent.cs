using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Campaign;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Profiles;
using VL2.Tutorials;
using VL2.UI;

namespace VL2.Menu;

/// <summary>
/// Begins a battle of the kind that the player has chosen last, and lets them choose another. Whoever still learns to play goes on with the campaign
/// instead, and has nothing to choose yet. The way to friends is there from the first minute.
/// </summary>
public sealed class MpRatingButtonsComponent : WindowComponent
{
    /// <summary>The key under which is remembered that the large button has led to a lesson.</summary>
    internal const string LearningKey = "Guide.Learning";

    /// <summary>The width from which on the ways into battles have icons. In less they have only words, so that these can be read.</summary>
    private const float WidthForIcons = 340;

    private const float CoinSize = 26;

    private readonly ImageComponent coin = new() { picture = "icon/coin" };

    /// <summary>Leads to all kinds of battles, and counts the new ones.</summary>
    private readonly ButtonComponent modeButton = new();
    private readonly MpRatingBattleButtonComponent goBattleButton = new();
    private readonly ButtonComponent maps, friends;
    private readonly Group choice = new();
    private readonly WindowComponent campaign;
    private readonly Action<BattleTypeSelection> goBattle;
    private NextMap? lesson;

    /// <param name="learn">Begins a battle that teaches.</param>
    /// <param name="maps">Leads to the maps, which are another way into a battle, as the one to friends is.</param>
    /// <param name="campaign">Leads to the campaign, where the maps go on after the last lesson.</param>
    public MpRatingButtonsComponent(Action<BattleTypeSelection> goBattle, Action<NextMap> learn, ButtonComponent maps, ButtonComponent friends,
        WindowComponent campaign)
    {
        (this.goBattle, this.maps, this.friends, this.campaign) = (goBattle, maps, friends, campaign);
        layout = LineLayout.Column(Theme.smallGap);
        var row = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        var named = row.Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Grow()); // longer words get more room
        named.Add(choice);
        choice.Add(modeButton);
        choice.Add(coin.Size(CoinSize, CoinSize).Align(Align.End, Align.Start).Margin(-Theme.smallGap));
        modeButton.label.role = TextRole.Badge;
        modeButton.SetText("MainMenu|Kinds");
        modeButton.SetCallback(ChooseMode);
        named.Add(maps);
        row.Add(friends);
        friends.label.role = TextRole.Badge;
        Add(goBattleButton);
        goBattleButton.SetCallback(() =>
        {
            if (lesson != null) learn(lesson);
            else goBattle(currentMode);
        });
        this.Follow(Refresh, CallbackEventType.RegimesChanged, CallbackEventType.FeaturesChanged, CallbackEventType.BinDataChanged);
    }

    public BattleTypeSelection currentMode { get; private set; }

    public void ChooseMode() => WindowSystem.Show<SelectBattleRegimeScreen>(screen => screen.OnParametersPass(currentMode, SetMode));

    /// <summary>
    /// Chooses a kind of battle. One that was chosen to be played at once begins, and so does any while the large button leads elsewhere.
    /// </summary>
    public void SetMode(BattleTypeSelection selection)
    {
        if (!Array.Exists(SocialUtils.player.regimes.group2, mode => mode.clientId == selection.clientId))
        {
            goBattle(selection); // friends are asked each time anew, and events end
            return;
        }
        SelectedMode.Save(selection);
        Refresh();
        if (selection.openTargetWindow || lesson != null) goBattle(currentMode);
    }

    /// <summary>Shows the ways anew, since the player may have learnt something, or have let friends in.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Refresh();
    }

    public override Vector2 Measure(Vector2 available)
    {
        modeButton.icon.active = maps.icon.active = available.x >= WidthForIcons;
        friends.icon.active = choice.active || maps.icon.active; // without words it has nothing else
        return base.Measure(available);
    }

    private void Refresh()
    {
        currentMode = SelectedMode.Read();
        lesson = FirstStartManager.FindLesson();
        var info = BattleModesManager.GetInfo(currentMode.clientId, currentMode.subClientId)!;
        modeButton.SetIcon(info.GetIconResource(IconSize.Normal));
        if (lesson != null) goBattleButton.SetInfo("Match|Play", lesson.map.GetTitle(), needsOthers: false);
        else goBattleButton.SetInfo(info.battleButtonKey, info.title, needsOthers: true, isRated: info.battleType == BattleType.Rating);
        choice.active = !FirstStartManager.needsOnlyCampaign;
        friends.SetText(choice.active ? default : "Regime|Friends"); // beside all others there is only room for its picture
        TellOfChange();
        var news = BattleModesManager.FindNew().Length;
        modeButton.SetCount(news);
        var ofTheDay = BattleModesManager.FindOfTheDay(SocialUtils.player);
        coin.active = news == 0 && ofTheDay != null && ofTheDay != info; // in the same corner
        modeButton.purpose = coin.active ? () => (ofTheDay!.title, "Regime|DailyText") : null;
    }

    /// <summary>Tells the player that the large button leads somewhere else after the last lesson.</summary>
    private void TellOfChange()
    {
        var memory = SocialUtils.player.binDataRaw;
        var wasLearning = memory.Get(LearningKey) != 0;
        if (wasLearning == (lesson != null)) return;
        memory.Set(LearningKey, lesson != null ? 1 : 0);
        if (lesson == null) PopupQueue.Add(PopupQueue.Urgency.Guidance, Tell);
    }

    /// <summary>Shows the words above the way to the maps, or beside it, so that both this and the large button can be seen.</summary>
    private void Tell() => Tips.Explain(campaign, TipPriority.NeverBelow, "MainMenu|Learnt");
}
