using KX;
using KX.Content;
using Stage.Windows;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>
/// Brings the player back to a match or room, for example after the game was killed. The player is asked whether to return to a running match. A room
/// is entered without a question, but only once after each start of the game, so that the player can't be locked out of the menu.
/// </summary>
public sealed class RejoinMatchManager : BaseManager<RejoinMatchManager>
{
    private const string PlaysKey = "LocalProfile.PlaysMatch";

    /// <summary>After the login, the server reports a running match within this number of seconds.</summary>
    private const float ReportDelay = 0.5f;

    /// <summary>The longest time in seconds for which popups in the main menu wait for the server's report about a running match.</summary>
    private const float ReportTimeout = 5;

    /// <summary>Whether the player has been asked about a running match since they last played.</summary>
    private bool wasAsked;

    /// <summary>The id of the room in which the server has kept the player's seat; null if it hasn't reported one.</summary>
    private string? room;

    /// <summary>Whether the player has already been returned to a room.</summary>
    private bool hasReturned;

    /// <summary>Whether the game was killed during a match, and it isn't known yet whether that match is still running.</summary>
    private bool wasInterrupted = PlayerPrefs.GetBool(PlaysKey, false);
    private float silence, waited;
    private InterruptedBattle? campaign;

    private static bool isPlaying
        => MatchConnectionManager.instance.server.match != null
        && WindowSystem.Windows.Any(window => window is GameplayScreen { isRunning: true, isPlayed: true });

    public override void OnCreate()
        => MatchConnectionManager.instance.server.Subscribe<Matching.CustomJoined>(MessageName.onCustomAwaits, place => room = place.roomId);

    public override void UpdateTick(float deltaTime)
    {
        if (campaign == null)
        {
            campaign = new();
            campaign.Notify();
        }
        if (wasInterrupted) AwaitReport(deltaTime);
        if (isPlaying) wasAsked = false;
        Remember();
        if (HomeScreen.current is not { state: WindowState.Shown } home || WindowSystem.IsOpen<MatchScreen>()) return;
        if (MatchConnectionManager.instance.ongoingMatch is not { } match) ReturnToRoom();
        else if (!wasAsked)
        {
            wasAsked = true;
            WindowSystem.Show<RejoinMatchScreen>(screen => screen.OnParametersPass(home.pictures, match))?.opensByItself = true;
        }
    }

    /// <summary>Saves for the next start whether the player is in an online match or a campaign battle.</summary>
    public void Remember()
    {
        campaign?.Note();
        if (!wasInterrupted && isPlaying != PlayerPrefs.GetBool(PlaysKey, false)) PlayerPrefs.SetBool(PlaysKey, isPlaying);
    }

    /// <summary>Returns the player to the room that keeps their seat, but only once after a start of the game.</summary>
    private void ReturnToRoom()
    {
        if (room == null || hasReturned) return;
        hasReturned = true;
        if (!CustomGameManager.IsInRoom()) CustomGameManager.ReturnToRoom(room);
    }

    protected override void OnDestroy()
    {
        if (PopupQueue.IsRegistered()) PopupQueue.instance.isPaused = false;
    }

    private void AwaitReport(float deltaTime)
    {
        if (MatchConnectionManager.instance.server.isAccepted) silence += deltaTime;
        if (HomeScreen.current is { state: WindowState.Shown }) waited += deltaTime;
        var isKnown = MatchConnectionManager.instance.ongoingMatch != null || isPlaying;
        wasInterrupted = !isKnown && silence < ReportDelay;
        PopupQueue.instance.isPaused = wasInterrupted && waited < ReportTimeout;
        if (isKnown || wasInterrupted) return;
        // the player's own server was closed together with the game, so nobody can have played on
        LocalizationKey news = ChosenServer.address == null ? "Return|InterruptedText" : "Return|Gone";
        PopupQueue.Add(PopupQueue.Urgency.Interruption, () => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, news)));
    }
}
