using Desktop;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.UI.Popups;

namespace Playthrough;

/// <summary>Loses the connection to the server in the middle of something, and continues as soon as the server is back.</summary>
internal sealed class ReconnectingPlayer
{
    private readonly ParentProcess parentProcess = new();
    private readonly SimulatedPerson person;

    private ReconnectingPlayer(GameLoop game) => person = new(game, parentProcess.end) { followsClock = true };

    public enum Role
    {
        Fights,
        Watches,

        /// <summary>Waits in a room for friends.</summary>
        Waits,
    }

    private static bool hasServer => !OfflineManager.IsOfflineMode() && MatchConnectionManager.instance.server.isAccepted;

    private static Battle? battle => WindowSystem.Find<GameplayScreen>()?.gameplay.battle;

    public static void Play(string name, Uri server, Role role)
    {
        (ChosenServer.address, DefaultName.preferredName, Onboarding.isWanted) = (server, name, false);
        using var game = new GameLoop(new());
        new ReconnectingPlayer(game).Play(role);
    }

    private void Play(Role role)
    {
        person.EnterGame();
        person.WaitUntil("the player was connected to the server", () => hasServer);
        var room = parentProcess.Tell(person, "at home");
        parentProcess.Tell(person, Begin(role, room));
        person.WaitUntil("the player was told",
            () => WindowSystem.Current is InfoPopupScreen or ConfirmationPopupScreen or InfoScreen or OnDisconnectScreen);
        parentProcess.Tell(person, DateTime.UtcNow);
        while (WindowSystem.Current is not MainScreen || !hasServer)
        {
            if (WindowSystem.Current is not MainScreen) SimulatedPerson.PressKey("Escape"); // there can be more than one message
            person.Wait(0.5f);
        }
        parentProcess.Tell(person, DateTime.UtcNow);
    }

    /// <param name="room">The room with the battle to watch.</param>
    /// <returns>The room that the player is in.</returns>
    private string Begin(Role role, string room)
    {
        if (role == Role.Watches) CustomRoomScreen.Join(room, watches: true);
        else CustomRoomScreen.Open();
        if (role != Role.Watches) person.WaitUntil("the room was open", () => WindowSystem.Current is CustomRoomScreen { state: WindowState.Shown });
        if (role == Role.Fights)
        {
            CustomGameManager.GetRoom()!.InviteBot(AIComplexity.Easy, slotIndex: 1);
            person.WaitUntil("another player had joined the room", () => !CustomGameManager.GetRoom()!.IsAnySlotEmpty());
            person.Click<ButtonComponent>("the large button", button => button is { kind: ButtonKind.Next, interactable: true });
        }
        if (role != Role.Waits) person.WaitUntil("the battle was there", () => battle is { status: Battle.Status.Started, tick: > 0 });
        return CustomGameManager.GetRoom()!.id;
    }
}
