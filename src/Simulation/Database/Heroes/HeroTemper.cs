namespace VL2.Database;

/// <summary>The emotions that computer players with this hero show after certain events; null for none.</summary>
public sealed class HeroTemper
{
    /// <summary>The probability that they show an emotion after an everyday event, from 0 to 1. It doesn't apply to important events.</summary>
    public float liveliness;

    /// <summary>The emotion after they have taken a building from a human player.</summary>
    public EmotionInfo? conquest;
    public EmotionInfo? loss;

    /// <summary>The emotion when they lose their main building.</summary>
    public EmotionInfo? ruin;

    /// <summary>The emotion after a large attack on one of their buildings has failed.</summary>
    public EmotionInfo? defence;
    public EmotionInfo? victory;
    public EmotionInfo? defeat;

    /// <summary>The answers to the emotions of human players.</summary>
    public Answer[] answers = [];

    public struct Answer
    {
        public EmotionInfo? to;
        public EmotionInfo? emotion;
    }
}
