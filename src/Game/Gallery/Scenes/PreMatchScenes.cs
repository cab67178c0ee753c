/*
 * Shows the waiting screen in its different states, and the offer to return to a match. Seat makes
 * up a match with people in its places, Wait hands it to a FakeMatchServer, and the server's Enter
 * takes a MatchPreparation through the exchange of messages, which WaitingScreen then shows. Two
 * values decide where the exchange stops: without a match the search goes on, and without
 * isLoading the message Ready gets no reply.
 */
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes;

/// <summary>The screens before a match.</summary>
internal static class PreMatchScenes
{
    /// <summary>
    /// The list holds functions, so reading the names opens nothing; a scene signs in or seats its
    /// players only when its function is called.
    /// </summary>
    [GalleryScenes, GalleryMoment(3)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> WaitForOthers() =>
    [
        ("screens/waiting/search", WaitForSurprise),
        ("screens/waiting/company", WaitTogether),
        ("screens/waiting/two", pictures => Wait(pictures, "two-fords")),
        ("screens/waiting/four", pictures => Wait(pictures, "frozen-ring")),
        ("screens/waiting/eight", pictures => Wait(pictures, "eight-lanterns", kind: "Map|EightLanterns")),
        ("screens/waiting/story", pictures => Wait(pictures, "north/gorvaks-hall")),
        ("screens/waiting/event", pictures => Wait(pictures, "two-fords", special: [103], kind: "Regime|Event")),
        ("screens/waiting/neighbour", pictures => Wait(pictures, MatchScenes.PrepareWith("bots/gravekeeper").matchingResult)),
        ("screens/waiting/teams", pictures => Wait(pictures, "market-cross", Mode.COOP, isLoading: true, kind: "Regime|Teams")),
        ("screens/waiting/watcher", WaitToWatch),
    ];

    /// <summary>The landscape behind the waiting screen in four of the seasons.</summary>
    [GalleryScenes, GalleryMoment(3)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> WaitInSeasons()
        => from season in (string[])["snowmen", "lanterns", "blossoms", "mushrooms"]
           select ($"screens/waiting/search/{season}", (Func<Pictures, Node>)(pictures => WaitForSurprise(pictures, season)));

    /// <summary>The game was killed during a match, and offers to return to it.</summary>
    [GalleryScene("screens/waiting/return")]
    public static void AskToReturn()
    {
        var match = new MatchConnectionManager.OngoingMatch(Seat(MapScenes.Find("two-fords"), Mode.FFA), new("", 0, ""), Frame.RealTime + 43);
        WindowSystem.Show<RejoinMatchScreen>(screen => screen.OnParametersPass(null!, match));
    }

    /// <summary>No opponent has been found yet. The match will be rated.</summary>
    private static Node WaitForSurprise(Pictures pictures) => Wait(pictures, match: null, ratedHero: AdvancedPlayer.SignIn().GetHeroItem(1));

    private static Node WaitForSurprise(Pictures pictures, string season)
    {
        var player = AdvancedPlayer.SignIn();
        // The season must be in the database under this name, or the lookup ends in a null
        // reference. Its order becomes the seasonId of an active battle pass, which is how the
        // player gets into that season.
        var order = DatabaseManager.GetFilteredFirst<SeasonInfo>(info => info.name == $"seasons/{season}")!.order;
        player.challenges.SetInfo(new() { items = [new() { id = ChallengesTO.BattlePass, phase = (int)ChallengePhase.Active, seasonId = order }] });
        return Wait(pictures, match: null, ratedHero: player.GetHeroItem(1));
    }

    /// <summary>Two of four players have been found so far.</summary>
    private static Node WaitTogether(Pictures pictures)
    {
        // Both values on the right are read before either is assigned, so players keeps the full
        // number of seats, 4, while connectedPlayers shrinks to the first 2.
        var match = Seat(MapScenes.Find("frozen-ring"), Mode.COOP);
        (match.players, match.connectedPlayers) = (match.connectedPlayers.Length, match.connectedPlayers[..2]);
        return Wait(pictures, match, kind: "Regime|Four");
    }

    /// <summary>The player watches a match of two teams.</summary>
    private static Node WaitToWatch(Pictures pictures)
    {
        var match = Seat(MapScenes.Find("market-cross"), Mode.COOP);
        // Puts a stranger's id on the seat of the local player, so that whoever is at the screen
        // has no seat and can only watch.
        foreach (var player in match.connectedPlayers.Where(player => LocalPlayerIds.IsLocal(player.user.id))) player.user.id = 2000;
        return Wait(pictures, match, isLoading: true);
    }

    /// <param name="name">The name of the map.</param>
    /// <param name="special">The ids of the match's special rules.</param>
    private static Node Wait(
        Pictures pictures, string name, Mode mode = Mode.FFA, bool isLoading = false, int[]? special = null, LocalizationKey kind = default)
    {
        var match = Seat(MapScenes.Find(name), mode);
        if (special != null) match.specialParameters = new(MapScenes.Find(name)) { specialRules = special };
        return Wait(pictures, match, isLoading, kind: kind);
    }

    private static Node Wait(
        Pictures pictures, Matching.Result? match, bool isLoading = false, ProfileHero? ratedHero = null, LocalizationKey kind = default)
    {
        var server = new FakeMatchServer(match, isLoading);
        // Enter has finished its steps by the time the screen gets the preparation, so the screen
        // opens in the state to be shown.
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, server.Enter(pictures), ratedHero, kind));
        return new SceneBackground();
    }

