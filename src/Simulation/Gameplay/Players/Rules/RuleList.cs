using VL2.Database;

namespace VL2.Gameplay;

/// <summary>Rules of one player. Who goes through them meets only those that count at this moment.</summary>
public readonly struct RuleList(Player player, CustomRule[] rules)
{
    /// <summary>Those that change something. To find them takes a moment, so it is done once for each match.</summary>
    /// <param name="hook">The name of the method of <see cref="CustomRule"/> that will be called.</param>
    public RuleList With(string hook) => new(player, Array.FindAll(rules, rule => rule.Changes(hook)));

    public Enumerator GetEnumerator() => new(player, rules);

    public struct Enumerator(Player player, CustomRule[] rules)
    {
        private int next;

        public CustomRule Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (next < rules.Length)
            {
                Current = rules[next++];
                if (Current.IsValid(player)) return true;
            }
            return false;
        }
    }
}
