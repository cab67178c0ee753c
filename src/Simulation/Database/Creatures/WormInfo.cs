using KX;
using KX.Content;
using VL2.Database.EnergySkills;

namespace VL2.Database;

/// <summary>A giant worm that swallows troops and spits them out elsewhere. Lengths are units of the map, times seconds.</summary>
public sealed class WormInfo : DatabaseItem<WormInfo>
{
    public float speed = 100;

    // The speed of each state, as a factor.
    public float onTheGroundNoUnitsCoefficient = 1;
    public float onTheGroundCatchingUnitsCoefficient = 2;
    public float onTheGroundFullOfUnitsCoefficient = 1.1f;
    public float undergroundCoefficient = 0.5f;

    public Vector2 headOriginSize;
    public Vector2 tailOriginSize;
    public Vector2 headUpOriginSize;
    public Vector2 slimeSize = new(200, 200);
    public SoundId audioCrawling;
    public SoundId audioDigIn;
    public SoundId audioDigOut;
    public SoundId audioSendTroops;
    public PictureId[]? texturesHead1Resource;
    public PictureId[]? texturesHead2Resource;
    public PictureId[]? texturesTailResource;
    public PictureId[]? texturesUpResource;
    public PictureId[]? texturesSlimeResource;
    public float headSwitchPeriod = 0.5f;
    public float testUnitsPeriod = 0.2f;

    // The zone ahead of the head in which it swallows units.
    public float killZoneBegin;
    public float killZoneEnd = 20;
    public float killZoneWidth = 80;

    public float visionDistance = 200;
    public float traceWidth = 80;
    public float traceEmitPeriod = 0.5f;
    public float traceDecayDuration = 2;
    public float traceSlowdownCoefficient = 0.5f;
    public float spawnArmyDelay = 1;
    public int armySplinesCount = 4;
    public float armySpeedCoefficient = 2;
    public float armyRowOffsetCoefficient = 0.5f;
    public float minDistanceToBuilding = 160;
    public float appearDistance = 80;
    public float reverseSkillOffset = 50;
    public SkillData? reverseSkill;
    public WormAnimationInfo? headAppearAnimation;
    public WormAnimationInfo? headDisappearAnimation;
    public WormAnimationInfo? slimeAnimationInfo;

    /// <summary>From the head to the tail.</summary>
    public TailInfo[]? tailData;

    public sealed class TailInfo
    {
        /// <summary>How far behind the one before it.</summary>
        public float shift;
        public float scale;
        public SegmentEffectInfo[]? dustEffects;
    }

    public struct SegmentEffectInfo
    {
        public Vector2 offset;
        public PictureId dustEffectResource;
    }
}
