using KX.Content;

namespace VL2.Database;

/// <summary>The pictures of a unit in all its movements.</summary>
public sealed class UnitInfoAnimated : DataAsset
{
    public const int DIRECTIONS_COUNT = 8;

    public Animation[] animations = [];

    /// <summary>The animation of a movement; one without pictures if there is none.</summary>
    public Animation GetAnimation(AnimationClipType type)
    {
        foreach (var animation in animations)
            if (animation.type == type) return animation;
        return default;
    }

    public struct Animation()
    {
        public AnimationClipType type;

        /// <summary>Rounds a second. Those who walk step as fast as they go.</summary>
        public float speed = 1;

        /// <summary>How many moments of a round are shown.</summary>
        public int framesCount = 12;

        /// <summary>How units look that walk upwards, sideways and down, or one picture for all. They look to the right.</summary>
        public PictureId[] textures = [];
    }

    public enum AnimationClipType
    {
        Idle,
        Move,
        Attack,
        Death,

        /// <summary>Ducked and slowly.</summary>
        Crawl,
    }
}
