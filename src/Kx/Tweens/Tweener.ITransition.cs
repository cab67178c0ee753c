namespace KX;

public partial class Tweener
{
    /// <summary>Shapes the way from a start value to an end value.</summary>
    public interface ITransition
    {
        /// <summary>The value at a time of a move that begins at the start and covers the distance in the duration.</summary>
        float interpolate(float start, float distance, float elapsedTime, float duration);
    }
}
