/*
 * Checks the list, the search and the playback of matches kept by a server, with a fake server
 * that answers from one recorded battle. The recording is made once and shared, while the history
 * entry in match is built from it anew for every test. The constructor sets the answers by path
 * and opens the local player's list. An answer is put together from match when a request comes in,
 * so a test may change that object and then load again. Search looks up a match by typed text, and
 * AssertIsWatched makes sure that the recorded battle is being played.
 */
using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Game.Tests.Matches.Replays;

/// <summary>Tests for the matches that a server has stored.</summary>
public sealed class ServerReplayStorageTests : OnlineTest<FakeServer>
{
    /// <summary>
    /// Recorded at the first use and then shared by the tests, so it must stay unchanged; a test
    /// that needs other players in it works on a copy.
    /// </summary>
    private static readonly Lazy<ReplayData> recorded = new(() => ReplayScenes.Record("two-fords", seconds: 5));

    /// <summary>
    /// The human player wins and gains 25, the bots gain nothing, which is where the "+25" in the
    /// tests comes from. With the current rules hash the match can be played; a different value
    /// prevents that.
    /// </summary>
    private readonly HistoryItem match = new()
    {
        matchId = 4711, mapId = recorded.Value.matchingResult.mapId, mode = 1, winMode = 1, exact = RulesHash.Current, endBattleTime = 5000,
        matcher = (int)BattleType.FFA1x1, // it was a surprise
        players = [.. recorded.Value.matchingResult.connectedPlayers.Select(player => new HistoryItem.Player
        {
            userInfo = new() { userId = player.user.id, name = "Ann" }, playerInfo = player.info, heroClientId = 1, heroScore = player.isBot ? 0 : 25,
            win = !player.isBot,
        })],
    };

    public ServerReplayStorageTests()
    {
        SocialUtils.player.features.SetData(1 << (int)FeatureId.HeroLeagues); // ratings are shown only with this feature
        // Runs for every request. Both lists hold the same match, and paths not named here get an
        // empty object, so other requests succeed too. In a string with two dollar signs, doubled
        // braces enclose the inserted value, so one of the three closing braces belongs to the
        // JSON text.
        server.answer = path => Task.FromResult(FakeServer.CreateResponse($$"""{"data":{{JSON.Serialize<ModelTO>(path switch
        {
            "v/history/get" or "v/history/getBest" => new HistoryListTO { list = [match] },
            "v/history/getById" => match,
            "v/history/game" => GameHistoryTO.Of(recorded.Value.matchingResult, recorded.Value.ticks, recorded.Value.commands),
            _ => new ModelTO(),
        })}}}"""));
        WindowSystem.Show<ReplaysScreen>(screen => screen.OnParametersPass(pictures, ServerReplayStorage.LoadHeaders(LocalPlayerIds.UserId)));
        driver.Run(1);
    }

    [Fact]
    public void ServerMatchShowsRatingChangeAndCanBeWatched()
    {
        Assert.Contains("\"+25\"", driver.Dump());
        driver.Click("#4711");
        // Pressing the number copies a text that ends with it; what stands before it is left open
        // here.
        Assert.EndsWith("4711", Clipboard.text);
        driver.Click(WindowSystem.Find<ReplaysScreen>()!.FindAllInChildren<ReplaysItemComponent>().First());
        AssertIsWatched();
    }

    [Fact]
    public void MatchesOfAnotherPlayerAreShownFromTheirSide()
    {
        const int Bob = 123_456_789;
        // Turns the loser into Bob with −8 while the winner keeps +25, so the number shown tells
        // from whose side the list is seen.
        var loser = match.players!.First(player => !player.win);
        (loser.userInfo, loser.heroScore) = (new() { userId = Bob, name = "Bob" }, -8);
        // Opening the list for Bob sends a new request, which is what brings the changed match to
        // the screen.
        ReplaysScreen.Open(pictures, Bob, "Bob");
        driver.Run(1);
        // The expected sign is the true minus character, not the hyphen found on a keyboard.
        Assert.Contains("\"−8\"", driver.Dump());
        WindowSystem.Find<ReplaysScreen>()!.Get<VariantsComponent>()!.MoveRight();
        driver.Run(1);
        Assert.Contains("\"+25\"", driver.Dump()); // the best matches of the week are shown from the winner's side
        driver.Click("Bob");
        Assert.True(WindowSystem.IsOpen<ProfilePopupScreen>());
    }

