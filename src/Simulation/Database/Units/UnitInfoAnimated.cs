using KX.Content;

namespace VL2.Database;

/// <summary>The pictures of a unit in all its movements.</summary>
public sealed class UnitInfoAnimated : DataAsset
{
    public const int DIRECTIONS_COUNT = 8;

    public Animation[] animations = [];

    /// <summary>Returns the animation of a movement; if there is none, an animation without pictures.</summary>
    public Animation GetAnimation(AnimationClipType type)
    {
        foreach (var animation in animations)
            if (animation.type == type) return animation;
        return default;
    }

    public struct Animation()
    {
        public AnimationClipType type;

        /// <summary>Cycles per second. Not used for walking, where the legs move in step with the unit's speed.</summary>
        public float speed = 1;

        /// <summary>The number of frames in a cycle.</summary>
        public int framesCount = 12;

        /// <summary>
        /// The pictures of units that face up, sideways and down, or a single one for all directions. They are mirrored for units that face left.
        /// </summary>
        public PictureId[] textures = [];
    }

    public enum AnimationClipType
    {
        Idle,
        Move,
        Attack,
        Death,

        /// <summary>Crouching and slow.</summary>
        Crawl,
    }
}
