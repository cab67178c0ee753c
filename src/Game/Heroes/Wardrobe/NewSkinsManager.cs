using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Shows players each look that has come to them without a chest. What came out of one was seen there.</summary>
public sealed class NewSkinsManager() : PopupManager<NewSkinsManager>(PopupQueue.Urgency.Reward, CallbackEventType.HeroesChanged)
{
    protected override bool hasNews => NewSkins.FindAll().Length > 0;

    protected override void ShowNews() => WindowSystem.Show<SkinUnlockedScreen>(screen => screen.OnParametersPass(NewSkins.FindAll()));
}