    /// <summary>A server only stores matches that are over. One of the players may have been beaten before.</summary>
    [Theory]
    [InlineData(true, null, "A draw")]
    [InlineData(false, null, "A draw")]
    [InlineData(true, "Carl", "A draw")]
    [InlineData(false, "Carl", "A draw")]
    [InlineData(true, "me", "Defeat")]
    public void MatchWithoutWinnersIsDrawUnlessPlayerWasBeaten(bool isOwn, string? beaten, string outcome)
    {
        const int Bob = 123_456_789;
        foreach (var player in match.players!) player.win = false;
        // In the recording people have positive ids and bots negative ones. Both players must be
        // found before Bob gets a positive id below, as the sign no longer tells them apart
        // afterwards.
        var (me, bob) = (match.players.First(player => player.userInfo!.userId > 0), match.players.First(player => player.userInfo!.userId < 0));
        bob.userInfo!.userId = Bob;
        // Going through JSON gives a separate copy. If Carl shared Bob's userInfo, setting Carl's
        // id would change Bob's as well.
        var carl = JSON.Deserialize<HistoryItem.Player>(JSON.Serialize(bob))!;
        (carl.userInfo!.userId, carl.playerInfo) = (-5, carl.playerInfo with { color = (RaceInfo.PlayerColor)3 });
        match.players = [.. match.players, carl];
        // With null nobody is beaten. Carl's defeat must leave the result a draw for the others,
        // while the player's own defeat must show as one.
        if (beaten != null) (beaten == "me" ? me : carl).status = (int)Battle.Results.DefeatStatus.Lose;
        // Requested after all changes to match, because the answer contains what the object holds
        // at the time of the request.
        var headers = ServerReplayStorage.LoadHeaders(LocalPlayerIds.UserId);
        if (isOwn) WindowSystem.Show<ReplaysScreen>(screen => screen.OnParametersPass(pictures, headers));
        else ReplaysScreen.Open(pictures, Bob, "Bob");
        driver.Run(1);
        Assert.Contains($"\"{outcome}\"", driver.Dump());
    }

    [Fact]
    public void FailedReplayListCanBeRequestedAgain()
    {
        // Kept so that the second try can succeed after the error below has taken its place.
        var whole = server.answer;
        server.Answer("""{"error":{"code":"NOT_AVAILABLE"}}""");
        WindowSystem.Show<ReplaysScreen>(screen => screen.OnParametersPass(pictures, ServerReplayStorage.LoadHeaders(LocalPlayerIds.UserId)));
        driver.Run(1);
        // A failed request must not look like an empty history.
        Assert.DoesNotContain("No battles yet", driver.Dump());
        server.answer = whole;
        driver.Click("Try again");
        driver.Run(1);
        Assert.Contains("#4711", driver.Dump());
    }

    [Fact]
    public void AMatchIsFoundByTheLinkThatAFriendHasSent()
    {
        // The number must be taken out of the link and lose its leading zeros: 004711 turns into
        // 4711 in the field.
        Search("zv://replay?004711");
        Assert.Equal("4711", WindowSystem.Find<ReplaysScreen>()!.Get<InputFieldComponent>()!.text);
        AssertIsWatched();
    }

    /// <summary>Servers only know how strong neighbours are, not their names.</summary>
    [Fact]
    public async Task BotFriendsHaveTheirNamesInServerReplays()
    {
        var (botFriend, match) = (FriendsManager.GetBots()[0], recorded.Value.matchingResult);
        // Gives the bot seats the friend's server id but a wrong name, so the right name can't
        // simply come from the server's answer. People's seats keep their user.
        var seats = Array.ConvertAll(match.connectedPlayers, seat => new Matching.PlayerConnectionInfo
        {
            isBot = seat.isBot, botConfigId = seat.botConfigId, info = seat.info,
            user = seat.isBot ? seat.user with { id = botFriend.serverUserId, name = "Abelard" } : seat.user,
        });
        // The with expression makes a copy, which keeps the recording unchanged for other tests.
        var history = GameHistoryTO.Of(match with { connectedPlayers = seats }, recorded.Value.ticks, recorded.Value.commands);
        server.Answer($$"""{"data":{{JSON.Serialize<ModelTO>(history)}}}""");
        var replay = ServerReplayStorage.LoadReplay(4711);
        // Lets the stage run until the answer has been handled; the await below then just takes
        // the result.
        driver.WaitUntil(() => replay.IsCompleted);
        Assert.Contains((await replay)!.matchingResult.connectedPlayers, player => player.user.name == botFriend.userName);
    }

    [Fact]
    public void SearchedMatchWithOtherRulesVersionIsNotPlayed()
    {
        // The list from the constructor was loaded with the matching hash, but the search asks the
        // server again and so receives this value.
        match.exact = "others";
        Search("4711");
        driver.Run(1);
        Assert.Contains("Its rules have changed since", driver.Dump());
        Assert.False(WindowSystem.IsOpen<WaitingScreen>());
    }

    /// <summary>
    /// Clicks the field first so that it receives the typing, and sends the text with Enter. It
    /// doesn't wait for the answer, so the caller has to keep the driver running.
    /// </summary>
    private void Search(string text)
    {
        var field = WindowSystem.Find<ReplaysScreen>()!.Get<InputFieldComponent>()!;
        driver.Click(field);
        driver.Type(text);
        driver.Key(Key.Enter);
    }

    /// <summary>
    /// Waits for the battle to open, since the commands must be loaded first. The recording's room
    /// id has to be the seed of the battle, which shows that this very match is played and not just
    /// some replay.
    /// </summary>
    private void AssertIsWatched()
    {
        driver.WaitUntil(WindowSystem.IsOpen<GameplayScreen>);
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        Assert.True(battle.HasMode(Battle.Mode.Replay));
        Assert.Equal(recorded.Value.matchingResult.roomId, battle.setup.seed);
    }
}
