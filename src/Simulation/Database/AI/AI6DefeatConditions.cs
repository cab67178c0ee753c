using VL2.Gameplay;

namespace VL2.Database;

/// <summary>When an AI gives up.</summary>
public sealed class AI6DefeatConditions : DataAsset
{
    /// <summary>Seconds between two checks of the conditions.</summary>
    public float timeToCheck;

    /// <summary>The AI gives up only if all these conditions hold.</summary>
    public Condition[] conditions = [];

    /// <summary>The chance in percent that the AI gives up, each time it finds that the conditions hold.</summary>
    public int chance;

    public bool IsReached(Player player)
        => Array.TrueForAll(conditions, condition => condition.Execute(player, player.battle.players.players));

    public abstract class Condition : DataAsset
    {
        public abstract bool Execute(Player player, Player[] allPlayers);
    }

    public enum Comparison
    {
        Less,
        More,
    }

    private static bool Compare(Comparison comparison, float own, float other) => comparison == Comparison.Less ? own < other : own > other;

    /// <summary>Compares the shares of two sides in percent, after adding <paramref name="delta"/> to the first.</summary>
    private static bool CompareShares(Comparison comparison, float own, float others, float delta)
        => own + others > 0 && Compare(comparison, 100 * own / (own + others) + delta, 100 * others / (own + others));

    /// <summary>Compares the number of the AI's buildings with the number of all other buildings.</summary>
    public sealed class PointsCount : Condition
    {
        public Comparison botHas;
        public float botPercentDelta;

        public override bool Execute(Player player, Player[] allPlayers)
        {
            var own = player.buildings.GetPointsCount();
            return CompareShares(botHas, own, player.battle.gameplay.points.Count - own, botPercentDelta);
        }
    }

    /// <summary>Compares the size of the AI's army with the total of all other players who are still in the match.</summary>
    public sealed class UnitsCount : Condition
    {
        public Comparison botHas;
        public float botPercentDelta;

        public override bool Execute(Player player, Player[] allPlayers)
        {
            var others = 0;
            foreach (var other in allPlayers)
                if (other != player && !other.values.dead) others += other.values.army.currentUnitsCount;
            return CompareShares(botHas, player.values.army.currentUnitsCount, others, botPercentDelta);
        }
    }

    /// <summary>Compares the AI's morale with the lowest morale among all other players who are still in the match.</summary>
    public sealed class MoralePoints : Condition
    {
        public Comparison botHas;
        public float botPointsDelta;

        public override bool Execute(Player player, Player[] allPlayers)
        {
            var lowest = float.PositiveInfinity;
            foreach (var other in allPlayers)
                if (other != player && !other.values.dead) lowest = float.Min(lowest, other.morale.moralePoints);
            return Compare(botHas, player.morale.moralePoints + botPointsDelta, lowest);
        }
    }

    /// <summary>Compares the time of the match with a number of seconds.</summary>
    public sealed class GameplayTime : Condition
    {
        public Comparison battleTimeIs;
        public int seconds;

        public override bool Execute(Player player, Player[] allPlayers)
            => Compare(battleTimeIs, (int)player.battle.time.GetBattleTime(), seconds);
    }
}
