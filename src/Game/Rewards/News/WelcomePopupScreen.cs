using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Shows a gift for each of the first days of play. One press takes all available gifts.</summary>
public sealed class WelcomePopupScreen : Container
{
    private const float Width = 860;

    private readonly BackButtonBehaviour back = new() { action = BackAction.None };
    private ButtonComponent next = null!;

    private static StreakDataTO.Rewards[] gifts => SocialUtils.player.streakData.GetAllItems(GiftOccasions.Welcome);

    public override void OnInit()
    {
        base.OnInit();
        next.SetCallback(Take);
        back.callback = Take;
        ShowGifts();
        if (FindNewest() == null) next.SetText("Common|Ok"); // all available gifts are taken already
    }

    public override void OnWindowLayoutComplete()
    {
        base.OnWindowLayoutComplete();
        if (FindNewest() is { } day) day.FindInParents<ScrollComponent>()!.Center(day, atOnce: true);
    }

    /// <summary>Takes the gifts even if the player presses outside the window, perhaps to skip several windows quickly.</summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        Take();
        return true;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("Welcome|Title", TextRole.Heading), ui.Text("Welcome|Text"),
            ui.ScrollAcross(Days()), ui.Centered(next = ui.NextButton("Reveal|Take")));
    }

    private static ListComponent Days()
        => new ListComponent { template = () => new WelcomeDayComponent(), layout = LineLayout.Row(Theme.smallGap, Align.Center) }.Grow();

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(this);
    }

    private void ShowGifts()
    {
        var gifts = WelcomePopupScreen.gifts;
        Get<ListComponent>()!.Fill<WelcomeDayComponent>(gifts.Length, (day, i) => day.SetInfo(gifts[i], Take));
    }

    private WelcomeDayComponent? FindNewest() => FindAllInChildren<WelcomeDayComponent>().LastOrDefault(day => day.isWaiting);

    /// <summary>Takes all available gifts, and closes the window even if the request fails.</summary>
    private void Take() => PlacementsManager.Take(GiftOccasions.Welcome, FindNewest(), _ => Hide());
}

/// <summary>The gift of one day.</summary>
internal sealed class WelcomeDayComponent : WindowComponent
{
    /// <summary>The size of a reward, chosen so that all days fit side by side.</summary>
    private const float Size = 76;

    private readonly TextComponent title = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly ListComponent rewards = new()
    {
        template = () => new RewardItemComponent(Size), layout = LineLayout.Row(0, Align.Center),
    };

    public WelcomeDayComponent()
    {
        layout = LineLayout.Column(4);
        Add(title);
        Add(rewards);
    }

    /// <summary>Whether the player can take the gift now.</summary>
    public bool isWaiting { get; private set; }

    public void SetInfo(StreakDataTO.Rewards day, Action onTake)
    {
        isWaiting = day.isAvailable && !day.isCollected;
        title.SetText("Welcome|Day", day.indexCondition + 1);
        var state = day.isCollected ? RewardState.Taken : day.isAvailable ? RewardState.Ready : RewardState.Far;
        var cargoes = day.cargoes ?? [];
        rewards.Fill<RewardItemComponent>(cargoes.Length, (reward, i) => reward.SetInfo(cargoes[i], state, onTake));
    }
}
