using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Features;
using VL2.Heroes;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;
using static VL2.Managers.Multiplayer.MatchPreparation;

namespace VL2.Matches;

/// <summary>Leads the player into matches with other people, to play or to watch. Explains problems such as a lost connection.</summary>
public static class OnlinePlay
{
    /// <summary>Searches for opponents, if the player can play online now.</summary>
    /// <param name="parameters">The request, as created by <see cref="MatchRequests"/>.</param>
    /// <param name="covers">Whether the search hides the previous screen behind a landscape.</param>
    public static void Search(Pictures pictures, Matching.Parameters parameters, bool covers = false) => Open(pictures, () =>
    {
        foreach (var feature in BattleModesManager.GetInfo((BattleType)parameters.matcher)?.requiredFeatures ?? [])
            FeaturesManager.MarkAsKnown((FeatureId)feature.clientId);
        NewCardIntroduction.ShowNew(pictures, HeroesManager.instance.leader, () => StrongerOpponentsWarning.Warn(parameters,
            () => WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, parameters, covers))));
    });

    /// <summary>
    /// Calls <paramref name="onContinue"/> if the player can play with others now, and otherwise explains why they can't. If their last match is
    /// still running, they first decide whether to return to it.
    /// </summary>
    public static void Open(Pictures pictures, Action onContinue) => LeaveLastMatch(pictures, () =>
    {
        var isOnBreak = MultiplayerBreak.secondsLeft > 0;
        if (isOnBreak || OfflineManager.IsOfflineMode())
        {
            AnalyticsManager.SendEvent("window_open", ("id", "troubles"));
            if (isOnBreak) ShowBreak();
            else OfflineAlternatives.Show(pictures);
            return;
        }
        onContinue();
    });

    /// <summary>
    /// Calls <paramref name="onContinue"/>. If the player's last match is still running, this happens only if they give up that match.
    /// </summary>
    public static void LeaveLastMatch(Pictures pictures, Action onContinue)
    {
        if (MatchConnectionManager.instance.ongoingMatch is not { } match) onContinue();
        else WindowSystem.Show<RejoinMatchScreen>(screen => screen.OnParametersPass(pictures, match, onContinue));
    }

    /// <summary>Lets the player watch a match. They can't watch during a match of their own, which uses the same connection.</summary>
    public static void Watch(Pictures pictures, SpectateTO request)
    {
        if (MatchConnectionManager.instance.server is { address: { } address, match: null })
            WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, MatchSearch.Watch(pictures, request, address)));
        else if (MatchConnectionManager.instance.server.match == null) ShowConnectionError();
    }

    /// <summary>
    /// Explains why the player hasn't got into a match. Refusals by the server are missing here, because <see cref="MatchSearch"/> shows them.
    /// </summary>
    internal static void Explain(Pictures pictures, MatchPreparation left)
    {
        if (left is { reason: Reason.TooLate, joinMode: JoinMode.Watch }) ShowMessage("NothingToWatch");
        else if (left.reason == Reason.ConnectionLost) ShowConnectionError();
        else if (left.reason is Reason.SentAway or Reason.TooLate or Reason.CalledOff or Reason.TooMany or Reason.NotLoaded)
            ShowMessage($"{left.reason}");
        else if (left.reason == Reason.FriendGone) Match2x2PopupScreen.ChooseAgain(pictures, left.missingFriend);
        else if (left.hasLeftOthers && MultiplayerBreak.secondsLeft > 0) ShowBreak();
    }

    /// <summary>
    /// Tells the player that the match server can't be reached. If this isn't the player's own server, a firewall may block its port for matches. The
    /// message then names this port.
    /// </summary>
    private static void ShowConnectionError()
    {
        if (ChosenServer.address != null && MatchConnectionManager.instance.server is { isAccepted: false, address: { } way })
            ShowMessage("LineBlocked", way.host, $"{way.port}");
        else ShowMessage("LineLost");
    }

    private static void ShowBreak() => ShowMessage("Break", TimeText.Write(MultiplayerBreak.secondsLeft));

    private static void ShowMessage(string what, params object[] parameters)
        => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, $"Waiting|{what}", parameters));
}

/// <summary>Offers ways to play on when the server can't be reached.</summary>
internal static class OfflineAlternatives
{
    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Problem|NoServer", text = "Server|OwnGone", buttonOk = "MainMenu|FreePlay", buttonCancel = "Server|Wait",
    };

    public static void Show(Pictures pictures)
    {
        if (ChosenServer.address != null) EmbeddedServerFallback.Show("Server|Gone");
        else WindowSystem.Show<ConfirmationPopupScreen>(popup
            => popup.OnParametersPass(question, () => WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))));
    }
}
