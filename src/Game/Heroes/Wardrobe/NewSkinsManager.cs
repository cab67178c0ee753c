/*
 * Opens one SkinUnlockedScreen for all new looks; the list is looked up again when it opens, so it
 * can differ from the one hasNews checked.
 */
using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Announces new looks that weren't already shown as rewards.</summary>
public sealed class NewSkinsManager() : PopupManager<NewSkinsManager>(PopupQueue.Urgency.Reward, CallbackEventType.HeroesChanged)
{
    protected override bool hasNews => NewSkins.FindAll().Length > 0;

    protected override void ShowNews() => WindowSystem.Show<SkinUnlockedScreen>(screen => screen.OnParametersPass(NewSkins.FindAll()));
}
