using VL2.Database;

namespace VL2.Gameplay;

/// <summary>Rules of one player. A loop through them meets only those that count at this moment.</summary>
/// <param name="late">The rules that follow when the match has lasted too long.</param>
public readonly struct RuleList(Player player, CustomRule[] rules, CustomRule[] late)
{
    /// <summary>The rules that change something. To find them takes a moment, so it is done once for each match.</summary>
    /// <param name="hook">The name of the method of <see cref="CustomRule"/> that will be called.</param>
    public RuleList With(string hook)
        => new(player, Array.FindAll(rules, rule => rule.Changes(hook)), Array.FindAll(late, rule => rule.Changes(hook)));

    public Enumerator GetEnumerator() => new(player, rules, late);

    public struct Enumerator(Player player, CustomRule[] rules, CustomRule[] late)
    {
        private int next;
        private long firstTick;

        public CustomRule Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (next < rules.Length)
            {
                Current = rules[next++];
                if (Current.IsValid(player, firstTick)) return true;
            }
            if (late.Length == 0 || player.battle.suddenDeathModule is not { areRulesInForce: true } module) return false;
            firstTick = module.firstTickOfRules;
            rules = late;
            late = [];
            next = 0;
            return MoveNext();
        }
    }
}
