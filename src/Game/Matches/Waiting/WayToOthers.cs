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

/// <summary>Leads into a match with other people, or to one that they play, and tells why the way can be closed.</summary>
public static class WayToOthers
{
    /// <summary>Looks for others, if the way to them is open.</summary>
    /// <param name="wanted">The match that the player wants, as <see cref="MatchWish"/> makes it.</param>
    /// <param name="covers">Whether what the player comes from shall not be seen any more.</param>
    public static void Search(Pictures pictures, Matching.Parameters wanted, bool covers = false) => Open(pictures, () =>
    {
        foreach (var feature in BattleModesManager.GetInfo((BattleType)wanted.matcher)?.requiredFeatures ?? [])
            FeaturesManager.NoteUse((FeatureId)feature.clientId);
        LearntCards.ShowNew(pictures, HeroesManager.instance.leader, () => StrongerOpponents.Warn(wanted,
            () => WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, wanted, covers))));
    });

    /// <summary>
    /// Lets the player go on, unless they have to wait because they have left others too often. Before that they decide what becomes of their last
    /// match.
    /// </summary>
    public static void Open(Pictures pictures, Action goOn) => EndLast(pictures, () =>
    {
        var isOnBreak = MultiplayerBreak.secondsLeft > 0;
        if (isOnBreak || OfflineManager.IsOfflineMode())
        {
            AnalyticsManager.SendEvent("window_open", ("id", "troubles"));
            if (isOnBreak) TellOfBreak();
            else WaysWithoutServer.Show(pictures);
            return;
        }
        goOn();
    });

    /// <summary>Lets the player go on. If their last match goes on without them, they decide first what becomes of that.</summary>
    public static void EndLast(Pictures pictures, Action goOn)
    {
        if (LineManager.instance.ongoingMatch is not { } match) goOn();
        else WindowSystem.Show<ReturnScreen>(screen => screen.OnParametersPass(pictures, match, goOn));
    }

    /// <summary>Leads to a match that others play, to look on. Whoever plays one on the same line has to end that before.</summary>
    public static void Watch(Pictures pictures, SpectateTO wish)
    {
        if (LineManager.instance.server is { address: { } address, match: null })
            WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, MatchSearch.Watch(pictures, wish, address)));
        else if (LineManager.instance.server.match == null) TellOfLine();
    }

    /// <summary>Tells why the player hasn't come into a match. What a server has refused is told already.</summary>
    internal static void Explain(Pictures pictures, MatchPreparation left)
    {
        if (left is { reason: Reason.TooLate, way: Way.Watch }) Tell("NothingToWatch");
        else if (left.reason == Reason.LineLost) TellOfLine();
        else if (left.reason is Reason.SentAway or Reason.TooLate or Reason.CalledOff or Reason.TooMany or Reason.NotLoaded)
            Tell($"{left.reason}");
        else if (left.reason == Reason.FriendGone) Match2x2PopupScreen.ChooseAgain(pictures, left.missingFriend);
        else if (left.hasLeftOthers && MultiplayerBreak.secondsLeft > 0) TellOfBreak();
    }

    /// <summary>
    /// Calls come to a server in the internet through a web server, but matches by a port of their own. Where that is closed, it doesn't help to try
    /// again: whoever can open it has to know which it is.
    /// </summary>
    private static void TellOfLine()
    {
        if (ChosenServer.address != null && LineManager.instance.server is { isWelcome: false, address: { } way })
            Tell("LineBlocked", way.host, $"{way.port}");
        else Tell("LineLost");
    }

    private static void TellOfBreak() => Tell("Break", TimeText.Write(MultiplayerBreak.secondsLeft));

    private static void Tell(string what, params object[] parameters)
        => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, $"Waiting|{what}", parameters));
}

/// <summary>Offers matches on this machine: nobody can meet others without a server, but everybody can play.</summary>
internal static class WaysWithoutServer
{
    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Problem|NoServer", text = "Server|OwnGone", buttonOk = "MainMenu|FreePlay", buttonCancel = "Server|Wait",
    };

    public static void Show(Pictures pictures)
    {
        if (ChosenServer.address != null) HomeOffer.Show("Server|Gone");
        else WindowSystem.Show<ConfirmationPopupScreen>(popup
            => popup.OnParametersPass(question, () => WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))));
    }
}
