using Stage.Windows;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Knows how players come to what they lack.</summary>
public static class PurchasesManager
{
    /// <summary>Tells what is missing for a price, and where it can be had.</summary>
    /// <param name="onClose">Hears whether the player can pay now, and wants to go on.</param>
    public static void ShowPopup(CostTO[] costs, Action<bool> onClose)
    {
        if (WindowSystem.Show<ResourceFinderScreen>(screen => screen.OnParametersPass(costs), answer => onClose(answer == ResourceFinderScreen.GoOn)) == null)
            onClose(false);
    }
}
