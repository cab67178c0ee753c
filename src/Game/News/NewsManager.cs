using System.Collections;
using System.Text.RegularExpressions;
using KX.Content;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using VL2.Managers;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.News;

/// <summary>Loads the news, and remembers which items the player has read.</summary>
public sealed partial class NewsManager : BaseManager<NewsManager>
{
    /// <summary>Seconds until the game requests the news again, after a failure and after a success.</summary>
    private const double RetryDelay = 60, Freshness = 1800;

    /// <summary>One minute in milliseconds. News without a time have a timestamp in the first minute of their day.</summary>
    private const long Minute = 60_000;

    private const string SeenKey = "News.Seen.", ToldKey = "News.Told", UsualPicture = "icon/letter";

    private string? language;
    private double nextTime, newsTime;
    private bool isSignedIn, isRequesting;

    /// <summary>All news items that are meant for the player, the latest first; empty until they are loaded.</summary>
    public NewsResponseItemTO[] news
    {
        get => Array.FindAll(field, IsForPlayer);
        internal set
        {
            field = value;
            newsTime = Frame.RealTime;
        }
    } = [];

    /// <summary>The number of unread news items.</summary>
    public int unreadCount => news.Count(item => !IsSeen(item));

    /// <summary>Raised each time the news has been loaded.</summary>
    public event Action? Changed;

    /// <summary>The date on which the player joined, as a timestamp that can be compared with the dates of the news.</summary>
    private static long firstDay
        => (long)(TimeManager.JavaTimeStampToDateTime(SocialUtils.player.createTs).Date - TimeManager.dtEpoch).TotalMilliseconds;

    /// <summary>Whether the player has read an item. Items that were no news to the player on their first day count as read.</summary>
    public static bool IsSeen(NewsResponseItemTO item)
        => IsFromBefore(item) || SocialUtils.player.binDataRaw.Get(SeenKey + item.createTs) != 0;

    /// <summary>
    /// Whether an item is from before the player's first day. News about the game from the first day itself also counts as older if it has no time,
    /// because new players don't know how the game was before. News from the server's owner doesn't, because it can announce an event for the same
    /// day.
    /// </summary>
    private static bool IsFromBefore(NewsResponseItemTO item) => item.createTs < firstDay + (item.isCommunity ? 0 : Minute);

    /// <summary>
    /// Whether the player can understand an item. New players don't get the game's older news, nor news about features that are still to come. The
    /// server's owner can write to everybody.
    /// </summary>
    private static bool IsForPlayer(NewsResponseItemTO item)
        => item.isCommunity || !((SocialUtils.player.isNewcomer && IsFromBefore(item))
            || (NewsLink.FindFeature(item.customAction) is { } feature && SocialUtils.player.IsToCome(feature)));

    public static void SetSeen(NewsResponseItemTO item)
    {
        if (!IsSeen(item)) SocialUtils.player.binDataRaw.Set(SeenKey + item.createTs, 1);
    }

    /// <summary>Seconds until the end of the event in the item.</summary>
    public double GetSecondsLeft(NewsResponseItemTO item) => Math.Max(0, item.eventSecs - (Frame.RealTime - newsTime));

    /// <summary>Makes the game load the news as soon as possible after each sign-in.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        (isSignedIn, nextTime) = (true, 0);
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (!isSignedIn || isRequesting || OfflineManager.IsOfflineMode() || (Frame.RealTime < nextTime && language == Localization.language)) return;
        if (WindowSystem.Find<MatchScreen>() is not { isRunning: true }) Fetch();
    }

    private void Fetch()
    {
        (isRequesting, language) = (true, Localization.language);
        NetworkManager.GetNews(language, response =>
        {
            var items = response.error == null ? response.data?.items : null;
            (isRequesting, nextTime) = (false, Frame.RealTime + (items == null ? RetryDelay : Freshness));
            if (items == null) return;
            foreach (var item in items)
                if (!IsPicture(item.imagePath)) item.imagePath = UsualPicture;
            news = items;
            Changed?.Invoke();
            NotifyNewest();
        });
    }

    /// <summary>Notifies the player once about the latest news item.</summary>
    private void NotifyNewest()
    {
        if (!SocialUtils.player.knowsOwnPage) return; // new players don't have the button for news yet
        var memory = SocialUtils.player.binDataRaw;
        if (news.FirstOrDefault() is not { } newest || IsSeen(newest) || newest.createTs <= memory.Get(ToldKey)) return;
        memory.Set(ToldKey, newest.createTs);
        NotificationsManager.AddNew(new NotificationPicture(newest.imagePath!, "News|Newest", newest.header ?? "")
        {
            more = () => WindowSystem.Show<NewsScreen>(),
        });
    }

    /// <summary>Whether the game has a picture with this path. News from server operators can contain any path.</summary>
    private static bool IsPicture(string? path)
        => path != null && PicturePath().IsMatch(path)
            && (ServerContent.current?.pictures.ContainsKey(path) == true || File.Exists(ContentFolder.Of($"pictures/{path}.svg")));

    [GeneratedRegex(@"^[\w-]+(/[\w-]+)+$")]
    private static partial Regex PicturePath();
}
