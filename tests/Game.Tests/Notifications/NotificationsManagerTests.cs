using KX;
using KX.Engine;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Notifications;
using VL2.UI;
using VL2.UI.Popups;
using VL2.User;

namespace Game.Tests.Notifications;

/// <summary>Tests for notices, which can come at any moment, in the menu or in a battle.</summary>
public sealed class NotificationsManagerTests
{
    private readonly Driver driver = new();

    public NotificationsManagerTests()
    {
        Scene.Find("screens/main")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
    }

    private static NotificationScreen? notice => WindowSystem.Find<NotificationScreen>();

    [Fact]
    public void AQuestionWaitsUntilItIsAnswered()
    {
        Question first = new(), second = new();
        NotificationsManager.AddNew(first);
        NotificationsManager.AddNew(second);
        Run(1);
        driver.Click("icon/check");
        Assert.Equal((true, null), (first.answer, second.answer));
        Run(10);
        Assert.Null(notice);
        WindowSystem.Show<NotificationsPopupScreen>();
        driver.Settle();
        driver.Click("icon/close");
        Run(1);
        Assert.False(second.answer);
        Assert.False(WindowSystem.IsOpen<NotificationsPopupScreen>());
    }

    [Fact]
    public void OnlyLatestFiftyQuestionsAreKept()
    {
        var questions = Enumerable.Range(0, 200).Select(_ => new Question()).ToArray();
        foreach (var question in questions) NotificationsManager.AddNew(question);
        Assert.Equal(questions[^50..], NotificationsManager.GetList());
    }

    [Fact]
    public void LongServerMessageCoversHalfTheMenuAtMostAndDisappears()
    {
        NotificationsManager.AddNew(new NotificationSystem(new() { texts = new() { ["en"] = string.Concat(Enumerable.Repeat("W\n", 5000)) } }));
        Run(1);
        Assert.InRange(notice!.placeOnStage.height, 1, WindowSystem.screen.height / 2);
        Run(60);
        Assert.Null(notice);
    }

    [Fact]
    public void NewNotificationDoesntInterceptClicksAtFirst()
    {
        NotificationsManager.AddNew(new Question());
        Run(0.3f);
        Assert.NotNull(notice);
        Assert.NotSame(notice, FindWindow());
        Run(1);
        Assert.Same(notice, FindWindow());

        static LayoutWindow? FindWindow() => WindowInput.FindAt(notice!.placeOnStage.center)?.window;
    }

    [Fact]
    public void APressOnAQuestionThatHasJustGoneHitsNothingBelowIt()
    {
        NotificationsManager.AddNew(new Question { lifetime = 3 });
        Run(1);
        var position = notice!.placeOnStage.center;
        while (notice != null) Run(0.05f);
        Assert.Null(WindowInput.FindAt(position));
        Run(1);
        Assert.NotNull(WindowInput.FindAt(position));
    }

