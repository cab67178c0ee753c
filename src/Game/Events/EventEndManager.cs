/*
 * Turns drops that carry an ended event into one common announcement. The manager selects the
 * drops and passes their ends to the screen, which builds the picture, header and text from them.
 */
using Stage.Texts;
using Stage.Windows;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Popups;
using static VL2.ServerApi.DropItemResponseTO;

namespace VL2.Events;

/// <summary>Announces the end of events, and shows the rewards that the player gets then.</summary>
public sealed class EventEndManager : RewardAnnouncement<EventEndManager>
{
    protected override bool IsMine(DropItemResponseTO drop) => drop.eventEnd != null;

    /// <summary>
    /// Relies on getting only drops that IsMine accepts, because eventEnd is taken as not null.
    /// </summary>
    protected override void Explain(DropItemResponseTO[] drops, Action onEnd)
        => WindowSystem.Show<EventEndScreen>(screen => screen.OnParametersPass([.. drops.Select(drop => drop.eventEnd!)]), _ => onEnd());
}

/// <summary>The announcement that one or more events have ended, with the player's progress.</summary>
public sealed class EventEndScreen : RewardAnnouncementScreen
{
    /// <summary>
    /// Needs at least one end, since the picture is that of the first. Only a single event is named
    /// in the header.
    /// </summary>
    public void OnParametersPass(EventEndTO[] ends) => OnParametersPass(
        new InfoPopupSourceInfo
        {
            image = ends[0].picture, header = ends.Length == 1 ? $"Event|{ends[0].name}" : "Event|SeveralOver", text = "Event|OverText",
            button = "Parcel|Open", showCloseButton = true,
        },
        string.Join("\n", ends.Select(Describe)));

    private static string Describe(EventEndTO end)
    {
        var words = Localization.Get($"Event|{end.name}End");
        // Parts that don't apply are left out: with 10 steps and 0 tokens, the progress follows
        // the event's own words, but no line about tokens.
        if (end.steps > 0) words += "\n" + Localization.Get("Event|Reached", end.reached, end.steps);
        if (end.tokens > 0) words += "\n" + Localization.Get("Event|TokensToGold", end.tokens);
        return words;
    }
}
