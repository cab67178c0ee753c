using KX;
using Stage.Windows;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>
/// Notices when a match goes on without the player, and asks them at once: the others wait only for a while. Whoever was torn out of a match that no
/// longer goes on, as its server has ended together with the game, hears what has become of it. Whoever was torn out of a room where others wait is
/// led back there at once. All of that happens once after a start, whatever the server says, so that nothing keeps the player from the menu.
/// </summary>
public sealed class ReturnManager : BaseManager<ReturnManager>
{
    private const string PlaysKey = "LocalProfile.PlaysMatch";

    /// <summary>Seconds in which the server tells of a match that goes on. It does so right after its greeting.</summary>
    private const float TimeToHear = 0.5f;

    /// <summary>Seconds for which everything else waits for that, from the first look at the main menu on.</summary>
    private const float Patience = 5;

    /// <summary>Whether the player has heard of a match that goes on. Only after they have played again there can be another.</summary>
    private bool isTold;

    /// <summary>The number of the room where a place is kept for the player since their game was killed there.</summary>
    private string? room;

    /// <summary>Whether the player was led back into a room.</summary>
    private bool wasLedBack;

    /// <summary>Whether the game was killed in a match, and nothing is known of it yet.</summary>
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
    /// Remembers for the next start whether the player is in a match. The program also calls this at its end: whoever closes it has left the match.
    /// </summary>
    public void Remember()
    {
        campaign?.Note();
        if (!wasTornOut && isPlaying != PlayerPrefs.GetBool(PlaysKey, false)) PlayerPrefs.SetBool(PlaysKey, isPlaying);
    }

    /// <summary>Leads back into the room. If it is gone meanwhile, or the player is in one already, there is nothing to tell.</summary>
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
