/*
 * Makes up finished matches and the server's answers to them, so that result screens can be shown
 * without a battle. Describe builds a match from the seats of a map, Name can then add names,
 * looks and leagues, and Answer builds the response that goes with it. The figures are computed
 * from seat, place and outcome, not drawn at random. Answer and Name read SocialUtils.player, so
 * the player has to be set up before either is called.
 */
using VL2.Database.Map;
using VL2.Events.Scenes;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Summary;
using VL2.HeroLeagues.Scenes;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gallery.Scenes;

/// <summary>Simulated results of matches, with the server's answers.</summary>
internal static class SampleMatchEnd
{
    /// <summary>
    /// Describe turns this into milliseconds for endBattleTime and makes one army count for each
    /// second, 240 per player.
    /// </summary>
    public const int Seconds = 240;

    private static readonly string[] names = ["Ann", "Ben the Unbeaten", "Констанция", "Wilhelmina-Charlotte"];

    /// <param name="league">The hero's places in the league before and after the match; null if the hero isn't in a league.</param>
    /// <param name="tournament">The player's place in a tournament before and after the match.</param>
    /// <param name="hasRisen">Whether the hero has been promoted to the next league.</param>
    public static MatchEndResponse Answer(
        bool isVictory, int experience, (int before, int after)? league = null, (int before, int after)? tournament = null,
        BattleDropTO.BoostersBurnTO? boosters = null, bool hasRisen = false)
    {
        HeroLeagueScenes.TellTerms();
        var answer = new MatchEndResponse();
        // A league place of 0 before the match leaves heroLeague null in the state before it. For
        // (8, 5) the hero starts with 400 - 160 = 240 tokens and stands at place 5 in the new
        // table.
        answer.Handle(new BattleDropTO
        {
            heroId = 1,
            before = new()
            {
                experience = SocialUtils.player.experience, rating = 110, bestRating = 110, passPoints = 70, heroPoints = 20,
                eventPoints = [new() { challengeId = EventScenes.Number, count = 132 }],
                heroLeague = league is { before: > 0 and var place } ? new() { position = place, tokens = 400 - 20 * place } : null,
            },
            heroLeague = league is { after: var reached } ? DescribeLeague(reached, isVictory, hasRisen ? 1 : 0) : null,
            heroLeagueTokensDetails = isVictory ? new() { tokensBase = 30, tokensWinStreak = 15 } : null,
            tournament = tournament is var (from, to) ? DescribeTournament(from, to) : null,
            boostersBurn = boosters,
            experience = experience,
            bonus =
            [
                new()
                {
                    // The 10 or 4 challenge points come on top of the 132 in the state before the
                    // match, so ShowOnRoads has to describe the event with 142 or 136.
                    slots =
                    [
                        GiftKinds.Make(Currency.Gold, isVictory ? 20 : 10), GiftKinds.Make(GiftType.Soul, 1, isVictory ? 2 : 1),
                        GiftKinds.Make(GiftType.Card, 1, isVictory ? 0 : 1),
                        GiftKinds.Make(GiftType.ChallengePoint, EventScenes.Number, isVictory ? 10 : 4),
                    ],
                },
            ],
            heroProgress = new() { tokensBase = isVictory ? 10 : 5 },
            battlePassProgress = new() { gameOutcomeTokens = isVictory ? 15 : 5 },
            ratingProgress = new() { totalCups = isVictory ? 12 : -8 },
            slotChest = isVictory ? new() { id = 11, clientId = 11 } : null,
        });
        return answer;
    }

    /// <summary>
    /// Fills 30 places, each 20 tokens below the one above it: place 1 has 395, place 5 has 315.
    /// The other participants get a positive id at every third place and a negative one elsewhere,
    /// and their names start at index 1, because index 0 belongs to the player.
    /// </summary>
    private static HeroLeagueTO DescribeLeague(int ownPlace, bool isVictory = true, int league = 0) => new()
    {
        leagueId = league,
        currentWinStreak = !isVictory ? 0 : league > 0 ? 5 : 3,
        saveStreakCounter = isVictory ? 0 : 4,
        saveWinStreakCost = 3,
        participants = [.. Enumerable.Range(1, 30).Select(place => new HeroLeagueTO.ParticipantUserInfoTO
        {
            userId = place == ownPlace ? SocialUtils.player.serverUserId : place % 3 == 0 ? place : -place, position = place,
            tokens = 415 - 20 * place,
            premiumFlag = place % 6 == 0,
            name = place == ownPlace ? "Ann" : names[1 + place % (names.Length - 1)], avatarIndex = 1 + place % 6, avatarBorderIndex = 1 + place % 3,
        })],
    };

