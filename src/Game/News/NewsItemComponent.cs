using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events;
using VL2.Features;
using VL2.Gameplay;
using VL2.Library;
using VL2.Managers;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Trophies;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.News;

/// <summary>The open news item.</summary>
internal sealed class NewsItemComponent : PanelComponent
{
    /// <summary>The least and greatest height of the picture, which fills the space that the text leaves.</summary>
    private const float MinPictureSize = 190, MaxPictureSize = 380;

    private readonly ArticlePicture picture = new();
    private readonly TextComponent header = new() { role = TextRole.Heading }, text = new() { role = TextRole.Story };
    private readonly TextComponent date = new() { role = TextRole.Small };
    private readonly CountdownComponent eventTimer = new() { role = TextRole.Strong };
    private readonly ButtonComponent moreButton = new();

    public NewsItemComponent()
    {
        (layout, padding) = (LineLayout.Column(Theme.gap), Theme.panelPadding);
        Add(picture.Grow().MinHeight(MinPictureSize).MaxHeight(MaxPictureSize));
        Add(header);
        Add(date.Margin((0, -Theme.gap, 0, 0)));
        Add(eventTimer);
        Add(text);
        Add(moreButton.Align(Align.Start));
    }

    public void SetInfo(NewsResponseItemTO data)
    {
        picture.picture = data.imagePath!;
        header.SetValue(data.header);
        date.SetText(() => TimeManager.SharedDateToText(data.createTs));
        text.SetValue(data.text);
        ShowTime(data);
        ShowWay(data);
    }

    private void ShowWay(NewsResponseItemTO data)
    {
        var (isPage, way) = (WebLink.CanFollow(data.showMoreLink), NewsLink.Find(data.customAction));
        moreButton.active = isPage || way != null;
        if (string.IsNullOrEmpty(data.buttonMore)) moreButton.SetText(isPage ? "News|More" : "News|Go");
        else moreButton.SetValue(data.buttonMore);
        moreButton.SetCallback(isPage ? () => WebLink.Follow(data.showMoreLink, () => OnPageOpened(data)) : way);
    }

    private static void OnPageOpened(NewsResponseItemTO data)
    {
        if (data.bringsReward) NetworkManager.GetPollsReward(data.createTs, Localization.language);
    }

    private void ShowTime(NewsResponseItemTO data)
    {
        eventTimer.active = data.isEvent;
        var left = NewsManager.instance.GetSecondsLeft(data);
        var end = Frame.RealTime + left;
        if (left > 0) eventTimer.SetTime(() => Math.Max(0, end - Frame.RealTime), "News|TimeLeft", ShowOver);
        else ShowOver();
    }

    /// <summary>Shows that the event is over. The countdown would overwrite a text that is set directly.</summary>
    private void ShowOver() => eventTimer.SetTime(() => 0, "News|Over");
}

/// <summary>Finds the page that a news item refers to.</summary>
internal static class NewsLink
{
    /// <summary>Returns the action of the button that opens this place in the game; null if the button has to be hidden.</summary>
    public static Action? Find(string? place)
    {
        if (NewsTarget.Read(place) is not { } way) return null;
        var feature = FindFeature(place);
        if (feature is { } part && !FeaturesManager.IsAvailable(part)) return null;
        return way.kind switch
        {
            NewsTarget.NewsTargetKind.Shop => () => HomeScreen.current?.OpenShop(),
            NewsTarget.NewsTargetKind.Knowledge => () => HomeScreen.current?.Open(HomeScreen.Lore),
            NewsTarget.NewsTargetKind.Trophies => () => ThingsScreen.Open(SocialUtils.player),
            NewsTarget.NewsTargetKind.Profile => () => ProfilePopupScreen.Open(LocalPlayerIds.UserId),
            NewsTarget.NewsTargetKind.Events when CurrentEvent.GetUrgent().Length == 0 => null,
            NewsTarget.NewsTargetKind.Event when CurrentEvent.Find(way.number) == null => null,
            NewsTarget.NewsTargetKind.Event => () => CustomEventScreen.Open(way.number),
            NewsTarget.NewsTargetKind.Hero when HeroesManager.GetInfo(way.number) == null => null,
            NewsTarget.NewsTargetKind.Hero => () => HomeScreen.current?.Visit(way.number),
            NewsTarget.NewsTargetKind.Article => () => LibraryLinks.Open(way.number),
            _ => () => HomeScreen.current?.Open(feature!.Value),
        };
    }

    /// <summary>The feature to which a place belongs; null if it belongs to none that players have to unlock.</summary>
    public static FeatureId? FindFeature(string? place)
        => NewsTarget.Read(place) is { } way && Enum.TryParse<FeatureId>($"{way.kind}", out var feature) ? feature : null;
}
