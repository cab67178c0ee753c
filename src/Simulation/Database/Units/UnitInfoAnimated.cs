using KX;
using KX.Content;

namespace VL2.Database;

/// <summary>The pictures of a unit in all its movements.</summary>
public sealed class UnitInfoAnimated : DataAsset
{
    public const int DIRECTIONS_COUNT = 8;

    public Animation[] animations = [];

    public struct Animation
    {
        public AnimationClipType type;
        public float speed;
        public Frame[] frames;
        public Layer normalLayer;
        public Layer waterLayer;
    }

    /// <summary>One picture for each direction.</summary>
    public struct Frame
    {
        public PictureId[] textures;
    }

    /// <summary>The dust or water that feet throw up.</summary>
    public struct Layer
    {
        public bool enabled;
        public int frameIndex;
        public bool frameEach;
        public Vector2 offset;
        public Vector2 shaderFade;
    }

    public enum AnimationClipType
    {
        Idle,
        Move,
        Attack,
        Death,
        Death2,
        Death3,
        Crawl,
        IdleAttack,
    }
}
