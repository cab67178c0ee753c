using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.News;

/// <summary>Opens the news, and shows the number of unread items.</summary>
public sealed class NewsButtonComponent : ButtonComponent
{
    public NewsButtonComponent()
    {
        SetIcon("icon/letter");
        meaning = "News|Title";
        this.Align(Align.Center);
        SetCallback(() => WindowSystem.Show<NewsScreen>());
        this.WhileShown(() => NewsManager.instance.Changed += Refresh, () => NewsManager.instance.Changed -= Refresh);
        this.Follow(Refresh, CallbackEventType.BinDataChanged, CallbackEventType.FeaturesChanged);
    }

    private void Refresh()
    {
        var (player, news) = (SocialUtils.player, NewsManager.instance);
        active = player.knowsOwnPage && (!player.isNewcomer || news.news.Length > 0); // there may be none that new players understand
        SetCount(news.unreadCount, BadgeKind.Info);
    }
}
