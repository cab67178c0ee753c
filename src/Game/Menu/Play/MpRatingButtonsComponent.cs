using KX;
using KX.Content;
using Stage.Texts;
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
/// The buttons that lead to matches. The main button starts the next lesson of the campaign if there is one, otherwise a match of the selected type.
/// The smaller buttons are for match types, maps and matches with friends.
/// </summary>
public sealed class MpRatingButtonsComponent : WindowComponent
{
    /// <summary>The key for storing whether the main button leads to a lesson.</summary>
    internal const string LearningKey = "Guide.Learning";

    /// <summary>The minimum width of this component at which its buttons have icons beside their texts.</summary>
    private const float WidthForIcons = 340;

    private const float CoinSize = 26;

    private readonly ImageComponent coin = new() { picture = "icon/coin" };

    /// <summary>Opens the list of match types, and shows whether some of them are new.</summary>
    private readonly ButtonComponent modeButton = new();
    private readonly MpRatingBattleButtonComponent goBattleButton = new();
    private readonly ButtonComponent maps, friends;
    private readonly Group choice = new();
    private readonly WindowComponent campaign;
    private readonly Action<BattleTypeSelection> goBattle;
    private NextMap? lesson;

    /// <param name="learn">Starts a lesson of the campaign.</param>
    /// <param name="maps">The button that opens the list of maps.</param>
    /// <param name="campaign">The button for the campaign, to which a tip points after the lessons.</param>
    public MpRatingButtonsComponent(Action<BattleTypeSelection> goBattle, Action<NextMap> learn, ButtonComponent maps, ButtonComponent friends,
        WindowComponent campaign)
    {
        (this.goBattle, this.maps, this.friends, this.campaign) = (goBattle, maps, friends, campaign);
        layout = LineLayout.Column(Theme.smallGap);
        var row = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        var named = row.Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Grow()); // a button with a longer text gets more space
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
    /// Applies the player's choice of a match type. The match starts at once if the selection requests it, or if the main button wouldn't start it.
    /// </summary>
    public void SetMode(BattleTypeSelection selection)
    {
        if (!Array.Exists(SocialUtils.player.regimes.group2, mode => mode.clientId == selection.clientId))
        {
            goBattle(selection); // matches with friends and events aren't stored as the selection
            return;
        }
        SelectedMode.Save(selection);
        Refresh();
        if (selection.openTargetWindow || lesson != null) goBattle(currentMode);
    }

    /// <summary>Updates the buttons, because the player may have completed a lesson or opened their server to friends in another window.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Refresh();
    }

    public override Vector2 Measure(Vector2 available)
    {
        modeButton.icon.active = maps.icon.active = available.x >= WidthForIcons;
        friends.icon.active = choice.active || maps.icon.active; // while choice is active, this button has no text, and needs its icon
        return base.Measure(available);
    }

    private void Refresh()
    {
        currentMode = SelectedMode.Read();
        lesson = FirstStartManager.FindLesson();
        var info = BattleModesManager.GetInfo(currentMode.clientId, currentMode.subClientId)!;
        modeButton.SetIcon(info.GetIconResource(IconSize.Normal));
        if (lesson != null) goBattleButton.SetInfo("Match|Play", DescribeLesson(lesson), needsOthers: false);
        else goBattleButton.SetInfo(info.battleButtonKey, info.title, needsOthers: true, isRated: info.battleType == BattleType.Rating);
        choice.active = !FirstStartManager.needsOnlyCampaign;
        friends.active = choice.active || SocialUtils.player.knowsOwnPage || HomeScreen.current?.hasContacts == true;
        friends.SetText(choice.active ? default : "Regime|Friends"); // with three buttons in the row, there is only space for the icon
        QueueChangeTip();
        var news = BattleModesManager.FindNew().Length;
        modeButton.SetCount(news, BadgeKind.News);
        var ofTheDay = BattleModesManager.FindOfTheDay(SocialUtils.player);
        coin.active = news == 0 && ofTheDay != null && ofTheDay != info; // the coin would be in the same corner as the dot
        modeButton.purpose = coin.active ? () => (ofTheDay!.title, "Regime|DailyText") : null;
    }

    private static LocalizationKey DescribeLesson(NextMap lesson)
        => Localization.Get("MainMenu|NextBattle", lesson.map.GetTitle(), (LocalizationKey)$"Complexity|{lesson.complexity}");

    /// <summary>Queues a tip when the main button has changed from starting lessons to starting matches.</summary>
    private void QueueChangeTip()
    {
        var memory = SocialUtils.player.binDataRaw;
        var wasLearning = memory.Get(LearningKey) != 0;
        if (wasLearning == (lesson != null)) return;
        memory.Set(LearningKey, lesson != null ? 1 : 0);
        if (lesson == null) PopupQueue.Add(PopupQueue.Urgency.Guidance, ExplainCampaign);
    }

    /// <summary>Shows the tip above or beside the campaign's button, so that it doesn't cover the main button.</summary>
    private void ExplainCampaign() => Tips.Explain(campaign, TipSide.NeverBelow, "MainMenu|Learnt");
}
