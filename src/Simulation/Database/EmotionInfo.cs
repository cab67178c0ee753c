using KX.Content;

namespace VL2.Database;

/// <summary>A short animated reaction that players send each other.</summary>
public sealed class EmotionInfo : DatabaseServerItemInfo<EmotionInfo>
{
    /// <summary>The pictures of its animation, one after the other.</summary>
    public PictureId[] view = [];
    public PictureId preView;
    public SoundId audioOnUse;

    public override PictureId GetIconResource(IconSize size) => preView;
}
