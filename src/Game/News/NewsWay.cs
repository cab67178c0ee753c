using VL2.Events;
using VL2.Features;
using VL2.Gameplay;
using VL2.Library;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Trophies;
using VL2.UI;

namespace VL2.News;

/// <summary>Leads from a piece of news to that of which it tells.</summary>
internal static class NewsWay
{
    /// <summary>The way to a place; null if it leads nowhere, or to what isn't there for this player now.</summary>
    public static Action? Find(string? place)
    {
        if (NewsPlace.Read(place) is not { } way) return null;
        if (Enum.TryParse<FeatureId>($"{way.kind}", out var feature) && !FeaturesManager.IsAvailable(feature)) return null;
        return way.kind switch
        {
            NewsPlace.Kind.Shop => () => HomeScreen.current?.OpenShop(),
            NewsPlace.Kind.Knowledge => () => HomeScreen.current?.Open(HomeScreen.Lore),
            NewsPlace.Kind.Trophies => () => ThingsScreen.Open(SocialUtils.player),
            NewsPlace.Kind.Profile => () => ProfilePopupScreen.Open(PeopleHere.UserId),
            NewsPlace.Kind.Events when CurrentEvent.GetUrgent().Length == 0 => null,
            NewsPlace.Kind.Event when CurrentEvent.Find(way.number) == null => null,
            NewsPlace.Kind.Event => () => CustomEventScreen.Open(way.number),
            NewsPlace.Kind.Hero when HeroesManager.GetInfo(way.number) == null => null,
            NewsPlace.Kind.Hero => () => HomeScreen.current?.Visit(way.number),
            NewsPlace.Kind.Article => () => LibraryLinks.Open(way.number),
            _ => () => HomeScreen.current?.Open(feature),
        };
    }
}