    [Fact]
    public void NotificationClosedWithItsPageDoesntMove()
    {
        NotificationsManager.AddNew(new NotificationPicture("icon/giant", "Settings|Title"));
        Run(1.5f);
        var (gone, position) = (notice!, notice!.position);
        WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.KeysTab));
        for (; !gone.IsDestroyed; driver.Run()) Assert.Equal(position, gone.position);
    }

    /// <summary>The hint of the key that opens the list disappears when the mouse is used.</summary>
    [Fact]
    public void AnswerButtonsStayInPlaceWhenMouseIsUsed()
    {
        driver.Key(Key.Tab);
        NotificationsManager.AddNew(new Question());
        Run(1);
        var aim = notice!.Get<ButtonComponent>()!.placeOnStage.center;
        driver.Move(default);
        Run(0.1f);
        Assert.True(notice!.Get<ButtonComponent>()!.placeOnStage.Contains(aim));
    }

    /// <summary>Each page has room for a notice in a different place. The notice moves there visibly.</summary>
    [Fact]
    public void ANoticeGlidesToItsPlaceOnTheNextPage()
    {
        NotificationsManager.AddNew(new Question());
        Run(1);
        List<float> way = [notice!.placeOnStage.x];
        var page = WindowSystem.Show<SettingsScreen>()!;
        for (var i = 0; i < 60; i++)
        {
            driver.Run();
            way.Add(notice.placeOnStage.x);
        }
        Assert.Equal(page.FindPlaceForNotice(notice.size)!.Value.x, way[^1], tolerance: 1);
        Assert.InRange(way.Zip(way.Skip(1), (from, to) => MathF.Abs(to - from)).Max(), 1, MathF.Abs(way[^1] - way[0]) / 5);
    }

    /// <summary>The button for the list appears at a moment when the player may be about to press something else.</summary>
    [Fact]
    public void DismissedInvitationMovesNoMenuButtons()
    {
        var friends = driver.Find("icon/portrait").placeOnStage;
        var gold = driver.Find("12,345").placeOnStage;
        NotificationsManager.AddNew(new NotificationGameRequest(new() { senderId = 1, senderName = "Wanda", timeLeft = 1_000_000 }, watches: false));
        Run(1);
        var hand = notice!.placeOnStage.position + 20 * Vector2.one;
        driver.Drag(hand, hand + new Vector2(notice.size.x, 0));
        Run(2);
        Assert.True(driver.Find("icon/bell").isActiveInTree);
        Assert.Equal(friends, driver.Find("icon/portrait").placeOnStage);
        Assert.Equal(gold.x, driver.Find("12,345").placeOnStage.x, tolerance: 5);
    }

    [Fact]
    public void ListedAnswersStayInPlaceWhenQuestionsComeAndGo()
    {
        Question wanted = new();
        NotificationsManager.AddNew(new Question { lifetime = 3 });
        NotificationsManager.AddNew(wanted);
        WindowSystem.Show<NotificationsPopupScreen>();
        driver.Settle();
        var yes = driver.Find("icon/check").placeOnStage.center;
        Run(4);
        NotificationsManager.AddNew(new Question());
        driver.ClickAt(yes);
        Assert.True(wanted.answer);
    }

    [Fact]
    public void ExpiredQuestionIsRemoved()
    {
        NotificationsManager.AddNew(new Question { lifetime = 3 });
        Run(1);
        Assert.NotNull(notice);
        Run(3);
        Assert.Null(notice);
        Assert.Empty(NotificationsManager.GetList());
    }

    [Fact]
    public void UrgentQuestionStaysVisibleUntilNextOne()
    {
        var question = new Question(seconds: 30);
        NotificationsManager.AddNew(question);
        Run(15);
        Assert.NotNull(notice);
        Assert.False(question.isPostponed);
        NotificationsManager.AddNew(new Question());
        Run(2);
        Assert.NotNull(notice);
        Assert.True(question.isPostponed);
    }

    [Fact]
    public void UnfocusedWindowRequestsAttentionAndKeepsNotification()
    {
        var calls = 0;
        Application.AttentionRequested += Count;
        NotificationsManager.AddNew(new Question());
        Application.ChangeFocus(false);
        NotificationsManager.AddNew(new Question());
        Run(60);
        var isStillThere = notice != null;
        Application.ChangeFocus(true);
        Application.AttentionRequested -= Count;
        Assert.Equal((1, true), (calls, isStillThere));
        Run(30);
        Assert.Null(notice);

        void Count() => calls++;
    }

    /// <summary>
    /// A key that types a letter or is assigned to a command doesn't open the list, even where key hints are shown. After a battle no other menu has
    /// the list.
    /// </summary>
    [Fact]
    public void KeysAndGamepadsOpenNotificationList()
    {
        NotificationsManager.AddNew(new Question());
        WindowSystem.Show<BattleScreen>(screen => screen.isOver = true);
        var field = WindowSystem.Show<InputFieldScreen>()!;
        driver.Settle();
        driver.Click(field.Get<InputFieldComponent>()!);
        Press(HoldKey, isOpen: false);
        driver.PressPad(PadButton.South);
        Assert.IsType<OnScreenKeyboardScreen>(WindowSystem.Current);
        Press(HoldKey, isOpen: false);
        WindowSystem.Current.Hide();
        field.Hide();
        var settings = WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.KeysTab))!;
        driver.Click("Send half");
        Press(HoldKey, isOpen: false);
        settings.Hide();
        driver.Settle();
        Press(HoldKey, isOpen: true);
        WindowSystem.Find<NotificationsPopupScreen>()!.Hide();
        driver.Settle();
        Press(() => driver.HoldPad(PadButton.Back), isOpen: true);

        void HoldKey() => driver.Send(new(InputKind.KeyDown) { key = Key.N });

        void Press(Action onPress, bool isOpen)
        {
            onPress();
            NotificationsManager.instance.UpdateTick(0);
            driver.Send(new(InputKind.KeyUp) { key = Key.N });
            Assert.Equal(isOpen, WindowSystem.IsOpen<NotificationsPopupScreen>());
        }
    }

    /// <summary>The same button closes a replay.</summary>
    [Fact]
    public void ButtonThatClosesReplayDoesntOpenNotificationList()
    {
        WindowSystem.Show<BattleScreen>();
        driver.Settle();
        NotificationsManager.AddNew(new Question());
        Run(1);
        driver.HoldPad(PadButton.Back);
        NotificationsManager.instance.UpdateTick(0);
        Assert.False(WindowSystem.IsOpen<BattleScreen>() || WindowSystem.IsOpen<NotificationsPopupScreen>());
    }

    [Fact]
    public void NotificationsWaitForEndOfCompetitiveBattle()
    {
        var battle = WindowSystem.Show<BattleScreen>(screen => screen.isEarnest = true)!;
        var question = new Question { lifetime = 5 };
        NotificationsManager.AddNew(question);
        Run(10);
        Assert.Null(notice);
        battle.Hide();
        Run(1);
        Assert.NotNull(notice);
        Assert.InRange(question.lifetime, 3, 5);
    }

    [Fact]
    public void NotificationInCasualBattleIgnoresClicks()
    {
        var battle = WindowSystem.Show<BattleScreen>()!;
        var question = new Question();
        NotificationsManager.AddNew(question);
        Run(2);
        Assert.NotNull(notice);
        Assert.Same(battle, WindowInput.FindAt(notice.placeOnStage.center)?.window);

        NotificationsManager.Answer(question, isAccepted: true);
        driver.Click("Cancel");
        Run(10);
        Assert.Null(question.answer);
        battle.Hide();
        Run(1);
        Assert.NotNull(notice); // shown again, where it can be answered
    }

    private void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
        {
            NotificationsManager.instance.UpdateTick(0.05f);
            driver.Run(0.05f);
        }
    }

    private sealed class Question : NotificationAcceptable
    {
        public Question(float seconds = float.PositiveInfinity) : base(new(5, "Wanda", 1, 1), "Notifications|GameRequest")
            => lifetime = lifetimeMax = seconds;

        public bool? answer { get; private set; }

        public override bool leavesScreen => true;

        public override void Accept() => answer = true;
        public override void Decline() => answer = false;
    }

    private sealed class BattleScreen : MatchScreen
    {
        public bool isEarnest { get; set; }

        public bool isOver { get; set; }

        public override bool isRunning => !isOver && state != WindowState.Hiding;

        public override bool isCompetitive => isEarnest;

        public override bool OnPadButton(PadButton button)
        {
            if (button == PadButton.Back) Hide();
            return base.OnPadButton(button);
        }

        protected override void BuildLayout(UiBuilder ui) { }
    }
}
