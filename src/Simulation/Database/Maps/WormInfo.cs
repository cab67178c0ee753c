using KX.Content;
using VL2.Database.Camera;
using VL2.Database.EnergySkills;

namespace VL2.Database;

/// <summary>A giant worm that crawls over the land, eats units and releases armies. Distances are in map units, times in seconds.</summary>
public sealed class WormInfo : DatabaseItem<WormInfo>
{
    public float speed = 100;

    // Factors for the worm's speed in each state.
    public float onTheGroundNoUnitsCoefficient = 1;
    public float onTheGroundCatchingUnitsCoefficient = 2;
    public float onTheGroundFullOfUnitsCoefficient = 1.1f;
    public float undergroundCoefficient = 0.5f;

    /// <summary>How long the ground shakes before the worm or its army comes out.</summary>
    public float warningDuration = 3;

    /// <summary>The distance over which a part of the body comes out of the ground, or disappears in it.</summary>
    public float appearDistance = 80;

    // The zone ahead of the worm's head in which it swallows units, and how far ahead it sees them.
    public float killZoneBegin;
    public float killZoneEnd = 20;
    public float killZoneWidth = 80;
    public float visionDistance = 200;

    // The slime behind the worm, which slows down units that step into it.
    public float traceWidth = 80;
    public float traceEmitPeriod = 0.5f;
    public float traceDecayDuration = 2;
    public float traceSlowdownCoefficient = 0.5f;

    // The armies that the worm brings.
    public int armySplinesCount = 4;
    public float armySpeedCoefficient = 2;
    public float armyRowOffsetCoefficient = 0.5f;

    /// <summary>The smallest distance to any building at which the worm brings armies.</summary>
    public float minDistanceToBuilding = 160;

    /// <summary>The skill that affects units in front of the worm, and its distance from the head while the worm crawls.</summary>
    public SkillData? reverseSkill;
    public float reverseSkillOffset = 50;

    /// <summary>The parts of the body, from the head to the tail.</summary>
    public TailInfo[] tailData = [];

    /// <summary>How the camera shakes before the worm or its army comes out.</summary>
    public CameraShakeInfo? warningShake;
    public SoundId audioWarning;
    public SoundId audioDigOut;
    public SoundId audioCrawling;

    /// <summary>The sound of the slime, which is repeated while the worm crawls.</summary>
    public SoundId audioSliding;
    public SoundId audioEat;
    public SoundId audioDigIn;
    public SoundId audioSendTroops;

    public struct TailInfo
    {
        /// <summary>The distance to the previous part of the body.</summary>
        public float shift;

        /// <summary>The size of this part, as a factor.</summary>
        public float scale;
    }
}
