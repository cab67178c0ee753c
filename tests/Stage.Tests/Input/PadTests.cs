using Stage.Input;
using Stage.Testing;

namespace Stage.Tests.Input;

public class PadTests
{
    private readonly Driver driver = new();

    /// <summary>The press by which a friend takes a gamepad says nothing about the one in the hands of the first person.</summary>
    [Fact]
    public void ButtonsDontLookAsOnTheGamepadOfAFriend()
    {
        Press(0, PadFaces.Letters);
        Press(1, PadFaces.Shapes);
        Pad.Get(1).isTaken = true;
        Assert.Equal(PadFaces.Letters, Pad.any.faces);
    }

    /// <summary>Whoever plays alone can have several gamepads, and reads what is printed on the one in their hands.</summary>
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
