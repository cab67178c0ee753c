using VL2.Database;

namespace Simulation.Tests.Database;

public class UnitAnimationTests
{
    private readonly UnitInfo.Animations animations = new() { walk = new(), upgrading = new(), downgrading = new() };

    [Theory]
    [InlineData(true, 0.5f)]
    [InlineData(false, 1)]
    public void AnimationChangesWeaponOnceAtRightTime(bool better, float changesAt)
    {
        var unit = new UnitAnimationState { needUpgrade = better, needDowngrade = !better, weapon = 1, newWeapon = 2 };
        for (var time = 0.25f; time < changesAt; time += 0.25f) Advance(ref unit);
        Assert.Equal(1, unit.weapon);
        Advance(ref unit);
        Assert.Equal(2, unit.weapon);
        while (unit.needUpgrade || unit.needDowngrade) Advance(ref unit);
        Assert.Equal(0, unit.animationTimer);
        Assert.False(unit.upgrading);
    }

    [Fact]
    public void WalkAnimationLoops()
    {
        var unit = new UnitAnimationState { animationTimer = 0.9f };
        Advance(ref unit);
        Assert.Equal(0.15f, unit.animationTimer, 5);
    }

    [Fact]
    public void WhatIsNotOverriddenComesFromTheBase()
    {
        var basis = new UnitAnimation { angleZScaleValue = new() { value = 2 } };
        Assert.Equal(2, new UnitAnimation { baseSource = basis, angleZScaleValue = new() { overrided = false, value = 3 } }.angleZScale);
        Assert.Equal(3, new UnitAnimation { baseSource = basis, angleZScaleValue = new() { value = 3 } }.angleZScale);
        Assert.Equal(0, new UnitAnimation { angleZScaleValue = new() { overrided = false, value = 3 } }.angleZScale);
    }

    private void Advance(ref UnitAnimationState unit) => animations.AdvanceTick(0.25f, ref unit);
}