    private static TournamentGainTO DescribeTournament(int placeBefore, int ownPlace) => new()
    {
        score = 138,
        placeBefore = placeBefore,
        pointsBefore = 415 - 20 * placeBefore,
        people = [.. DescribeLeague(ownPlace).participants!.Select(person => new DailyTournamentTO.UserScoreTO
        {
            userId = person.userId, name = person.name, premiumFlag = person.premiumFlag, place = person.position, rating = person.tokens,
            avatarIndex = person.avatarIndex, avatarBorderIndex = person.avatarBorderIndex,
        })],
    };

    /// <summary>Gives up to four players names, looks and leagues, as on a server. One of them is a computer player.</summary>
    public static PlayedMatch Name(PlayedMatch match)
    {
        if (SocialUtils.player.learnsRatingLater) SocialUtils.player.features.SetData(1L << (int)FeatureId.HeroLeagues);
        // Sorting by isMe puts the player first and leaves the others in the order of their seats.
        // Zip stops after the fourth name, so in a match of eight the last four get nothing here.
        foreach (var (i, (player, name)) in match.players.OrderByDescending(player => player.isMe).Zip(names).Index())
        {
            (player.name, player.look) = (name, new(i + 1, i + 1, i + 1, isComputer: i == 1));
            if (i != 1) (player.league, player.rating, player.ratingChange) = (2 + i, 260 + 50 * i, player.win ? 12 : -8);
        }
        return match;
    }

    /// <summary>A match of four minutes, with simulated statistics.</summary>
    public static PlayedMatch Describe(string name, int winner, LocalStatus told = LocalStatus.None, Mode mode = Mode.FFA, int people = 1)
    {
        var map = MapScenes.Find(name);
        // A winner of -1 means that nobody wins. In COOP the whole team of the winning seat gets
        // win, but only that seat itself counts as lasting. The first seats, as many as people
        // says, get local ids, the others their negated index.
        var match = new PlayedMatch
        {
            mapId = map.mapId, matchId = 4711, mode = mode, endBattleTime = Seconds * 1000, told = told,
            players = [.. map.players!.Select((seat, i) => new PlayedMatch.Player
            {
                userId = i < people ? LocalPlayerIds.GetId(i) : -i,
                playerInfo = new() { color = seat.player!.color, team = seat.team },
                heroClientId = seat.botInfo!.heroInfo!.clientId,
                win = i == winner || (mode == Mode.COOP && winner >= 0 && seat.team == map.players![winner].team),
                defeat = Lasts(i) || told == LocalStatus.Draw ? DefeatStatus.None : DefeatStatus.Lose,
                values = CountDeeds(i == winner ? 3 : 2 - i % 2),
                army = [.. Enumerable.Range(0, Seconds).Select(second => CountArmy(i, second))],
            })],
        };
        match.Rank();
        return match;

        static StatisticValues CountDeeds(int luck)
        {
            // luck is 3 for the winner, otherwise 2 for even seats and 1 for odd ones. PointsLost
            // runs the other way, from 7 at luck 1 down to 3.
            var deeds = new StatisticValues();
            deeds.Set(Key.PointsCatched, 4 * luck);
            deeds.Set(Key.PointsLost, 9 - 2 * luck);
            deeds.Set(Key.UnitsProduceCount, 97 * luck);
            deeds.Set(Key.UnitsDeadByAttack, 71 * luck);
            deeds.Set(Key.UnitsKilledByPlayerAttack, 80 * luck);
            deeds.Set(Key.MaxUnitsOnTheField, 45 * luck);
            deeds.Set(Key.PointsUpgraded, luck * luck);
            // Relies on the keys of the slots following SkillSlot1 without a gap. With luck 3 the
            // slots get 3, 4, 0, 1 and so on.
            for (var slot = 0; slot <= SkillsModule.TalentSlot; slot++) deeds.Set(Key.SkillSlot1 + (byte)slot, (luck + slot) % 5);
            deeds.Set(Key.UnitsKilledByPlayerSkills, 17 * luck);
            deeds.Set(Key.SkillSlot1AffectedUnits, 12 * luck);
            deeds.Set(Key.SkillSlot3AffectedUnits, 5 * luck);
            return deeds;
        }

        bool Lasts(int side) => side == winner || (winner < 0 && side > 1);

        int CountArmy(int side, int second)
        {
            var wave = 18 + second / 4f + 14 * MathF.Sin(second / 17f + side * 2);
            // Adding 8 keeps the remainder from going negative when the winner has the higher
            // index. With winner 0, side 1 is gone after 192 seconds, side 2 after 144 and side 3
            // after 96.
            var end = Lasts(side) ? float.PositiveInfinity : Seconds * (1 - 0.2f * ((side - winner + 8) % 4));
            // An army shrinks during the 60 seconds before its end: with an end at 192 it is whole
            // until 132, halved at 162 and 0 from 192 on. An infinite end keeps the factor at 1.
            return (int)(wave * float.Clamp((end - second) / 60, 0, 1));
        }
    }
}
