using VL2.Gameplay;
using VL2.Gameplay.Modules.Network;

namespace VL2.Database;

/// <summary>When a rule applies: while any of the <see cref="items"/> matches, or always if there are none. Times are in milliseconds.</summary>
public struct TimeSlots
{
    public Item[]? items;

    public readonly bool IsValid(Player owner, long firstTick)
    {
        if (items is not { Length: > 0 }) return true;
        foreach (var item in items)
            if (item.IsValid(owner, (owner.battle.tick - firstTick) * Module.ONE_TICK_TIME_MS)) return true;
        return false;
    }

    public struct Item
    {
        public bool checkTime;
        public long from;
        public long to;
        public bool enableIteration;
        public long enableEveryMs;
        public long enableEveryMsDuration;
        public bool enableStarsDiff;
        public int starsDiff;
        public bool enablePlayerCardStat;
        public int eachCardIndex;

        internal readonly bool IsValid(Player owner, long time)
            => (!enablePlayerCardStat || HasPlayedCards(owner)) && (!enableStarsDiff || IsBehind(owner))
                && (IsInWindow(time) || IsInIteration(time) || (!checkTime && !enableIteration));

        private readonly bool IsInWindow(long time) => checkTime && from <= time && time <= to;

        private readonly bool IsInIteration(long time)
            => enableIteration && time > 0 && SafeDivision.Remainder(time, enableEveryMs) <= enableEveryMsDuration;

        /// <summary>Whether the player has exactly <see cref="starsDiff"/> morale stars fewer than the player who has the most.</summary>
        private readonly bool IsBehind(Player owner)
        {
            var most = 0;
            foreach (var player in owner.battle.players.players) most = int.Max(most, player.values.morale.currentMoraleIndex);
            return most - owner.values.morale.currentMoraleIndex == starsDiff;
        }

        /// <summary>
        /// Whether the number of the player's casts is a multiple of <see cref="eachCardIndex"/>, and not 0. Casts of free skills don't count.
        /// </summary>
        private readonly bool HasPlayedCards(Player owner)
        {
            var count = 0;
            for (var slot = 0; slot <= Gameplay.Modules.SkillsModule.TalentSlot; slot++)
                if (owner.heroInfo?.skills?.ElementAtOrDefault(slot)?.skillDescription?.cost > 0)
                    count += (int)owner.stats.Get((PlayerStatistic.Key)((int)PlayerStatistic.Key.SkillSlot1 + slot));
            return count > 0 && SafeDivision.Remainder(count, eachCardIndex) == 0;
        }
    }
}

internal static class SafeDivision
{
    /// <summary>Like the % operator, but never throws: neither for a divisor of 0, nor for the lowest number divided by -1.</summary>
    public static long Remainder(long number, long divisor) => divisor switch { 0 => number, -1 => 0, _ => number % divisor };
}
