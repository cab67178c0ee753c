using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Somebody's heroes in the trials of an event.</summary>
internal sealed class TrialVisit(Turn turn, EventDays days)
{
    private readonly Trials rules = days.rules.trials!;

    private int battles => rules.points.Length;

    /// <summary>For those who only look: it changes nothing.</summary>
    public Trial Read(int hero) => turn.person.ReadProgress(days).trials.Find(trial => trial.hero == hero) ?? new() { hero = hero };

    public bool CanFight(int hero) => turn.person.FindHero(hero) != null && Read(hero).games < battles;

    /// <summary>A battle of the hero is over.</summary>
    public void Count(int hero, bool won)
    {
        if (!CanFight(hero)) return;
        var trial = Find(hero);
        trial.games++;
        if (won) trial.wins++;
    }

    /// <returns>The points for victories that haven't brought any yet.</returns>
    public int TakePoints(int hero)
    {
        var trial = Read(hero);
        if (trial.wins <= trial.taken) return 0;
        var points = rules.points[trial.taken..trial.wins].Sum();
        trial.taken = trial.wins;
        return points;
    }

    /// <summary>In gems.</summary>
    public int GetPriceAgain(Trial trial) => rules.again[int.Min(trial.restarts, rules.again.Length - 1)];

    /// <summary>In gems; 0 if nobody is asked for any yet, or the victory would bring nothing new.</summary>
    public int GetPriceOfVictory(Trial trial) => !trial.hasLost || trial.wins < trial.taken || GetPriceAgain(trial) == 0 ? 0 : rules.victory;

    /// <summary>All battles of the hero are there again. What their victories have brought stays, and comes only once.</summary>
    public void BeginAnew(int hero)
    {
        var trial = FindLost(hero);
        turn.Pay([new Gems { count = GetPriceAgain(trial) }]);
        (trial.games, trial.wins) = (0, 0);
        trial.restarts++;
    }

    /// <returns>What the victory brings.</returns>
    public EventPoints BuyVictory(int hero)
    {
        var trial = FindLost(hero);
        var price = GetPriceOfVictory(trial);
        if (price == 0) throw new Refusal(ErrorCode.NOT_AVAILABLE, "There is a better way, or nothing to win by it");
        turn.Pay([new Gems { count = price }]);
        trial.wins++;
        return new() { id = days.rules.number, count = TakePoints(hero) };
    }

    private Trial FindLost(int hero)
    {
        if (days.GetPhase(turn.person.today.number) != ChallengePhase.Active) throw new Refusal(ErrorCode.NOT_AVAILABLE, "The trials are over");
        return Read(hero).hasLost ? Find(hero) : throw new Refusal(ErrorCode.NOT_AVAILABLE, "This hero hasn't lost anything");
    }

    private Trial Find(int hero)
    {
        var trials = turn.person.GetProgress(days).trials;
        var trial = trials.Find(trial => trial.hero == hero);
        if (trial == null) trials.Add(trial = new() { hero = hero });
        return trial;
    }
}
