using VL2.Database;

namespace VL2.Gameplay;

/// <summary>A list of a player's rules. The enumeration only returns those that currently apply.</summary>
/// <param name="late">The rules that apply from sudden death on.</param>
public readonly struct RuleList(Player player, CustomRule[] rules, CustomRule[] late)
{
    /// <summary>Returns the rules that override a method. This is slow, so it is only done when a player is created.</summary>
    /// <param name="hook">The name of the method of <see cref="CustomRule"/>.</param>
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
