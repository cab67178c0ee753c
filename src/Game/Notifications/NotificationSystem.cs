/*
 * Turns a server message with relative times into a notification. The constructor fixes both times
 * as dates, timeToRead grows with the message's length, and CreateView puts a picture beside the
 * text. A null closesIn marks a plain announcement, which gets the letter picture and no line with
 * times.
 */
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Notifications;

/// <summary>An announcement from the operators of the server. If it is about maintenance, it includes the times in the player's time zone.</summary>
public sealed class NotificationSystem : NotificationBase
{
    private const float PictureSize = 64, SecondsPerLetter = 0.08f;

    private readonly NotifySystemTO news;
    private readonly DateTime begin, end;

    public NotificationSystem(NotifySystemTO news)
    {
        this.news = news;
        var now = WallClock.UtcNow.ToUnixTimeMilliseconds();
        // The offsets count seconds from now, so they are anchored here and stay right however
        // late the view is built; a closesIn of 600 gives now + 600,000 ms.
        begin = TimeManager.JavaTimeStampToDateTime(now + 1000 * (news.closesIn ?? 0));
        end = TimeManager.JavaTimeStampToDateTime(now + 1000 * news.opensIn);
    }

    /// <summary>
    /// A text of 100 letters adds 8 seconds; letters beyond LongestText add nothing.
    /// </summary>
    public override float timeToRead => base.timeToRead + SecondsPerLetter * int.Min(text.Length, NotifySystemTO.LongestText);

    public override float width => 460;

    /// <summary>The message in the player's language if it is available, otherwise in any other language.</summary>
    private string text => news.texts?.GetValueOrDefault(Localization.language) ?? news.texts?.Values.FirstOrDefault() ?? "";

    public override WindowComponent CreateView(bool isInBattle)
    {
        var view = new Group { layout = LineLayout.Row(Theme.gap) };
        view.Add(new ImageComponent { picture = news.closesIn == null ? "icon/letter" : "waiting/broom" }.Size(PictureSize, PictureSize)
            .Align(Align.Center));
        var texts = view.Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow().Align(Align.Stretch, Align.Center));
        if (text != "") texts.Add(new TextComponent { role = TextRole.Small, color = Theme.ink, maxLines = MaxLines }).SetValue(text);
        if (news.closesIn == null) return view;
        var hours = texts.Add(new TextComponent { role = TextRole.Strong });
        // An opensIn of 0 or less selects the Closes text; both texts receive both times.
        hours.SetText(() => Localization.Get(news.opensIn > 0 ? "Notifications|Closed" : "Notifications|Closes",
            TimeManager.DateTimeToText(begin), TimeManager.DateTimeToText(end)));
        return view;
    }
}
