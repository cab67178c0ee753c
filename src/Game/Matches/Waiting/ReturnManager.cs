using KX;
using Stage.Windows;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>
/// Handles matches and rooms that the player has lost, for example because the game was killed. If a match is still running, it asks at once whether
/// to return, since the others wait only for a while. If the match has ended with its server, it tells the player so. If others are waiting in a
/// room, it returns there at once. All of this happens once after a start, so that it can never lock the player out of the menu.
/// </summary>
public sealed class ReturnManager : BaseManager<ReturnManager>
{
    private const string PlaysKey = "LocalProfile.PlaysMatch";

    /// <summary>Seconds in which the server reports a running match. It does so right after the login.</summary>
    private const float TimeToHear = 0.5f;

    /// <summary>Seconds for which other windows wait for this, from the first appearance of the main menu.</summary>
    private const float Patience = 5;

    /// <summary>Whether the player knows of a running match. There can be another one only after they have played again.</summary>
    private bool isTold;

    /// <summary>The number of the room in which the server keeps the player's seat, since their game was killed there.</summary>
    private string? room;

    /// <summary>Whether the player was returned to a room.</summary>
    private bool wasLedBack;

    /// <summary>Whether the game was killed during a match, and it isn't known yet what has become of it.</summary>
    private bool wasTornOut = PlayerPrefs.GetBool(PlaysKey, false);
    private float silence, waited;
    private InterruptedBattle? campaign;

    private static bool isPlaying
        => LineManager.instance.server.match != null
        && WindowSystem.Windows.Any(window => window is GameplayScreen { isGoingOn: true, isPlayed: true });

    public override void OnCreate()
        => LineManager.instance.server.Hear<Matching.CustomJoined>(MessageName.onCustomAwaits, place => room = place.roomId);

    public override void UpdateTick(float deltaTime)
    {
        if (campaign == null)
        {
            campaign = new();
            campaign.Tell();
        }
        if (wasTornOut) AwaitNews(deltaTime);
        if (isPlaying) isTold = false;
        Remember();
        if (HomeScreen.current is not { state: WindowState.Shown } home || WindowSystem.IsOpen<MatchScreen>()) return;
        if (LineManager.instance.ongoingMatch is not { } match) ReturnToRoom();
        else if (!isTold)
        {
            isTold = true;
            WindowSystem.Show<ReturnScreen>(screen => screen.OnParametersPass(home.pictures, match))?.isUnasked = true;
        }
    }

    /// <summary>
    /// Saves whether the player is in a match, for the next start. The program also calls this when it closes normally, which counts as leaving the
    /// match.
    /// </summary>
    public void Remember()
    {
        campaign?.Note();
        if (!wasTornOut && isPlaying != PlayerPrefs.GetBool(PlaysKey, false)) PlayerPrefs.SetBool(PlaysKey, isPlaying);
    }

    /// <summary>Returns to the room. Nothing happens if the room no longer exists or the player is already in one.</summary>
    private void ReturnToRoom()
    {
        if (room == null || wasLedBack) return;
        wasLedBack = true;
        if (!CustomGameManager.IsInRoom()) CustomGameManager.ReturnToRoom(room);
    }

    protected override void OnDestroy()
    {
        if (PopupQueue.IsRegistered()) PopupQueue.instance.isHeld = false;
    }

    private void AwaitNews(float deltaTime)
    {
        if (LineManager.instance.server.isWelcome) silence += deltaTime;
        if (HomeScreen.current is { state: WindowState.Shown }) waited += deltaTime;
        var isKnown = LineManager.instance.ongoingMatch != null || isPlaying;
        wasTornOut = !isKnown && silence < TimeToHear;
        PopupQueue.instance.isHeld = wasTornOut && waited < Patience;
        if (!isKnown && !wasTornOut)
            PopupQueue.Add(PopupQueue.Urgency.Interruption,
                () => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, "Return|Gone")));
    }
}
