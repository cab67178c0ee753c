using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Takes a small help that is free today. Nobody sees it when there is none left.</summary>
public sealed class FreeUseButtonComponent : ButtonComponent
{
    /// <param name="onTaken">Hears that the player has got it, and has seen everything.</param>
    public FreeUseButtonComponent(FreeUse use, Action? onTaken = null)
    {
        SetText("Common|Free");
        SetCallback(() => AdsManager.Take(use, this, isTaken =>
        {
            if (isTaken) onTaken?.Invoke();
        }));
        this.Follow(() => active = AdsManager.IsFreeView(use), CallbackEventType.FreeUsesChanged);
    }
}
