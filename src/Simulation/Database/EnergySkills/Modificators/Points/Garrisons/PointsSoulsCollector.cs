using KX;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The souls of all units that die near a building fly into it and join its garrison, whoever they fought for.</summary>
public sealed class PointsSoulsCollector : SkillPointModificatorInfoBase, IModifiableEffectRange, IModifiableUnitsCount
{
    /// <summary>The horizontal radius of the area from which souls come.</summary>
    public float deathRadius = 200;

    /// <summary>The number of souls after which the effect ends.</summary>
    public float maxUnits = 100;

    /// <summary>Where the souls land, relative to the middle of the building.</summary>
    public Vector2 soulsAbsorberOffset = new(0, 120);

    /// <summary>The distance from the building at which souls appear if their units died inside it.</summary>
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

        /// <returns>Infinite if the place is too far away.</returns>
        public float FindDistance(Vector2 death)
        {
            if (!values.isUsed) return float.PositiveInfinity;
            var way = death - center;
            var distance = new Vector2(way.x, way.y / battle.parameters.world.aspectRatio).magnitude;
            return distance <= info.deathRadius ? distance : float.PositiveInfinity;
        }

        /// <summary>Takes the soul of a unit that has died at a place. A fight can also yield fractions of a soul.</summary>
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
