using KX;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The souls of units that die near a building join its garrison, whichever side the units fought for.</summary>
public sealed class PointsSoulsCollector : SkillPointModificatorInfoBase, IModifiableEffectRange, IModifiableUnitsCount
{
    /// <summary>The horizontal radius of the area from which souls come.</summary>
    public float deathRadius = 200;

    /// <summary>The number of souls after which the effect ends.</summary>
    public float maxUnits = 100;

    /// <summary>Where the souls land, relative to the middle of the building.</summary>
    public Vector2 soulsAbsorberOffset = new(0, 120);

    /// <summary>The distance from the building at which souls appear if their units died in a fight for it.</summary>
    public float pointRandomRadiusSpawn = 60;

    /// <summary>In seconds.</summary>
    public float minFlightTime = 1;

    float IModifiableEffectRange.effectRange { get => deathRadius; set => deathRadius = value; }
    float IModifiableUnitsCount.effectUnitsCount { get => maxUnits; set => maxUnits = value; }

    public override float reach => deathRadius;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsSoulsCollector info) : PointsModificatorBase(info)
    {
        private Vector2 center => points.First().position;

        /// <returns>The distance from the building; infinite if the effect doesn't collect souls from this position.</returns>
        public float FindDistance(Vector2 death)
        {
            if (!values.isUsed) return float.PositiveInfinity;
            var way = death - center;
            var distance = new Vector2(way.x, way.y / battle.parameters.world.aspectRatio).magnitude;
            return distance <= info.deathRadius ? distance : float.PositiveInfinity;
        }

        /// <summary>
        /// Collects the souls of units that have died at this position. Their number can be a fraction, since fights are calculated with fractions of
        /// units.
        /// </summary>
        public void Take(float count, Vector2 death)
        {
            ref var state = ref Memory<State>();
            state.waiting += count;
            for (; state.waiting >= 1 && state.taken < (int)info.maxUnits; state.waiting--, state.taken++) Send(death);
            if (state.taken >= (int)info.maxUnits) skillElement.Deactivate();
        }

        private void Send(Vector2 from)
        {
            if (from == center) from += battle.random.GetPlaceAround(info.pointRandomRadiusSpawn, info.pointRandomRadiusSpawn);
            ref var soul = ref battle.units.souls.SpawnSoul(owner, from, points.First(), landing: info.soulsAbsorberOffset);
            soul.flyDuration = float.Max(soul.flyDuration, info.minFlightTime);
        }

        private struct State
        {
            public int taken;

            /// <summary>Fractions of souls that don't add up to a whole one yet.</summary>
            public float waiting;
        }
    }
}
