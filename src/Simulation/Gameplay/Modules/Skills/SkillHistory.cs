using System.Collections;
using KX;
using VL2.Database.EnergySkills;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>Records the skills that are cast in a match.</summary>
public sealed class SkillHistory(Battle battle)
{
    private StatePool<UsedSkill> usedSkills => battle.currentState.usedSkills;

    private ref StateList list => ref battle.currentState.lists.value.usedSkills;

    /// <summary>All casts, the latest first.</summary>
    public Casts all => new(usedSkills, list.last);

    /// <summary>Finds the latest cast.</summary>
    /// <param name="number">A unique number for the cast.</param>
    internal bool FindLastUsed(out int number, out UsedSkill used)
    {
        number = list.last;
        used = number == 0 ? default : usedSkills[number];
        return number != 0;
    }

    /// <param name="position">The position that was hit.</param>
    /// <param name="targets">The targets, if the skill selects any when it is cast.</param>
    internal void OnSkillUsed(SkillElement element, Vector2 position, List<IModifiable>? targets, bool isActivatedByPlayer)
    {
        var used = new UsedSkill
        {
            item = element.skillItem.index, tick = (int)battle.tick, position = position, isActivatedByPlayer = isActivatedByPlayer,
        };
        for (var i = 0; i < targets?.Count; i++)
            if (targets[i] is PointInfo point) used.pointsHit = used.pointsHit.With(point.index);
            else if (targets[i] is Unit unit)
            {
                used.unitsHit++;
                used.victims |= 1 << unit.owner.index;
            }
        usedSkills[usedSkills.Add(ref list)] = used;
    }

    /// <summary>Enumerates all casts. It is used in each frame, so it doesn't allocate memory.</summary>
    public struct Casts(StatePool<UsedSkill> pool, int last) : IEnumerable<UsedSkill>
    {
        private int next = last;

        public UsedSkill Current { get; private set; }

        public readonly Casts GetEnumerator() => this;

        public bool MoveNext()
        {
            if (next == 0) return false;
            (Current, next) = (pool[next], pool.Previous(next));
            return true;
        }

        readonly IEnumerator<UsedSkill> IEnumerable<UsedSkill>.GetEnumerator()
        {
            foreach (var used in this) yield return used;
        }

        readonly IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<UsedSkill>)this).GetEnumerator();
    }

    public struct UsedSkill
    {
        /// <summary>The index of the <see cref="SkillItem"/>.</summary>
        public int item;
        public int tick;
        public Vector2 position;
        public int unitsHit;
        public BuildingSet pointsHit;

        /// <summary>One bit for each player who owned some of the units.</summary>
        public int victims;

        /// <summary>One bit for each player who has stolen this cast.</summary>
        public int thieves;

        /// <summary>Whether a player has cast the skill, not the match itself.</summary>
        public bool isActivatedByPlayer;
    }
}

/// <summary>
/// Reports to the match server which skills the local players have cast. The server is also notified if a late command undoes a cast.
/// </summary>
internal sealed class SkillCastReports(SkillsModule skills)
{
    /// <summary>Casts that are at least this many ticks old are no longer reported.</summary>
    private const int TickTimeout = 330;

    private readonly List<Use> reported = [];

    /// <summary>The local players' recent casts in the current state of the match, without those of stolen skills.</summary>
    private readonly List<Use> uses = [];

    public void Update()
    {
        FindUses();
        for (var i = reported.Count - 1; i >= 0; i--)
        {
            var use = reported[i];
            if (uses.Contains(use)) continue;
            reported.RemoveAt(i);
            if (!IsOld(use.tick)) skills.battle.host.server.OnSkillReverted(use.owner, use.tick, use.slotIndex);
        }
        foreach (var use in uses)
        {
            if (reported.Contains(use)) continue;
            reported.Add(use);
            skills.battle.host.server.OnSkillUsed(use.owner, use.tick, use.slotIndex);
        }
    }

    private void FindUses()
    {
        uses.Clear();
        foreach (var used in skills.history.all)
        {
            if (IsOld(used.tick)) break;
            var item = skills.GetItem(used.item);
            if (item.owner.isLocalNotBot && !item.values.isOverrideSkill) uses.Add(new(item.owner, used.tick, item.values.slotIndex));
        }
    }

    private bool IsOld(int tick) => skills.battle.tick - tick >= TickTimeout;

    private readonly record struct Use(Player owner, int tick, int slotIndex);
}
