using KX;
using KX.Engine;

namespace Kx.Tests.Tweens;

public class EaseTests
{
    public static TheoryData<Ease.Type> Types => [.. Enum.GetValues<Ease.Type>()];

    [Theory]
    [MemberData(nameof(Types))]
    public void EveryEasingLeadsFromTheStartToTheEnd(Ease.Type type)
    {
        var transition = Ease.GetByType(type);
        // The elastic ones that begin slowly are already swinging, by a thousandth of the way.
        var tolerance = type is Ease.Type.InElastic or Ease.Type.InOutElastic ? 0.01f : 1e-4f;
        Assert.Equal(5, transition.interpolate(5, 10, 0, 2), tolerance);
        Assert.Equal(15, transition.interpolate(5, 10, 2, 2), 1e-4f);
    }

    [Theory]
    [InlineData(Ease.Type.Linear, 0.25f, 0.25f)]
    [InlineData(Ease.Type.InQuad, 0.5f, 0.25f)]
    [InlineData(Ease.Type.OutCubic, 0.5f, 0.875f)]
    [InlineData(Ease.Type.InOutQuad, 0.25f, 0.125f)]
    [InlineData(Ease.Type.OutInQuad, 0.25f, 0.375f)]
    [InlineData(Ease.Type.InQuart, 0.5f, 0.0625f)]
    [InlineData(Ease.Type.OutQuint, 0.5f, 0.96875f)]
    [InlineData(Ease.Type.InSine, 0.5f, 0.292893f)]
    [InlineData(Ease.Type.OutExpo, 0.1f, 0.5f)]
    [InlineData(Ease.Type.InCirc, 0.6f, 0.2f)]
    [InlineData(Ease.Type.OutElastic, 0.15f, 1.353553f)]
    [InlineData(Ease.Type.InOutElastic, 0.25f, 0.011969f)]
    [InlineData(Ease.Type.InBack, 0.5f, -0.087698f)]
    [InlineData(Ease.Type.InOutBack, 0.25f, -0.099682f)]
    [InlineData(Ease.Type.OutBounce, 0.5f, 0.765625f)]
    public void EasingsFollowTheirCurves(Ease.Type type, float time, float expected)
        => Assert.Equal(expected, Ease.GetByType(type).interpolate(0, 1, time, 1), 1e-5f);

    [Fact]
    public void StoredNumbersOfTheMixedBouncesAreCrosswise()
    {
        Assert.Equal(Easings.BounceEaseOutIn(0.3f, 0, 1, 1), Ease.GetByType((Ease.Type)30).interpolate(0, 1, 0.3f, 1));
        Assert.Equal(Easings.BounceEaseInOut(0.3f, 0, 1, 1), Ease.GetByType((Ease.Type)40).interpolate(0, 1, 0.3f, 1));
    }

    [Fact]
    public void ADrawnCurveIsStretchedOverTheDuration()
    {
        var transition = new CurveTransition(new Curve(new(0, 0, true), new(2, 1, true)));
        Assert.Equal(15, transition.interpolate(10, 20, 1, 4));
        Assert.Equal(10, new CurveTransition(new Curve()).interpolate(10, 20, 1, 4));
    }
}
