using System.Reflection;
using Game.Tests.Online;
using Server.Economy;
using Stage.Windows;
using VL2.Events;
using VL2.Menu;
using VL2.ServerApi;
using VL2.UI;

namespace Game.Tests.Events;

/// <summary>Events that began today, each with a single part.</summary>
public sealed class EventPagesTests : NewcomerTest
{
    private const int Number = 900;

    /// <summary>Parts without a page of their own. They are shown where they belong, the last one after the event.</summary>
    private static readonly string[] withoutPage
        = [nameof(Event.matches), nameof(Event.pass), nameof(Event.passWithLevels), nameof(Event.stepsAhead), nameof(Event.boosters),
            nameof(Event.chest), nameof(Event.farewell)];

    [Fact]
    public void EveryPartOfEventsHasAPage()
    {
        var all = server.economy.events;
        var parts = typeof(Event).GetFields()
            .Where(field => field.FieldType.Assembly == typeof(Event).Assembly && field.DeclaringType == typeof(Event));
        Assert.Equal(withoutPage.Order(), parts.Where(part => !HasPage(part, all)).Select(part => part.Name).Order());
    }

    [Fact]
    public void NewcomerEventComesBeforeEventsThatEndSooner()
    {
        var forNewcomers = Array.Find(server.economy.events, rules => rules.forNewcomers)!;
        var other = new Event { number = Number, name = "Harvest", days = 1 };
        Begin(other);
        server.economy.events = [other, forNewcomers];
        server.Change(player.serverUserId, person => person.newcomerEvents[forNewcomers.number] = person.today.number);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Equal([forNewcomers.number, Number], CurrentEvent.GetUrgent().Select(current => current.number));

        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Run(1);
        HomeScreen.current!.Open(FeatureId.Events); // as the notice about new events does
        driver.Run(1);
        Assert.Equal((true, false), (CurrentEvent.Find(forNewcomers.number)!.isNew, CurrentEvent.Find(Number)!.isNew));
    }

    private bool HasPage(FieldInfo part, Event[] all)
    {
        var rules = new Event { number = Number, name = "Harvest", days = 3 };
        part.SetValue(rules, all.Select(part.GetValue).First(value => value is not (null or Array { Length: 0 })));
        Begin(rules);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        return Array.Exists(EventPage.all, page => page.HasContent(CurrentEvent.Find(Number)!));
    }
}
