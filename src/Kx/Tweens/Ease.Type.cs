/*
 * Numbers the easing curves for storage; Ease also calculates family and form from the number, so
 * the order matters too.
 */
namespace KX;

public static partial class Ease
{
    /// <summary>How files name the curves. Their numbers are stored: never change one.</summary>
    public enum Type : byte
    {
        Linear = 0,
        /// <summary>
        /// From here to 30, three forms per family: InOutCubic is 6 - 1 = 5, so family 5 / 3 = 1
        /// and form 5 % 3 = 2.
        /// </summary>
        InQuad = 1, OutQuad = 2, InOutQuad = 3,
        InCubic = 4, OutCubic = 5, InOutCubic = 6,
        InQuart = 7, OutQuart = 8, InOutQuart = 9,
        InQuint = 10, OutQuint = 11, InOutQuint = 12,
        InSine = 13, OutSine = 14, InOutSine = 15,
        InExpo = 16, OutExpo = 17, InOutExpo = 18,
        InCirc = 19, OutCirc = 20, InOutCirc = 21,
        InElastic = 22, OutElastic = 23, InOutElastic = 24,
        InBack = 25, OutBack = 26, InOutBack = 27,
        InBounce = 28, OutBounce = 29, InOutBounce = 30,
        OutInQuad = 31, OutInCubic = 32, OutInQuart = 33, OutInQuint = 34, OutInSine = 35,
        OutInExpo = 36, OutInCirc = 37, OutInElastic = 38, OutInBack = 39, OutInBounce = 40,
    }
}
