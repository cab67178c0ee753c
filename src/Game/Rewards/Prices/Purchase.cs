using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>
/// A claim with a price. Whoever can't pay it learns where to get what is missing, and can go on from there. Others are asked first, if the button
/// wants it.
/// </summary>
/// <param name="button">Its price is what counts, so nobody pays anything else than what they have read.</param>
public sealed record Purchase<T>(CostButtonComponent button) : Claim<T>(button)
{
    public override void Start(Action<bool>? onEnd = null)
    {
        if (!profile.CanSpend(button.cost)) PurchasesManager.ShowPopup(button.cost, End);
        else if (button.asksAbout is { } content) PurchaseQuestionComponent.Ask(content, button.cost, End);
        else base.Start(onEnd);

        void End(bool isWanted)
        {
            if (isWanted) base.Start(onEnd);
            else onEnd?.Invoke(false);
        }
    }
}
