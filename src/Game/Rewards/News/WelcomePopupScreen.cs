using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>A gift for each of the first days of play. One press takes all that wait.</summary>
public sealed partial class WelcomePopupScreen : Container
{
    private readonly BackButtonBehaviour back = new() { action = BackAction.None };

    private static StreakDataTO.Rewards[] gifts => SocialUtils.player.streakData.GetAllItems(Placements.Welcome);

    public override void OnInit()
    {
        base.OnInit();
        next.SetCallback(Take);
        back.callback = Take;
        ShowGifts();
        if (FindNewest() == null) next.SetText("Common|Ok"); // all is taken, and the next gift comes tomorrow
    }

    public override void OnWindowLayoutComplete()
    {
        base.OnWindowLayoutComplete();
        if (FindNewest() is { } day) day.FindUp<ScrollComponent>()!.Center(day, atOnce: true);
    }

    /// <summary>Takes the gifts also by a press beside them, since the player may still be pressing their way through something else.</summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        Take();
        return true;
    }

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

    private WelcomeDayComponent? FindNewest() => FindAllDown<WelcomeDayComponent>().LastOrDefault(day => day.isWaiting);

    /// <summary>Takes all gifts that wait. What can't be taken now is offered at the next start.</summary>
    private void Take() => PlacementsManager.Take(Placements.Welcome, FindNewest(), _ => Hide());
}
