namespace VL2.Database;

/// <summary>
/// Which emotions computer players with this hero show. Where nothing stands for a moment they keep a straight face.
/// </summary>
public sealed class HeroTemper
{
    /// <summary>How often everyday events move them, from 0 to 1. What is great moves everybody.</summary>
    public float liveliness;

    /// <summary>For the moment when they have taken a building from somebody.</summary>
    public EmotionInfo? conquest;
    public EmotionInfo? loss;

    /// <summary>For the fall of their main building.</summary>
    public EmotionInfo? ruin;

    /// <summary>For an attack of many on one of their buildings that was in vain.</summary>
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
