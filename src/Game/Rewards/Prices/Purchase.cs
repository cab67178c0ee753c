using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A claim with a price. Whoever can't pay it learns where to get what is missing.</summary>
public sealed record Purchase<T>(WindowComponent? source, params CostTO[] cost) : Claim<T>(source)
{
    /// <summary>Makes sure that the player means it, and answers that.</summary>
    public Action<Action<bool>>? question { get; init; }

    public override void Start(Action<bool>? onEnd = null)
    {
        if (question == null) Pay(onEnd);
        else question(isMeant =>
        {
            if (isMeant) Pay(onEnd);
            else onEnd?.Invoke(false);
        });
    }

    private void Pay(Action<bool>? onEnd)
    {
        if (profile.CanSpend(cost)) base.Start(onEnd);
        else PurchasesManager.ShowPopup(cost, canPay =>
        {
            if (canPay) base.Start(onEnd);
            else onEnd?.Invoke(false);
        });
    }
}
