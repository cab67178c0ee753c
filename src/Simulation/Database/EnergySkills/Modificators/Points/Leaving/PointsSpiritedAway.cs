using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Turns attackers of a building into spirits, which attack another building instead. The player chooses that building by an order to send units
/// there, but no units leave.
/// </summary>
public sealed class PointsSpiritedAway : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    /// <summary>How many attackers can turn into spirits before the effect ends.</summary>
    public float unitsCount = 10;

    /// <summary>The largest random shift of the places where spirits start and land.</summary>
    public float offsetDispersion = 20;

    /// <summary>In seconds.</summary>
    public float soulFlyTime = 1;

    // Seconds between two spirits, and the largest random deviation from that time.
    public float soulRunTimeout = 0.2f;
    public float soulRunTimeoutDispersion = 0.05f;

    /// <summary>Where the spirits land, relative to the middle of the second building.</summary>
    public Vector2 soulsAbsorberOffset = new(0, 120);

    /// <summary>The possible owners of the second building, relative to the owner of the first one.</summary>
    public PlayersModule.PlayersFilter targetOwner = PlayersModule.PlayersFilter.AllExceptAllies;

    float IModifiableUnitsCount.effectUnitsCount { get => unitsCount; set => unitsCount = (int)value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The effect is on both buildings as soon as they are connected.</summary>
    public sealed class Modificator(PointsSpiritedAway info) : PointsModificatorBase(info)
    {
        private PointInfo? target => points.ElementAtOrDefault(1);

        public override bool IsReplacingUnitsMoveWithSomethingElse() => target == null;

        public override (Vector2 from, Vector2 to)? FindSpan() => target is { } other ? (points.First().position, other.position) : null;

        /// <summary>Whether an order can connect the buildings. Effects on the second building that keep units away prevent it.</summary>
        public override bool CanReplaceSend(PointInfo from, PointInfo to)
            => values.isUsed && target == null && to.GetFirstOrDefaultModificator<Modificator>() == null
                && battle.players.CompareMyRelations(to.owner, from.owner, info.targetOwner)
                && battle.units.CanEnter(from, to, count: 0, from.owner);

        public override void ReplaceSend(PointInfo from, PointInfo to)
        {
            skillElement.EnableSecondStage();
            AddToPoint(to);
        }

        /// <summary>Returns false if the attackers turn into spirits.</summary>
        public override bool OnBeforeInside(PointInfo point, float count, Player attacker)
        {
            ref var state = ref Memory<State>();
            if (target is not { } other || point != points.First() || battle.players.InAlliance(attacker, owner)
                || state.taken + count > info.unitsCount) return true;
            state.taken += count;
            point.fight.ChangeMorale(attacker, count, giveMorale: true);
            for (var i = 0; i < count; i++) SendSpirit(attacker, point, other, ref state.queue);
            return false;
        }

        /// <summary>Ends the whole effect, even if only one of the two buildings changes its owner.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner) => skillElement.Deactivate();

        public override void OnTypeChanged(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType) { }

        protected override void OnTick(float deltaTime)
        {
            ref var state = ref Memory<State>();
            state.queue = float.Max(state.queue - deltaTime, 0);
            if (info.unitsCount - state.taken < 1 && state.queue == 0) skillElement.Deactivate();
        }

        /// <summary>Creates a spirit, which sets out for the other building a moment after the previous one.</summary>
        private void SendSpirit(Player unitOwner, PointInfo from, PointInfo to, ref float queue)
        {
            var (start, landing) = (battle.random.GetPlaceAround(0, info.offsetDispersion), battle.random.GetPlaceAround(0, info.offsetDispersion));
            queue += info.soulRunTimeout + battle.random.GetFloat(-info.soulRunTimeoutDispersion, info.soulRunTimeoutDispersion);
            ref var spirit = ref battle.units.souls.SpawnSoul(unitOwner, from.position + start, to,
                landing: info.soulsAbsorberOffset + landing, flyDuration: info.soulFlyTime, isOnlySeen: true);
            (spirit.isFighting, spirit.delay) = (true, queue);
        }

        private struct State
        {
            public float taken;

            /// <summary>Seconds until the last waiting spirit sets out.</summary>
            public float queue;
        }
    }
}
