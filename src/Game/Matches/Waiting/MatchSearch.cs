using KX;
using Stage.Drawing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Views.Ground;
using static VL2.Managers.Multiplayer.MatchPreparation;
using State = VL2.Managers.Multiplayer.MatchPreparation.State;

namespace VL2.Matches;

/// <summary>Searches for a match: asks the game server for a match server and connects to it. The static methods join existing matches.</summary>
public sealed class MatchSearch
{
    private const int FirstHero = 1;

    private readonly Pictures pictures;
    private readonly Matching.Parameters parameters;
    private readonly MatchPreparation preparation;
    private Action? undoLeave;

    /// <summary>The player's ticket for the server on which opponents were found.</summary>
    private string? ticket;

    /// <summary>Waits for the server after the connection was lost; null if nothing is to be undone then.</summary>
    private IDisposable? returning;

    public MatchSearch(Pictures pictures, Matching.Parameters parameters)
    {
        (this.pictures, this.parameters) = (pictures, parameters);
        parameters.emptySlots = UnlockedSlots.emptySlots;
        preparation = Prepare(pictures, parameters);
        preparation.Changed += OnChanged;
    }

    /// <summary>Returns to a running match.</summary>
    public static MatchPreparation Return(Pictures pictures, MatchConnectionManager.OngoingMatch match)
    {
        var preparation = Prepare(pictures, new());
        preparation.Return(match.match, match.address);
        return preparation;
    }

    /// <summary>Joins a match that was started from a room, as a player or as a spectator.</summary>
    public static MatchPreparation Enter(Pictures pictures, Matching.Result match)
    {
        var preparation = Prepare(pictures, new());
        if (match.spectators.Length > 0) preparation.Return(match, MatchConnectionManager.instance.server.address!);
        else preparation.Enter(match, MatchConnectionManager.instance.server.address!);
        return preparation;
    }

    /// <summary>Joins a match as a spectator, for example to watch a friend.</summary>
    public static MatchPreparation Watch(Pictures pictures, SpectateTO request, MatchAddress address)
    {
        var preparation = Prepare(pictures, new(), request.userId);
        preparation.Watch(request, address);
        return preparation;
    }

    public MatchPreparation Begin()
    {
        PendingDeckChanges.instance.RunAfterLast(SaveHero);
        return preparation;
    }

    /// <param name="friend">The id of the friend to watch; 0 for none.</param>
    private static MatchPreparation Prepare(Pictures pictures, Matching.Parameters parameters, long friend = 0)
    {
        var (server, land) = (MatchConnectionManager.instance.server.BeginMatch(), new LandPaintingWait(pictures));
        var preparation = new MatchPreparation(server, parameters,
            (match, link) => new GameplayComponent(pictures, MatchFactory.Create(match), link) { friend = friend }.battle)
        {
            canLoad = match => MapDownloader.IsDone(match.pack)
                && LandPaintingCheck.HasPassed(pictures, DatabaseManager.instance.matches.FindMap(match.mapId, match.pack)),
            paint = land.Begin,
            canShow = () => land.isOver,
        };
        preparation.Changed += state =>
        {
            if (preparation.result is not { } match) return;
            BotFriends.Translate(match);
            if (state == State.Found && match.pack == null) land.Begin(match); // paints the landscape while the players look at each other's heroes
        };
        return preparation;
    }

    /// <summary>
    /// Saves the chosen hero on the server before the search. If the player doesn't have this hero there, the first hero is used, which everybody
    /// has.
    /// </summary>
    private void SaveHero() => NetworkManager.SaveHero(parameters.heroClientId, response =>
    {
        if (response.error == null) Choose();
        else if (response.error.code != ErrorCode.NOT_FOUND || parameters.heroClientId == FirstHero) ShowError(response.error);
        else
        {
            parameters.heroClientId = FirstHero;
            SaveHero();
        }
    });

