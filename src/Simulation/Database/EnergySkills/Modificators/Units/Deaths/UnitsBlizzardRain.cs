using KX;
using KX.Content;
using VL2.Database.Camera;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Objects fall from the sky all over the area, and hit the units and buildings below.</summary>
public sealed class UnitsBlizzardRain : SkillPlaceHolderModificatorInfoBase, IStandingObjectHandler, IModifiableEffectRange, IModifiableUnitsCount,
    IModifiableItemsCount, IModifiableEffectPositions, IModifiableOwnerFilter, IModifiableEffectRangeMultiplier
{
    // The units and the buildings that are hit where something falls.
    public SkillUnitsFilter? unitsFilter;
    public SkillPointsFilter? pointsFilter;

    /// <summary>How many units each object kills in a building that it hits.</summary>
    public float pointKillPerBullet;
    public int bulletsCount;

    /// <summary>Seconds for which each object falls.</summary>
    public float dropTime;

    /// <summary>
    /// The places where objects fall, as coordinates from -1 to 1 across the area. They are used in random order, and again if there are more objects
    /// than places.
    /// </summary>
    public Vector2[] explosionPositions = [];
    public SoundId rainHitSFX;

    /// <summary>How killed units die. <see cref="DeathCause.FireDeath"/> also sets the grass on fire.</summary>
    public DeathCause effectType;

    /// <summary>The factor for how far killed units fly.</summary>
    public float flight = 1;

    /// <summary>The ways to shake the camera, of which one is chosen at random for each hit.</summary>
    public CameraShakeInfo[] shakeVariants = [];

    float IModifiableEffectRange.effectRange
    {
        get => range;
        set
        {
            unitsFilter?.inRange = value;
            pointsFilter?.inRange = value;
        }
    }

    int IModifiableEffectRange.placesCount => bulletsCount;
    float IModifiableUnitsCount.effectUnitsCount { get => pointKillPerBullet; set => pointKillPerBullet = value; }
    float IModifiableItemsCount.itemsCount { get => bulletsCount; set => bulletsCount = (int)value; }
    float IModifiableEffectRangeMultiplier.effectRangeMultiplier { get => flight; set => flight = value; }
    Vector2[] IModifiableEffectPositions.modifiablePositions { set => explosionPositions = value; }

    PlayersModule.PlayersFilter IModifiableOwnerFilter.ownerFilter
    {
        set
        {
            unitsFilter?.ownerFilter = value;
            pointsFilter?.ownerFilter = value;
        }
    }

    /// <summary>The range of each hit.</summary>
    private float range => unitsFilter?.inRange ?? pointsFilter?.inRange ?? 0;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsBlizzardRain info) : ModificatorBase(info)
    {
        /// <summary>Seconds from one falling object to the next, chosen so that the last one lands before the skill ends.</summary>
        private float pause => float.Max(0, (skillElement.element.timeout - info.dropTime) / (info.bulletsCount + 2));

        protected override void OnTick(float deltaTime)
        {
            if (info.explosionPositions.Length == 0) return;
            ref var rain = ref Memory<Rain>();
            for (; rain.dropped < info.bulletsCount && rain.time >= rain.dropped * pause; rain.dropped++)
                battle.environment.skillObjects.AddStandingObject(info, owner, FindPlace(rain.dropped), info.dropTime);
            for (; rain.landed < rain.dropped && rain.time >= rain.landed * pause + info.dropTime; rain.landed++) Hit(FindPlace(rain.landed));
            rain.time += deltaTime;
        }

        private void Hit(Vector2 place)
        {
            foreach (var target in info.pointsFilter?.GetObjects(skillElement.cast with { position = place }) ?? [])
                if (target is PointInfo point) point.garrison.KillBySkill(owner, info, info.pointKillPerBullet);
            if (info.effectType == DeathCause.FireDeath) battle.grassModule.fire.Burn(place, info.range);
            this.KillUnits(info.unitsFilter, place, look: info.effectType);
            this.ShakeCamera(info.shakeVariants, place);
            battle.view.PlaySound(info.rainHitSFX, owner, place);
        }

        /// <summary>
        /// The place where an object falls. The random order of the places is calculated anew each time from the tick of the cast, so that it doesn't
        /// have to be stored.
        /// </summary>
        private Vector2 FindPlace(int number)
        {
            var chance = new RandomGenerator(skillElement.values.creationTick + 1);
            List<Vector2> places = [.. info.explosionPositions];
            for (var i = number % places.Count; i > 0; i--) places.RemoveAt(chance.Next(places.Count));
            var reach = (skillElement.element.filter?.startRange ?? 0) - info.range;
            var place = places[chance.Next(places.Count)];
            return skillElement.position + new Vector2(place.x, place.y * battle.parameters.world.aspectRatio) * reach;
        }

        private struct Rain
        {
            /// <summary>Seconds since the rain has begun.</summary>
            public float time;
            public int dropped;
            public int landed;
        }
    }
}
