using Stage.Input;
using Stage.Testing;

namespace Stage.Tests.Input;

public class PadTests
{
    private readonly Driver driver = new();

    /// <summary>When a friend takes a gamepad, the first player's gamepad still decides how buttons look.</summary>
    [Fact]
    public void ButtonsDontLookAsOnTheGamepadOfAFriend()
    {
        Press(0, PadFaces.Letters);
        Press(1, PadFaces.Shapes);
        Pad.Get(1).isTaken = true;
        Assert.Equal(PadFaces.Letters, Pad.any.faces);
    }

    /// <summary>A player can have several gamepads, and sees the symbols of the one that they are using.</summary>
    [Fact]
    public void ButtonsLookAsOnTheGamepadThatIsStillThere()
    {
        Press(0, PadFaces.Letters);
        driver.Send(new(InputKind.PadFound) { pad = 1, padFaces = PadFaces.Shapes });
        Assert.Equal(PadFaces.Letters, Pad.any.faces);
        Press(1, PadFaces.Shapes);
        Assert.Equal(PadFaces.Shapes, Pad.any.faces);
        foreach (var pad in new[] { 1, 0 })
        {
            driver.Send(new(InputKind.PadGone) { pad = pad });
            Assert.Equal(PadFaces.Letters, Pad.any.faces);
        }
    }

    private void Press(int pad, PadFaces faces) => driver.Send(new(InputKind.PadDown) { pad = pad, padFaces = faces, padButton = PadButton.South });
}
