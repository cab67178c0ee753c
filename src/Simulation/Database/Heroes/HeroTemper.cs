namespace VL2.Database;

/// <summary>
/// Which emotions computer players with this hero show. They keep a straight face at moments for which no emotion is named.
/// </summary>
public sealed class HeroTemper
{
    /// <summary>How often they show an emotion after everyday events, from 0 to 1. After great ones they always do.</summary>
    public float liveliness;

    /// <summary>The emotion after they have taken a building from somebody.</summary>
    public EmotionInfo? conquest;
    public EmotionInfo? loss;

    /// <summary>The emotion at the fall of their main building.</summary>
    public EmotionInfo? ruin;

    /// <summary>The emotion after many have attacked one of their buildings in vain.</summary>
    public EmotionInfo? defence;
    public EmotionInfo? victory;
    public EmotionInfo? defeat;

    /// <summary>The emotions by which they answer those of people.</summary>
    public Answer[] answers = [];

    public struct Answer
    {
        public EmotionInfo? to;
        public EmotionInfo? emotion;
    }
}
