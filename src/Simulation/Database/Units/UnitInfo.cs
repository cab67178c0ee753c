using KX.Content;

namespace VL2.Database;

/// <summary>The look of a race's units.</summary>
public sealed partial class UnitInfo : DataAsset
{
    /// <summary>The pictures of every movement.</summary>
    public UnitInfoAnimated? animatedInfoSource;
    public Animations? animations;
    public float holdDowngradeSpriteDuration = 2;

    /// <summary>How people know the unit: marching, seen from the front.</summary>
    public PictureId picture => animatedInfoSource!.GetAnimation(UnitInfoAnimated.AnimationClipType.Move).textures[^1];

    /// <summary>By chance each unit is ahead of the others by fewer pictures than these.</summary>
    public int moveFramesCount => animatedInfoSource?.GetAnimation(UnitInfoAnimated.AnimationClipType.Move).framesCount ?? 1;
}
