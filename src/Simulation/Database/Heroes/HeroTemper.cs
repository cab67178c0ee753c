namespace VL2.Database;

/// <summary>The emotions that computer players with this hero show in a match. Where one is null, they show none.</summary>
public sealed class HeroTemper
{
    /// <summary>
    /// The probability, from 0 to 1, with which <see cref="conquest"/>, <see cref="loss"/> and the <see cref="answers"/> are shown.
    /// </summary>
    public float liveliness;

    /// <summary>The emotion after the computer player has taken a building from a human player.</summary>
    public EmotionInfo? conquest;
    public EmotionInfo? loss;

    /// <summary>The emotion after the computer player has lost their main building.</summary>
    public EmotionInfo? ruin;

    /// <summary>The emotion after the computer player has defended a building despite heavy losses.</summary>
    public EmotionInfo? defence;
    public EmotionInfo? victory;
    public EmotionInfo? defeat;

    /// <summary>The answers to the emotions of human players.</summary>
    public EmotionAnswer[] answers = [];

    public struct EmotionAnswer
    {
        public EmotionInfo? to;
        public EmotionInfo? emotion;
    }
}
