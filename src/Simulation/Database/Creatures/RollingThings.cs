using KX.Content;

namespace VL2.Database;

/// <summary>A thing that rolls or jumps along a way, seen from the side or from above depending on where it goes.</summary>
public abstract class RollingThingInfo<T> : DatabaseItem<T>
{
    public PictureId[]? horizontalTexturesResource;
    public PictureId[]? verticalTexturesResource;
    public PictureId[]? shadowTexturesResource;
    public float scale;

    /// <summary>The upright pictures are shown while the way leads less than this to the side.</summary>
    public float verticalCosThreshold;
    public float framesPerDistanceUnit;
    public float shadowScale;
    public float shadowPivot01X;
    public float shadowPivot01Y;
}

public sealed class JumpingHeadInfo : RollingThingInfo<JumpingHeadInfo>;

public sealed class RollingStoneInfo : RollingThingInfo<RollingStoneInfo>;
