/*
 * Settings for skills that move along paths on a map. A SkillSpline holds one path with its
 * timing, while a MultiSplineSkill travels over several of them. Its legs refer to skillSplines by
 * index, so removing a path must also renumber the legs, as MapData.RemoveSkillWayAt does.
 */
using KX;
using VL2.Gameplay.Modules;

namespace VL2.Database.Map;

/// <summary>Skills that the map casts by itself along given paths.</summary>
public sealed class AutoSkills
{
    public List<SkillSpline> skillSplines = [];
    public List<MultiSplineSkill> multiSplineSkills = [];

    public sealed class SkillSpline
    {
        public bool isEnabled = true;
        public bool loop;
        public float velocity = 100;
        public float firstEmissionCooldown = -1;
        public float emitPeriod = 10;
        public SkillType skillType;
        public List<Vector2> points = [];

        public enum SkillType
        {
            None,
            MovingFlame,
            FreezeImpulse,
            SkillSlot1,
            SkillSlot2,
            SkillSlot3,
            SkillSlot4,
            SkillSlot5,
            SkillSlot6,
            SkillSlot7,
            SkillSlot8,
            SkillSlot9,
            SkillSlot10,
            SkillSlot11,
            SkillSlot12,
            SkillSlot13,
            SkillSlot14,
            SkillSlot15,
            SkillSlot16,
            SkillSlot17,
            SkillSlot18,
            SkillSlot19,
            SkillSlot20,
        }
    }

    /// <summary>A skill that moves from one path to the next.</summary>
    public sealed class MultiSplineSkill
    {
        public SkillSpline.SkillType skillType;
        public bool randomJump;
        public bool shouldBuildTransferSpline = true;
        public List<SplineInfo> order = [];

        /// <summary>Returns the next index in <see cref="order"/>, which is random if <see cref="randomJump"/> is set.</summary>
        public int GetSplineIndex(int prevSplineIndex, IRandomModule? random)
        {
            // An empty order gives 0 as well, so the result is a valid index only if order has
            // entries.
            if (order.Count == 0) return 0;
            // The draw can repeat the previous leg. Without a random module the legs follow in
            // order, even if randomJump is set.
            if (randomJump && random != null) return random.GetInt(0, order.Count);
            // A negative index starts at the first leg, and the last leg leads back to it: with 3
            // legs, 2 gives (2 + 1) % 3 = 0.
            return prevSplineIndex < 0 ? 0 : (prevSplineIndex + 1) % order.Count;
        }

        public struct SplineInfo
        {
            public int splineIndex;
            public int startPointIndex;
        }
    }
}
