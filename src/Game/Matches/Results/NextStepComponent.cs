using KX.Engine;
using Stage.Windows.Components;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>What the player does next after a match: open the chest that it has brought, and then play again.</summary>
internal sealed class NextStepComponent : ButtonComponent
{
    /// <summary>Seconds in which a second press is still meant for the last button of the chest, which lies at the same place.</summary>
    private const float PauseAfterChest = 0.7f;

    private readonly Action playAgain;
    private double readyAt;

    public NextStepComponent(Action playAgain)
    {
        this.playAgain = playAgain;
        OfferMatch();
    }

    public override bool OnClick() => Frame.UnscaledTime >= readyAt && base.OnClick();

    public void OfferChest(ChestRewardComponent chest)
    {
        SetText("MainMenu|OpenChest");
        SetIcon(chest.picture);
        SetCallback(Open);
        chest.SetCallback(Open);

        void Open() => ChestsManager.UseCargo(0, chest, isOpened =>
        {
            if (isOpened) chest.SetOpened();
            OfferMatch(); // a chest that can't be opened now waits in the main menu
            readyAt = Frame.UnscaledTime + PauseAfterChest;
        });
    }

    private void OfferMatch()
    {
        SetText("Match|Again");
        SetIcon("icon/restart");
        SetCallback(playAgain);
    }
}
