using KX;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Takes stars of morale from the owner of a building, and gives them to the caster. On the map, the stars fly to one of the caster's buildings.
/// </summary>
public sealed class PointsMoraleThief : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>Seconds until the stars are taken.</summary>
    public float pointAnimationDuration = 1;

    /// <summary>The maximum number of stars to take.</summary>
    public float starStealAmount = 1;

    /// <summary>In seconds.</summary>
    [Positive] public float starFlyDuration = 2;

    float IModifiableEffectForce.effectForce { get => starStealAmount; set => starStealAmount = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsMoraleThief info) : PointsModificatorBase(info)
    {
        private bool isFlying => Memory<State>().target > 0;

        private PointInfo target => battle.gameplay.points[Memory<State>().target - 1];

        public override Vector2? FindMovingPlace(float tickProgress)
        {
            if (!isFlying) return null;
            var time = Memory<State>().timer + battle.time.GetTickTime(1) * tickProgress;
            return Vector2.Lerp(points.First().position, target.position, Arithmetic.Clamp01(time / info.starFlyDuration));
        }

        /// <summary>The loss of morale is shown where the stars are taken, and the gain where they arrive.</summary>
        public override Vector2 GetMoraleChangeSourcePosition() => isFlying ? target.position : base.GetMoraleChangeSourcePosition();

        /// <summary>Can be applied only if there is morale to take. Otherwise the skill costs nothing.</summary>
        public override bool Use() => base.Use() && points.First().owner.morale.GetMoraleStarsCount() > 0;

        protected override void OnTick(float deltaTime)
        {
            ref var timer = ref Memory<State>().timer;
            timer += deltaTime;
            if (!isFlying && timer >= info.pointAnimationDuration) Steal();
            else if (isFlying && (timer >= info.starFlyDuration || target.owner != owner)) skillElement.Deactivate();
        }

        /// <summary>Gives the thief the stars, even if they are still on their way.</summary>
        protected override void OnDeactivate()
        {
            if (Memory<State>().stars is > 0 and var stars) owner.morale.AddMoraleLevel(stars, this);
            base.OnDeactivate();
        }

        /// <summary>Takes the stars, and sends them to a random building of the caster.</summary>
        private void Steal()
        {
            var victim = points.First().owner.morale;
            var before = victim.GetMoraleStarsCount();
            victim.SetMoraleLevel(float.Max(before - info.starStealAmount, 0), this);
            PointInfo[] own = [.. battle.gameplay.points.Where(point => point.owner == owner)];
            Memory<State>() = new()
            {
                stars = before - victim.GetMoraleStarsCount(),
                target = own.Length == 0 ? 0 : own[battle.random.GetInt(0, own.Length)].index + 1,
            };
            if (!isFlying) skillElement.Deactivate();
        }

        private struct State
        {
            public float timer;

            /// <summary>How many stars have been taken.</summary>
            public float stars;

            /// <summary>The index of the building to which the stars fly, plus 1; 0 before they are taken.</summary>
            public int target;
        }
    }
}
