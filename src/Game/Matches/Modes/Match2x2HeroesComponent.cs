using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Managers.Rooms;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>Two friends see each other's hero and cards, and say when they are ready to fight side by side.</summary>
internal sealed class Match2x2HeroesComponent : WindowComponent
{
    private const float PersonWidth = 300;

    private readonly PartnerComponent own = new(), friend = new();

    public Match2x2HeroesComponent()
    {
        layout = new LineLayout(true, Theme.gap);
        var people = Add(new Group { layout = new GridLayout(PersonWidth, Theme.gap, mostColumns: 2) });
        people.Add(own);
        people.Add(friend);
        var buttons = Add(new Group { layout = new LineLayout(false, Theme.gap) }.Align(Align.Center));
        buttons.Add(back.Align(Align.Center));
        buttons.Add(ready.MinWidth(PersonWidth));
    }

    /// <summary>Leads back to the choice.</summary>
    public BackButtonComponent back { get; } = new() { behaviour = { action = BackAction.None } };

    public ReadyButtonComponent ready { get; } = new();

    /// <param name="chooseHero">Lets the player change their own.</param>
    /// <param name="visit">Shows the friend's profile.</param>
    public void SetInfo(Room room, Action chooseHero, Action visit)
    {
        own.SetInfo(DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentPlayer),
            room.slots[room.GetSlotIndex(room.userId)], Localization.Get("Match|You"), chooseHero);
        friend.SetInfo(DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentAlly),
            room.partner, Localization.Get("Match|Ally"), visit);
        ready.SetInfo(room);
    }
}