    /// <summary>
    /// Has MatchRecords fill the seats and then dresses up the first four at most; on a map with
    /// eight seats the rest stay as they were assigned. Level and league rise with the seat: seat 0
    /// has level 3 and league 1, seat 3 has level 9 and league 7.
    /// </summary>
    private static Matching.Result Seat(MapHeader map, Mode mode)
    {
        string[] names = ["Mighty Hedgehog", "Ludmila", "Old Tom", "Quiet Storm"];
        var match = MatchRecords.AssignSeats(map, 1, new(), new() { id = LocalPlayerIds.UserId });
        match.mode = mode;
        for (var i = 0; i < names.Length && i < match.connectedPlayers.Length; i++)
        {
            var player = match.connectedPlayers[i];
            (player.user.name, player.user.hero.level, player.user.leagueId) = (names[i], 3 + 2 * i, 1 + 2 * i);
            (player.user.avatarIndex, player.user.avatarBorderIndex, player.user.customIcon) = (i + 1, i + 1, i + 1);
            player.user.premiumFlag = i == 1;
            // Ids below 0 belong to computer players, so a person keeps their hero. A computer
            // player in seat 1 gets hero 3 and id 1001, while one in seat 3 gets hero 5 and stays
            // a computer player.
            if (player.user.id >= 0) continue;
            player.user.hero.clientId = 2 + i;
            if (i < 2) (player.isBot, player.user.id) = (false, 1000 + i); // replaces computer players in the first two seats by people
        }
        return match;
    }
}

/// <summary>A simulated match server. It answers only up to the step that the scene shows.</summary>
internal sealed class FakeMatchServer(Matching.Result? match, bool isLoading)
{
    /// <summary>
    /// Accept fills this before it registers Handle, so it is set whenever a message arrives.
    /// </summary>
    private AcceptedLocalClient client = null!;

    public MatchPreparation Enter(Pictures pictures)
    {
        // The match in the callback is the callback's own parameter, and hides the one given to
        // the server.
        var preparation = new MatchPreparation(new MultiplayerManager(new LocalConnection(Accept, () => 0), () => 0).BeginMatch(), new(),
            (match, link) => new GameplayComponent(pictures, MatchFactory.Create(match), link).battle);
        preparation.Search(new("", 0, ""));
        // Steps the preparation by hand before anyone sees it. Eight steps leave room for the
        // replies to connect, match, ready and progress, one after the other.
        for (var steps = 0; steps < 8; steps++) preparation.Update(1);
        return preparation;
    }

    private void Accept(AcceptedLocalClient client)
    {
        this.client = client;
        client.onMessage = Handle;
    }

    /// <summary>
    /// Plays the server's side. Connect is answered in any case, a request for a match only if
    /// there is one, and Ready only with isLoading. With a match but without isLoading, the last
    /// reply is thus onReadyToCountdown.
    /// </summary>
    private void Handle(Message message)
    {
        if (message.func == MessageName.Connect) client.Send(new(MessageName.Connected));
        else if (message.func == MessageName.Match && match != null)
        {
            client.Send(new(MessageName.onUpdate, JSON.Serialize(match)));
            client.Send(new(MessageName.onReadyToCountdown));
        }
        else if (message.func == MessageName.Ready && isLoading) client.Send(new(MessageName.onReady, JSON.Serialize(match)));
        else if (message.func == MessageName.SetProgress)
        {
            // The local player is done, at 1, and the others lag behind by seat: 0.3 in seat 0,
            // 0.5 in seat 1, 0.7 in seat 2. The ! relies on progress being reported only after a
            // match was found.
            var people = match!.connectedPlayers.Select((player, i) => new ProgressData.Item
            {
                userId = player.user.id,
                value = LocalPlayerIds.IsLocal(player.user.id) ? 1 : 0.3f + 0.2f * i,
                connected = true,
            });
            client.Send(new(MessageName.onProgressUpdate, JSON.Serialize(new ProgressData { items = [.. people] })));
        }
    }
}
