/*
 * Checks the functions that Ease.GetByType returns, which turn a time from 0 to 1 into the share
 * of the way covered. One test holds both ends for all types, the other compares single points in
 * between with values worked out from the formulas.
 */
using KX;

namespace Kx.Tests.Tweens;

public class EaseTests
{
    [Fact]
    public void EveryCurveLeadsFromTheStartToTheEnd()
    {
        // Going through the enum means that a newly added type is checked without a new row.
        foreach (var type in Enum.GetValues<Ease.Type>())
        {
            // elastic curves with a slow start are already swinging there, by a thousandth of the distance
            var tolerance = type is Ease.Type.InElastic or Ease.Type.InOutElastic ? 0.001f : 1e-5f;
            Assert.Equal(0, Ease.GetByType(type)(0), tolerance);
            Assert.Equal(1, Ease.GetByType(type)(1), 1e-5f);
        }
    }

    /// <summary>
    /// OutCubic at 0.5 is 1 - 0.5³ = 0.875. OutInQuad at 0.25 is half of OutQuad at 0.5, so 0.75 /
    /// 2 = 0.375. Elastic and back curves may leave the range from 0 to 1, as 1.353553 and
    /// -0.099682 show.
    /// </summary>
    [Theory]
    [InlineData(Ease.Type.Linear, 0.25f, 0.25f)]
    [InlineData(Ease.Type.InQuad, 0.5f, 0.25f)]
    [InlineData(Ease.Type.OutCubic, 0.5f, 0.875f)]
    [InlineData(Ease.Type.InOutQuad, 0.25f, 0.125f)]
    [InlineData(Ease.Type.OutInQuad, 0.25f, 0.375f)]
    [InlineData(Ease.Type.InSine, 0.5f, 0.292893f)]
    [InlineData(Ease.Type.OutExpo, 0.1f, 0.5f)]
    [InlineData(Ease.Type.InCirc, 0.6f, 0.2f)]
    [InlineData(Ease.Type.OutElastic, 0.15f, 1.353553f)]
    [InlineData(Ease.Type.InOutElastic, 0.25f, 0.011969f)]
    [InlineData(Ease.Type.InOutBack, 0.25f, -0.099682f)]
    [InlineData(Ease.Type.OutBounce, 0.5f, 0.765625f)]
    [InlineData(Ease.Type.InOutBounce, 0.25f, 0.3828125f)] // files have its name and OutInBounce swapped
    public void EachEaseTypeFollowsItsFormula(Ease.Type type, float time, float expected)
        => Assert.Equal(expected, Ease.GetByType(type)(time), 1e-5f);
}
