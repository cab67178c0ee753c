namespace VL2.Database;

/// <summary>The emotions that computer players with this hero show. At moments without an emotion they show none.</summary>
public sealed class HeroTemper
{
    /// <summary>How often they show an emotion after everyday events, from 0 to 1. After important ones they always do.</summary>
    public float liveliness;

    /// <summary>The emotion after they have taken a building from another player.</summary>
    public EmotionInfo? conquest;
    public EmotionInfo? loss;

    /// <summary>The emotion when they lose their main building.</summary>
    public EmotionInfo? ruin;

    /// <summary>The emotion after a large attack on one of their buildings has failed.</summary>
    public EmotionInfo? defence;
    public EmotionInfo? victory;
    public EmotionInfo? defeat;

    /// <summary>The emotions with which they answer those of human players.</summary>
    public Answer[] answers = [];

    public struct Answer
    {
        public EmotionInfo? to;
        public EmotionInfo? emotion;
    }
}
