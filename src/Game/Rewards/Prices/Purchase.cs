using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A claim with a price. Whoever can't pay it learns where to get what is missing, and can go on from there.</summary>
public sealed record Purchase<T>(WindowComponent? source, params CostTO[] cost) : Claim<T>(source)
{
    public override void Start(Action<bool>? onEnd = null)
    {
        if (profile.CanSpend(cost)) base.Start(onEnd);
        else PurchasesManager.ShowPopup(cost, canPay =>
        {
            if (canPay) base.Start(onEnd);
            else onEnd?.Invoke(false);
        });
    }
}
