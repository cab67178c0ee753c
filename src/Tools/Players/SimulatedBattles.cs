using BattleSkillTO = VL2.ServerApi.HistoryListTO.HistoryItem.BattleSkillTO;
using KX.Engine;
using Server.Economy;
using Server.People;
using Tools.Players.Habits;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>Simulates the battles of a player. Half of them are won, whatever the player does.</summary>
internal sealed class SimulatedBattles(Player player, Random chance)
{
    private const int MatchMinutes = 4;

    private int matches;

    private Person person => player.person;
    private EconomyData economy => player.economy;

    /// <summary>Plays this many matches against other players, or one fewer if a battle of the campaign follows.</summary>
    public void PlayMatches(int count)
    {
        int[] owned = [.. player.heroes.Select(hero => hero.clientId)];
        if (PlayCampaign.FindNext(player) != null || ChaseTroublemakers.FindNext(player) != null) count--;
        for (var i = 0; i < count; i++)
        {
            var wanted = FindRequired(quest => quest.hero);
            Fight(wanted > 0 ? wanted : ChooseHero(owned));
        }
    }

    /// <summary>Plays a battle of the campaign. Half of these are won at random.</summary>
    public void Conquer(int map, int medals) => Fight(new CampaignBattleResult { number = ++matches, map = map, difficulty = medals });

    /// <summary>Plays a battle against troublemakers. Half of these are won at random.</summary>
    public void Fight(CampaignSkirmish skirmish) => Fight(new CampaignBattleResult
    {
        number = ++matches, map = skirmish.map.mapId, difficulty = (int)skirmish.complexity, skirmish = skirmish.place.number,
        victories = skirmish.victories,
    });

    private void Fight(CampaignBattleResult battle)
    {
        battle = battle with
        {
            length = MatchMinutes * 60_000,
            hero = ChooseHero([.. player.heroes.Select(hero => hero.clientId)]),
            won = chance.Next(2) == 0,
            counts = Count(),
        };
        player.server.players.Change(player.id, null, person =>
        {
            player.server.Begin(person).Settle(battle);
            return Task.FromResult("");
        }).GetAwaiter().GetResult();
        player.Reload();
    }

    private void Fight(int hero)
    {
        var (now, won) = (player.server.clock.GetUnixTime(), chance.Next(2) == 0);
        var fight = ChooseEvent(hero);
        var kind = fight.number == 0 ? ChooseKind() : BattleType.Challenge;
        player.server.Settle(player.id, new HistoryListTO.HistoryItem
        {
            matchId = ++matches,
            matcher = (int)kind,
            conditions = fight.number,
            specialParameters = fight.rules == 0 ? null : JSON.Serialize(new BattleStartParameters { specialRules = [fight.rules] }),
            startBattleTime = now - MatchMinutes * 60_000,
            endBattleTime = now,
            players = [new()
            {
                userInfo = new() { userId = player.id }, heroClientId = fight.hero, isRated = kind == BattleType.Rating, win = won, values = Count(),
                battleSkills = [new() { clientId = FindRequired(quest => quest.card) }],
                boosters = [.. fight.boosters.Select(card => new BattleSkillTO { clientId = card.clientId, level = card.level })],
            }],
        }).GetAwaiter().GetResult();
        player.Reload();
    }

    /// <summary>
    /// Chooses the event to which the next battle belongs, and the hero for the battle. The event's number is 0 for an ordinary match.
    /// </summary>
    /// <param name="hero">The hero to play with, unless the event requires another one.</param>
    private EventBattleChoice ChooseEvent(int hero)
    {
        if (FindTournament() is > 0 and var tournament) return new(tournament, hero);
        if (PlayRuleBattles.FindNext(player) is { } battle) return new(battle.number, hero) { rules = battle.rules };
        if (TakeBoosters(hero) is { } boosted) return boosted;
        return FightTrials.FindNext(player) is { } trial ? new(trial.number, trial.hero) : new(0, hero);
    }

    /// <summary>Random battle statistics, on average about as high as the quest rules assume for a match.</summary>
    private float[] Count()
    {
        var counts = new float[PlayerStatistic.KeysCount];
        foreach (var goal in economy.quests.goals)
            counts[(int)goal.counts[0]] = MathF.Round(2 * goal.perMatch * chance.NextSingle()); // a goal adds up its statistics, so one is enough
        counts[(int)PlayerStatistic.Key.MultiplayerWins] = 0;
        counts[(int)PlayerStatistic.Key.AttackCount] = float.Max(1, counts[(int)PlayerStatistic.Key.AttackCount]); // idle losers get no reward
        return counts;
    }

    /// <summary>The id of the hero or card that an unfinished daily quest requires; 0 if none does.</summary>
    private int FindRequired(Func<Quest, int> getId)
        => person.quests.daily.Where(quest => !quest.IsDone(economy.quests, person)).Select(getId).FirstOrDefault(wanted => wanted != 0);

    /// <summary>The type of match that an event requires, or else a rated match.</summary>
    private BattleType ChooseKind()
        => player.GetEvents().Select(occurrence => occurrence.rules.matches?.kind).FirstOrDefault(kind => kind != null) ?? BattleType.Rating;

    /// <returns>The number of an event in whose tournament the player has battles left today; 0 if there is none.</returns>
    private int FindTournament()
    {
        var today = Calendar.GetDay(player.server.clock.GetUnixTime());
        return player.GetEvents().FirstOrDefault(occurrence => occurrence.rules.tournament is { } rules
            && occurrence.GetPhase(today) == ChallengePhase.Active
            && new EventContest(occurrence, 1 + today - occurrence.firstDay).GetScores(person).Count < rules.battles)?.rules.number ?? 0;
    }

    /// <summary>Uses the player's boosters if there are any, and the free booster of the day if a slot is left.</summary>
    /// <returns>The event in which the boosters are used; null if the player has none.</returns>
    private EventBattleChoice? TakeBoosters(int hero)
    {
        var today = Calendar.GetDay(player.server.clock.GetUnixTime());
        var occurrence = player.GetEvents()
            .FirstOrDefault(occurrence => occurrence.GetPhase(today) == ChallengePhase.Active && person.ReadProgress(occurrence).boosters.Count > 0);
        if (occurrence == null) return null;
        int[] wish = [.. person.ReadProgress(occurrence).boosters.Keys, economy.boosters.GetOfTheDay(today)];
        var boosters = player.CreateContext().ChooseBoosters(occurrence.rules.number, wish);
        player.server.PayBattle(player.id, occurrence.rules.number, boosters).GetAwaiter().GetResult();
        return new(occurrence.rules.number, hero) { boosters = boosters };
    }

    /// <summary>
    /// Chooses the favourite hero for half of the matches, the next one for half of the rest, and so on. Heroes at the highest level are skipped
    /// while others can still gain levels.
    /// </summary>
    private int ChooseHero(int[] owned)
    {
        int[] growing = [.. owned.Where(hero => person.FindHero(hero)!.level < economy.heroes.topLevel)];
        if (growing.Length > 0) owned = growing;
        var choice = 0;
        while (choice < owned.Length - 1 && chance.Next(2) == 0) choice++;
        return owned[choice];
    }

    /// <param name="number">The event's id; 0 for an ordinary match.</param>
    private sealed record EventBattleChoice(int number, int hero)
    {
        /// <summary>The id of the special rules; 0 for the normal ones.</summary>
        public int rules { get; init; }

        public Matching.SkillChoice[] boosters { get; init; } = [];
    }
}
