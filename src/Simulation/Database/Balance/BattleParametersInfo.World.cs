using KX;
using KX.Content;
using VL2.Database.Map;

namespace VL2.Database;

public sealed partial class BattleParametersInfo
{
    public sealed class World
    {
        /// <summary>The height of a circle on the ground as it appears on the screen, divided by its width.</summary>
        public float aspectRatio = 0.5f;

        /// <summary>The scrolling speed on a large map, in map units per second.</summary>
        public float multiscreenScrollSpeed = 1600;

        /// <summary>How fast scrolling starts and stops: at 5, it takes a fifth of a second.</summary>
        public float multiscreenSmoothStepIncrease = 6;
        public float multiscreenSmoothStepDecrease = 8;

        /// <summary>How quickly the view glides to its target: the higher, the faster.</summary>
        public float multiscreenMovementSmooth = 10;
    }

    /// <summary>How units and skills clear deep snow, and how much it slows units down.</summary>
    public sealed class Winter
    {
        public float unitMoveForce;
        public Speed[]? speed;
        public float gridSize;
        public float skillsBurnRangeFactor;
        public float skillsBurnForce;
        public Vector2 skillsOffset;

        public struct Speed
        {
            public float health;
            public float speed;
        }
    }

    /// <summary>The fog of war.</summary>
    public sealed class Fow
    {
        public float unitRadius;
        public float textureRadiusAdd;
        public float startFowSize;
        public float defaultFowLifetime;
    }

    public sealed record Weather
    {
        public int maxRainParticles;
        public float grassRainBurnRandomFactor;
        public float puddlesFillSpeed;
        public float puddlesDrySpeed;
        public float rainWaitTime;
        public float noRainWaitTime;
        public SoundId rainSfxVolMax;
        public SoundId rainSfxVolMute;
        public int maxSnowParticles;
        public float snowRestoringSpeed;
        public float snowWaitTime;
        public float snowFillRandomFactor;
        public Vector2 snowFillTimeRange;
        public int maxBlizzardParticles;
        public float blizzardWaitTime;
        public float blizzardFillTime;
        public float blizzardUnitKillSpeed;
        public float blizzardUnitSpeedFactor;
        public Vector2 blizzardUnitKillFactor;
        public float lightningKillTime;
        public int lightningKillFactor;
        public float lightningKillRange;
        public int lightningPointKillValue;
        public float lightningTime;
        public float lightningWaitTime;
        public SoundId lightningSfx;
    }

    /// <summary>Tall grass, which hides units and burns.</summary>
    public sealed class Grass
    {
        public float sizeX;
        public float sizeY;
        public float speedFactor = 1;
        public float scaleSpeed = 10;
        public float fadeInUnitWindSpeed = 10;
        public float fadeOutUnitWindSpeed = 2;
        public float unitWindSpeedMax = 5;
        public float burningSpeed = 1;

        /// <summary>A burning tuft sets its neighbours alight when its health has fallen to this value.</summary>
        public float burnNeighbourAtHealth = 0.5f;
        public float nearByDistance = 20;
        public float destroyAlphaSpeed = 0.1f;
        public float targetAlphaInvisible;
        public float targetAlphaVisible = 1;
        public GrassInvisibilityInfo invisibilityInfo;
    }

    /// <summary>How units fade when they enter or leave tall grass.</summary>
    public struct GrassInvisibilityInfo
    {
        public float alphaValue;
        public float fadeoutDuration;
        public float fadeinDuration;
        public float invisibleAlphaValue;
    }

    public sealed class GrassItem
    {
        public MapSeason mapSeason;
        public Grass config = new();
    }
}
