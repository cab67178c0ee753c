using KX.Content;

namespace VL2.Database;

public enum EmotionMotion : byte { Hop, Shake, Sob, Laugh, Swing, Snore, Wave, Startle, Tremble, Duck, Lean, Beat }

/// <summary>A short animated reaction that players send each other.</summary>
public sealed class EmotionInfo : DatabaseServerItemInfo<EmotionInfo>
{
    /// <summary>The pictures of its animation, one after the other.</summary>
    public PictureId[] view = [];

    /// <summary>The movement of the pictures.</summary>
    public EmotionMotion motion;
    public PictureId preView;
    public SoundId audioOnUse;

    public override PictureId GetIconResource(IconSize size) => preView;
}
