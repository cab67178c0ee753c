using System.Diagnostics;
using Desktop;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Managers.Rooms;
using VL2.Matches;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.UI.Popups;

namespace Playthrough;

/// <summary>One of the friends who meet in a room. They do everything there with the mouse.</summary>
internal sealed class RoomFriend
{
    private const string Map = "Map|MarketCross";

    /// <summary>How many seconds they fight, so that the third friend has something to watch.</summary>
    private const float Fight = 10;

    private readonly ParentProcess parentProcess = new();
    private readonly SimulatedPerson person;

    /// <summary>The time from this player's readiness to the start of the last match.</summary>
    private TimeSpan wayIntoMatch;

    private GameplayComponent? last;

    private RoomFriend(GameLoop game) => person = new(game, parentProcess.end) { followsClock = true };

    public enum Role
    {
        Host,
        Friend,
        Watcher,
    }

    private static Room? room => CustomGameManager.GetRoom();

    public static void Play(string name, Uri server, Role role)
    {
        (ChosenServer.address, DefaultName.preferredName, Onboarding.isWanted) = (server, name, false);
        using var game = new GameLoop(new());
        new RoomFriend(game).Play(role);
    }

    private void Play(Role role)
    {
        person.EnterGame();
        var word = parentProcess.Tell(person, "at home");
        if (role == Role.Watcher)
        {
            Watch(word);
            return;
        }
        if (role == Role.Host) Invite("Robin");
        else Accept();
        parentProcess.Tell(person, room!.id);
        if (role == Role.Host) FillSeats();
        PlayMatch();
        BeginMatch(isAsked: true);
        parentProcess.Tell(person, wayIntoMatch.TotalSeconds);
    }

    /// <summary>Sends a friend request, opens a room for both, and chooses the map.</summary>
    private void Invite(string name)
    {
        person.Click<FriendsButtonComponent>("the way to friends", _ => true);
        person.Click<InputFieldComponent>("the search", _ => true);
        SimulatedPerson.Write(name);
        Press("Friends|Add");
        person.WaitUntil("they were friends", () => FriendsManager.GetList().Any(friend => friend.isFriend));
        Press("Friends|Play");
        person.WaitUntil("the friend was in the room", () => room?.slots.Count(slot => slot.user.id > 0) == 2);
        Press(room!.matchingResult.mapId == 1 ? "Map|TwoFords" : Map);
        person.Click<MapCard>("the map", card => card.FindAllInChildren<TextComponent>().Any(text => text.text == Localization.Get(Map)));
        person.WaitUntil("there was room for more", () => room.slots.Length == 4);
    }

    private void FillSeats()
    {
        while (room!.IsAnySlotEmpty())
        {
            var free = CountFree();
            person.Click<ButtonComponent>("a free seat", button => button.description!.Contains(Localization.Get("Room|Free")));
            Press("Complexity|Easy");
            person.WaitUntil("a computer player had come", () => CountFree() < free);
        }

        int CountFree() => room!.slots.Count(slot => slot.user.id == 0);
    }

    /// <summary>Accepts the friend request and the invitation.</summary>
    private void Accept()
    {
        for (var question = 0; question < 2; question++)
        {
            var asked = question;
            person.Click<ButtonComponent>("a notice", button => button.icon.picture == "icon/check");
            person.WaitUntil("the answer had an effect", () => asked == 0 ? FriendsManager.GetList().Any(friend => friend.isFriend) : room != null);
        }
    }

    private void Watch(string number)
    {
        person.Click<ButtonComponent>("the way to rooms", button => button.icon.picture == "icon/allies");
        Press("Rooms|Enter");
        person.WaitUntil("it asked for a number", () => WindowSystem.Current is InputFieldScreen { state: WindowState.Shown });
        SimulatedPerson.Write(number);
        Press("Common|Ok");
        Press("Room|Watch");
        person.WaitUntil("they had left their seat", () => room!.IsSpectator(room.userId));
        var match = long.Parse(parentProcess.Tell(person, "there"));
        person.WaitUntil("they saw the match of the others",
            () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { tick: > 0, setup.matchingResult.roomId: var seen } && seen == match);
        parentProcess.Tell(person, "seen");
    }

    private void PlayMatch()
    {
        var gameplay = BeginMatch();
        var winningStrategy = person.Lead(gameplay);
        while (gameplay.battle.time.GetBattleTime() < Fight)
        {
            winningStrategy.Play();
            person.Wait(1);
        }
        last = gameplay;
        person.Leave("Menu|GiveUp");
        Press("Match|Again"); // the room isn't checked here: the last player to press this can be in the next match before the room is shown
    }

    /// <param name="isAsked">
    /// Whether the player has already asked for another match. They are ready then, even if the room learns about it a moment later.
    /// </param>
    private GameplayComponent BeginMatch(bool isAsked = false)
    {
        if (!isAsked && WindowSystem.Current is CustomRoomScreen && !room!.IsReady(room.userId))
            person.Click<ButtonComponent>("the large button", button => button is { kind: ButtonKind.Next, interactable: true });
        var start = Stopwatch.GetTimestamp();
        person.WaitUntil("the match began", () => HasBegun() || WindowSystem.Current is InfoScreen { state: WindowState.Shown });
        if (!HasBegun())
        {
            SimulatedPerson.PressKey("Escape"); // on a busy computer, loading can take a player too long, and then all players return to the room
            person.WaitUntil("they had read that", () => WindowSystem.Current is CustomRoomScreen);
            return BeginMatch();
        }
        wayIntoMatch = Stopwatch.GetElapsedTime(start);
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        parentProcess.Tell(person, gameplay.battle.setup.matchingResult.roomId);
        return gameplay;
    }

    private bool HasBegun()
        => WindowSystem.Find<GameplayScreen>()?.gameplay is { battle.status: Battle.Status.Started } gameplay && gameplay != last;

    private void Press(string text) => person.Press(Localization.Get(text));
}
