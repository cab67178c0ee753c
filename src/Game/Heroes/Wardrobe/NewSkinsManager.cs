using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Shows players each look that has come to them without a chest. What came out of one was seen there.</summary>
public sealed class NewSkinsManager() : FollowingManager<NewSkinsManager>(CallbackEventType.HeroesChanged)
{
    private bool isWaiting;

    protected override void Refresh()
    {
        if (isWaiting || NewSkins.FindAll().Length == 0) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, Show);
    }

    private void Show()
    {
        isWaiting = false;
        var news = NewSkins.FindAll();
        if (news.Length > 0) WindowSystem.Show<SkinUnlockedScreen>(screen => screen.OnParametersPass(news));
    }
}
