using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Makes a building change places with a random other one. Each keeps its owner and its units.</summary>
public sealed class PointsSwap : SkillPointModificatorInfoBase, IModifiableDefences
{
    /// <summary>The possible owners of the other building, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter exchangeOwner = PlayersModule.PlayersFilter.Me;
    public PointInfo.Type exchangeType = PointInfo.Type.House | PointInfo.Type.Tower | PointInfo.Type.Smithy;
    public DefenceMod[] pointDefenceCoefficients = [];

    DefenceMod[] IModifiableDefences.defenceMods { set => pointDefenceCoefficients = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The value stored for each of the two buildings is the factor by which its defence has changed.</summary>
    public sealed class Modificator(PointsSwap info) : PointsModificatorBase(info)
    {
        /// <summary>Seconds between the swap and the change of the defence.</summary>
        private const float DefenceDelay = 0.5f;

        public override bool canBeDestroyedByPoint => base.canBeDestroyedByPoint && Memory<State>().isSwapped != 0;

        public override bool canBeDestroyedByModification => base.canBeDestroyedByModification && Memory<State>().isSwapped != 0;

        public override Color? FindAura(PointInfo point) => FindDefence(point) is { useAura: true } change ? change.auraColor : null;

        public override (Vector2 from, Vector2 to)? FindSpan() => points is [var one, var other] ? (one.position, other.position) : null;

        public override bool Use()
        {
            if (!base.Use() || points.FirstOrDefault() is not { } point || FindPartner(point) is not { } partner) return false;
            foreach (var swapped in new[] { point, partner })
            {
                swapped.EndEffects(effect => effect.values.element != values.element
                    && effect.infoBase.deactivateOnSwap && effect.skillElement.skillItem.values.slotIndex >= 0);
                swapped.upgrade.StopUpgrade(interrupted: true);
            }
            AddToPoint(partner);
            var (mine, theirs) = (new BuildingContents(point), new BuildingContents(partner));
            theirs.MoveTo(point);
            mine.MoveTo(partner);
            foreach (var owner in new[] { point.owner, partner.owner })
            {
                owner.strength.RecalculateCoefficients();
                owner.army.RecalculateUnitsMaxCount();
            }
            Memory<State>().isSwapped = 1;
            return true;
        }

        protected override void OnTick(float deltaTime)
        {
            ref var state = ref Memory<State>();
            var before = state.time;
            state.time += deltaTime;
            if (before >= DefenceDelay || state.time < DefenceDelay) return;
            foreach (var point in points)
                if (FindDefence(point) is { } change) ValueOf(point) = point.defence.Change(change.defenceMod);
        }

        protected override void Undo(PointInfo point)
        {
            if (ValueOf(point) != 0) point.defence.values.personalDefenceValue /= ValueOf(point);
        }

        /// <summary>
        /// Chooses a random building to swap with; null if there is none. Caves can't be swapped, since connected caves share their units and their
        /// owner.
        /// </summary>
        private PointInfo? FindPartner(PointInfo point)
        {
            List<PointInfo> possible = [.. battle.gameplay.points.Where(other => other != point && (other.type & info.exchangeType) != 0
                && other.cave == null && point.cave == null && battle.players.CompareMyRelations(other.owner, owner, info.exchangeOwner))];
            return possible.Count == 0 ? null : possible[battle.random.GetInt(0, possible.Count)];
        }

        private DefenceMod? FindDefence(PointInfo point) => DefenceMod.Find(info.pointDefenceCoefficients, owner, point.owner);

        private struct State
        {
            public int isSwapped;

            /// <summary>Seconds since the buildings changed places.</summary>
            public float time;
        }

        /// <summary>Everything that moves with a building from one place to the other.</summary>
        private readonly struct BuildingContents(PointInfo from)
        {
            private readonly int building = from.baseModule.values.building;
            private readonly Player owner = from.owner;
            private readonly float units = from.garrison.value;
            private readonly int maxValueNeutral = from.garrison.values.maxValueNeutral;
            private readonly BuildingCapture.Values capture = from.state.captureValues;

            public void MoveTo(PointInfo to)
            {
                to.SetOwner(owner);
                to.baseModule.SetBuildingInfo(building);
                to.garrison.value = units;
                to.garrison.values.maxValueNeutral = maxValueNeutral;
                to.state.captureValues = capture;
            }
        }
    }
}
