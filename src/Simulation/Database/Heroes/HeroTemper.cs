namespace VL2.Database;

/// <summary>
/// Which emotions computer players with this hero show. Where nothing stands for a moment they keep a straight face.
/// </summary>
public sealed class HeroTemper
{
    /// <summary>From 0 to 1, how often everyday events move them. What is great moves everybody.</summary>
    public float liveliness;

    /// <summary>They have taken a building from somebody.</summary>
    public EmotionInfo? conquest;
    public EmotionInfo? loss;

    /// <summary>Their main building has fallen.</summary>
    public EmotionInfo? ruin;

    /// <summary>Many have attacked one of their buildings in vain.</summary>
    public EmotionInfo? defence;
    public EmotionInfo? victory;
    public EmotionInfo? defeat;

    /// <summary>What people hear from them.</summary>
    public Answer[] answers = [];

    public struct Answer
    {
        public EmotionInfo? to;
        public EmotionInfo? emotion;
    }
}
