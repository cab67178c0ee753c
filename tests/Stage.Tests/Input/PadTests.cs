using Stage.Input;
using Stage.Testing;

namespace Stage.Tests.Input;

public class PadTests
{
    private readonly Driver driver = new();

    /// <summary>When a friend takes a gamepad, the first player's gamepad still decides how buttons look.</summary>
    [Fact]
    public void PadLabelsIgnoreGamepadTakenByFriend()
    {
        Press(0, PadLabels.Letters);
        Press(1, PadLabels.Shapes);
        Pad.Get(1).isTaken = true;
        Assert.Equal(PadLabels.Letters, Pad.any.labels);
    }

    /// <summary>A player can have several gamepads, and sees the symbols of the one that they are using.</summary>
    [Fact]
    public void PadLabelsFollowLastUsedConnectedGamepad()
    {
        Press(0, PadLabels.Letters);
        driver.Send(new(InputKind.PadFound) { pad = 1, padLabels = PadLabels.Shapes });
        Assert.Equal(PadLabels.Letters, Pad.any.labels);
        Press(1, PadLabels.Shapes);
        Assert.Equal(PadLabels.Shapes, Pad.any.labels);
        foreach (var pad in new[] { 1, 0 })
        {
            driver.Send(new(InputKind.PadGone) { pad = pad });
            Assert.Equal(PadLabels.Letters, Pad.any.labels);
        }
    }

    private void Press(int pad, PadLabels labels)
        => driver.Send(new(InputKind.PadDown) { pad = pad, padLabels = labels, padButton = PadButton.South });
}
