using KX;
using KX.Content;
using KX.Content.Data;

namespace VL2.Database.Map;

public sealed partial class MapEnvironmentModule
{
    public sealed class Wind
    {
        public bool isEnabled;
        public float minIdleDuration = 5;
        public float maxIdleDuration = 10;
        public float minBlowDuration = 5;
        public float maxBlowDuration = 10;
        public float minWindForceCoeffecient = 40;
        public float maxWindForceCoeffecient = 80;
        public SoundId sfxOnActivate;
    }

    /// <summary>A toad that swallows units and bursts when it is full. Times are in seconds.</summary>
    public sealed class Toad
    {
        public bool isEnabled;

        /// <summary>The position of the toad. It catches units in toad zones.</summary>
        public Vector2 position;
        public float attackDuration = 0.3f;
        public float postAttackDuration = 0.2f;

        /// <summary>The average time between two croaks.</summary>
        public float idleSwitchPeriod = 5;

        /// <summary>How many units the toad eats until it is full.</summary>
        public int maxUnits = 30;

        /// <summary>The time from the last bite until the toad bursts.</summary>
        public float explodeDelay = 1.5f;

        /// <summary>How long the toad doesn't eat after it has burst.</summary>
        public float explosionDuration = 3;

        /// <summary>The minimum speed of the tongue. For distant units the tongue is faster, so that it reaches them in time.</summary>
        public float tongueVelocity = 500;
    }

    /// <summary>A flying creature that drops bombs on its way across the map.</summary>
    public sealed class FlyBomb
    {
        public bool isEnabled;
        public float flyVelocity = 300;
        public float minDropBombPeriod = 1;
        public float maxDropBombPeriod = 5;
        [IntPopup(["As many as it likes", "1", "2", "3", "5", "10"], [-1, 1, 2, 3, 5, 10])]
        public int maxBombsByPass = -1;
        public float minIdleDuration = 3;
        public float maxIdleDuration = 7;
        public float minDropBombHeight = 170;
        public float maxDropBombHeight = 230;
        public float gravity = -500;
        public int health = 15;
        public Vector2 amplitude = new(40, 80);
        public Vector2 frequency = new(0.5f, 0.5f);
        public EnergySkills.SkillData? explosionSkillResource;
        public RallyPoints[]? rallyPoints;

        public struct RallyPoints
        {
            public Vector2 start;
            public Vector2 end;
        }
    }
}
