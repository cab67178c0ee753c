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

/// <summary>Takes the player to others: asks the game server where they meet, goes there, and remembers whom they have left.</summary>
public sealed class MatchSearch
{
    private const int FirstHero = 1;

    private readonly Pictures pictures;
    private readonly Matching.Parameters parameters;
    private readonly MatchPreparation preparation;

    public MatchSearch(Pictures pictures, Matching.Parameters parameters)
    {
        (this.pictures, this.parameters) = (pictures, parameters);
        parameters.emptySlots = OpenSlots.emptySlots;
        preparation = Prepare(pictures, parameters);
        preparation.Changed += OnChanged;
    }

    /// <summary>Leads back into a match that goes on without the player.</summary>
    public static MatchPreparation Return(Pictures pictures, LineManager.OngoingMatch match)
    {
        var preparation = Prepare(pictures, new());
        preparation.Return(match.match, match.address);
        return preparation;
    }

    /// <summary>Leads into a match on which the people of a room have agreed. Whoever has no seat there sees it.</summary>
    public static MatchPreparation Enter(Pictures pictures, Matching.Result match)
    {
        var preparation = Prepare(pictures, new());
        if (match.spectators.Length > 0) preparation.Return(match, LineManager.instance.server.address!);
        else preparation.Enter(match, LineManager.instance.server.address!);
        return preparation;
    }

    /// <summary>Leads to a match that others play, to look on. Whoever comes to a friend sees that friend first.</summary>
    public static MatchPreparation Watch(Pictures pictures, SpectateTO wish, MatchAddress address)
    {
        var preparation = Prepare(pictures, new(), wish.userId);
        preparation.Watch(wish, address);
        return preparation;
    }

    public MatchPreparation Begin()
    {
        DeckWishes.instance.RunAfterLast(SaveHero);
        return preparation;
    }

    /// <param name="friend">The number of the friend whom the player wants to see there; 0 for nobody.</param>
    private static MatchPreparation Prepare(Pictures pictures, Matching.Parameters parameters, long friend = 0)
    {
        var (server, land) = (LineManager.instance.server.BeginMatch(), new LandWait(pictures));
        var preparation = new MatchPreparation(server, parameters,
            (match, link) => new GameplayComponent(pictures, MatchMaker.Create(match), link) { friend = friend }.battle)
        {
            canLoad = match => PackSupply.IsSettled(match.pack)
                && LandTrial.HasPassed(pictures, DatabaseManager.instance.matches.FindMap(match.mapId, match.pack)),
            paint = land.Begin,
            canShow = () => land.isOver,
        };
        preparation.Changed += state =>
        {
            if (preparation.result is not { } match) return;
            Neighbours.Translate(match);
            if (state == State.Found && match.pack == null) land.Begin(match); // people look at each other first
        };
        return preparation;
    }

    /// <summary>
    /// Tells the server first whom the player leads. If it doesn't know that hero, the first one of all does it, who is always there.
    /// </summary>
    private void SaveHero() => NetworkManager.SaveHero(parameters.heroClientId, answer =>
    {
        if (answer.error == null) Choose();
        else if (answer.error.code != ErrorCode.NOT_FOUND || parameters.heroClientId == FirstHero) Refuse(answer.error);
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
        answer =>
        {
            if (MatchAddress.Of(answer.data) is { } address) preparation.Search(address);
            else Refuse(answer.error ?? new() { code = ErrorCode.UNKNOWN });
        });

    private void Refuse(Error error)
    {
        if (preparation.state != State.Matching) return; // the player has gone meanwhile
        preparation.Leave(Reason.Refused);
        if (error.code.IsSilence()) WaysWithoutServer.Show(pictures);
        else if (error.code == ErrorCode.INTERNAL_ERROR) NetworkManager.RaiseError(error);
        else error.Tell();
    }

    private void OnChanged(State state)
    {
        if (state == State.Found) Tell("battle");
        if (state != State.Left) return;
        if (preparation.hasLeftOthers) MultiplayerBreak.Record();
        if (preparation.result != null) return; // the search itself had ended well
        if (preparation.reason == Reason.WentBack) Tell("stop");
        else if (preparation.reason is Reason.LineLost or Reason.SentAway) Tell("disconnect");
    }

    private void Tell(string result) => AnalyticsManager.SendEvent("battle_search", ("result", result), ("type", NameType(parameters)),
        ("slots_inventory", NameGear()), ("exact", parameters.exact), ("search_time", $"{preparation.searchTime * 1000:0}"),
        ("id", $"{preparation.result?.roomId ?? 0}"), ("elo", $"{SocialUtils.player.eloRating}"));

    /// <summary>Names what the hero wears with whom the player looks for others: the number of each piece between two lines.</summary>
    private string NameGear()
    {
        var worn = SocialUtils.player.GetHeroItem(parameters.heroClientId)?.heroInventory.worn ?? [];
        return string.Concat(worn.Select(piece => $"{piece.clientId}|")) is { Length: > 0 } pieces ? $"|{pieces}" : "";
    }

    /// <summary>Names the kind of match, so that whoever counts searches sees for which kind too few people come.</summary>
    private static string NameType(Matching.Parameters wanted) => (BattleType)wanted.matcher switch
    {
        BattleType.Rating => wanted.mode == Mode.COOP ? "2v2" : "mp",
        BattleType.Custom => "custom",
        BattleType.Challenge => "event",
        var other => $"{other}",
    };
}
