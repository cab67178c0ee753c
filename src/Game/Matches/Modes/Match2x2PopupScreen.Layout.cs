using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class Match2x2PopupScreen
{
    private const float Width = 760, DoorWidth = 300, DoorHeight = 120;

    private readonly TextComponent title = new() { role = TextRole.Heading };
    private readonly Match2x2HeroesComponent heroes = new();
    private OnlineFriendsComponent friends = null!;
    private ButtonComponent playWithFriend = null!, playWithRandom = null!;

    /// <summary>The two buttons with which the player chooses between a friend and a random partner.</summary>
    private WindowObject doors = null!;
    private BackgroundCloseable background = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        friends = new(_ => true, friend => Invite(friend.serverUserId)) { active = false };
        playWithFriend = ui.Button("Teams|Friend", "icon/allies").MinHeight(DoorHeight).Align(Align.Stretch);
        playWithRandom = ui.NextButton("Teams|Anybody", "icon/sword").MinHeight(DoorHeight).Align(Align.Stretch);
        doors = ui.Columns(DoorWidth, playWithFriend, playWithRandom);
        ui.Popup(Width, title, doors, friends, heroes);
        background = ui.Module(new BackgroundCloseable());
    }
}

/// <summary>Shows the heroes and cards of two friends before they play as a team, with the buttons to get ready and to go back.</summary>
internal sealed class Match2x2HeroesComponent : WindowComponent
{
    private const float PersonWidth = 300;

    private readonly PartnerComponent own = new(), friend = new();

    public Match2x2HeroesComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        var people = Add(new Group { layout = new GridLayout(PersonWidth, Theme.gap, maxColumns: 2) });
        people.Add(own);
        people.Add(friend);
        var buttons = Add(new Group { layout = LineLayout.Row(Theme.gap) }.Align(Align.Center));
        buttons.Add(back.Align(Align.Center));
        buttons.Add(ready.MinWidth(PersonWidth));
    }

    /// <summary>The button back to the choice of a partner.</summary>
    public BackButtonComponent back { get; } = new() { behaviour = { action = BackAction.None } };

    public ReadyButtonComponent ready { get; } = new();

    /// <param name="chooseHero">Called to change the player's hero.</param>
    /// <param name="visit">Called to open the friend's profile.</param>
    public void SetInfo(Room room, Action chooseHero, Action visit)
    {
        own.SetInfo(DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentPlayer),
            room.slots[room.GetSlotIndex(room.userId)], () => Localization.Get("Match|You"), chooseHero);
        friend.SetInfo(DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentAlly),
            room.partner, () => Localization.Get("Match|Ally"), visit);
        ready.SetInfo(room);
    }
}

/// <summary>One of the two partners: a seat with the hero's name and cards below it.</summary>
internal sealed class PartnerComponent : WindowComponent
{
    private const float SeatSize = 230, CardSize = 46;

    private readonly PlayerSlotItemComponent seat = new();
    private readonly TextComponent hero = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly EquippedCardsComponent cards = new(CardSize, hasLevels: true);

    /// <summary>The id of the person shown last, or 0 for a free seat; null if nothing was shown yet.</summary>
    private long? shown;

    public PartnerComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(seat.Grow(0).Size(SeatSize, SeatSize).Align(Align.Center));
        Add(hero);
        Add(cards.Align(Align.Center));
    }

    /// <param name="side">The side in whose colours the person is shown.</param>
    /// <param name="relation">The person's relation to the player.</param>
    public void SetInfo(PlayerInfo? side, Matching.PlayerConnectionInfo person, Func<string> relation, Action onPressed)
    {
        var user = person.user;
        seat.SetInfo(new() { player = side }, person, user.id != 0 ? relation : null, isHost: false, isNews: shown is { } last && last != user.id);
        seat.SetCallback(onPressed);
        shown = user.id;
        hero.active = cards.active = user.id != 0;
        if (HeroesManager.GetInfo(user.hero.clientId) is not { } info) return;
        hero.SetText("Teams|Hero", info.GetTitle(), user.hero.level);
        cards.SetCards(Equipment.Find(info, user.hero.skills, user.hero.talent, boosters: []));
    }
}
