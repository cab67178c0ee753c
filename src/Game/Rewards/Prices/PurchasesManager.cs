using KX.Content;
using Stage.Windows;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Knows how players come to what they lack.</summary>
public static class PurchasesManager
{
    /// <summary>Tells what is missing for a price, and where it can be had.</summary>
    /// <param name="onClose">Hears whether the player can pay now.</param>
    public static void ShowPopup(CostTO[] costs, WindowComponent? source, Action<bool> onClose)
        => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Warning, new LocalizationKey("Errors|NOT_ENOUGH_MONEY")), _ => onClose(false));
}