    private void Choose() => NetworkManager.ChooseGameServer(
        new()
        {
            matcher = parameters.matcher,
            mode = (int)parameters.mode,
            winMode = (int)parameters.winMode,
            playersCount = parameters.playersCount,
            heroClientId = parameters.heroClientId,
            group = parameters.group,
            exact = parameters.exact,
        },
        response =>
        {
            if (MatchAddress.Of(response.data) is { } address) preparation.Search(address);
            else ShowError(response.error ?? new() { code = ErrorCode.UNKNOWN });
        });

    private void ShowError(Error error)
    {
        if (preparation.state != State.Matching) return; // the player has left meanwhile
        preparation.Leave(Reason.Refused);
        if (error.code.IsNoResponse()) OfflineAlternatives.Show(pictures);
        else if (error.code == ErrorCode.INTERNAL_ERROR) NetworkManager.RaiseError(error);
        else error.ShowToPlayer();
    }

    private void OnChanged(State state)
    {
        if (state == State.Found) ReportResult("battle");
        RecordLeave(state is State.Started or State.Left ? preparation.hasLeftOthers : preparation.result is { isShared: true });
        if (state != State.Left) return;
        if (preparation.result != null) return; // the search itself was successful
        if (preparation.reason == Reason.WentBack) ReportResult("stop");
        else if (preparation.reason is Reason.ConnectionLost or Reason.SentAway) ReportResult("disconnect");
    }

    /// <summary>
    /// Records that the player leaves the others as soon as these are found, because a game that is killed can't do so any more. This is undone when
    /// the match starts, or when it fails for another reason. Players in a team with a friend aren't counted, since they may leave because of the
    /// friend.
    /// </summary>
    private void RecordLeave(bool isLeaving)
    {
        if (parameters.group != "") return;
        var server = MatchConnectionManager.instance.server;
        if (server is { isAccepted: false, isRefused: false })
        {
            if (undoLeave != null) returning ??= server.Subscribe(MessageName.Connected, OnReturned);
            return; // players who go offline have left as well
        }
        undoLeave?.Invoke();
        (undoLeave, ticket) = isLeaving ? (MultiplayerBreak.Record(), server.address?.ticket) : (null, null);
        if (!isLeaving) PlayerPrefs.Save(); // otherwise a crash just after the start of the match would count
    }

    /// <summary>
    /// Called when a server can be reached again. A server that runs on still knows the player's ticket. If the ticket is another one, the server has
    /// restarted or was replaced by another: its machine may have been switched off, and the player hasn't left anybody.
    /// </summary>
    private void OnReturned()
    {
        returning!.Dispose();
        returning = null;
        if (MatchConnectionManager.instance.server.address!.ticket == ticket) return;
        undoLeave?.Invoke();
        undoLeave = null;
        PlayerPrefs.Save();
    }

    private void ReportResult(string result) => AnalyticsManager.SendEvent("battle_search", ("result", result), ("type", NameType(parameters)),
        ("slots_inventory", NameGear()), ("exact", parameters.exact), ("search_time", $"{preparation.searchTime * 1000:0}"),
        ("id", $"{preparation.result?.roomId ?? 0}"), ("elo", $"{SocialUtils.player.eloRating}"));

    /// <summary>Returns the hero's equipment for the statistics of searches: the id of each item between two vertical bars.</summary>
    private string NameGear()
    {
        var worn = SocialUtils.player.GetHeroItem(parameters.heroClientId)?.heroInventory.worn ?? [];
        return string.Concat(worn.Select(piece => $"{piece.clientId}|")) is { Length: > 0 } pieces ? $"|{pieces}" : "";
    }

    /// <summary>Returns the name of the match type for the statistics of searches.</summary>
    private static string NameType(Matching.Parameters parameters) => (BattleType)parameters.matcher switch
    {
        BattleType.Rating => parameters.mode == Mode.COOP ? "2v2" : "mp",
        BattleType.Custom => "custom",
        BattleType.Challenge => "event",
        var other => $"{other}",
    };
}
