using Stage.Input;
using Stage.Testing;

namespace Stage.Tests.Input;

public class PadTests
{
    /// <summary>Whoever plays alone can have several gamepads, and reads what is printed on the one in their hands.</summary>
    [Fact]
    public void ButtonsLookAsOnTheGamepadThatIsStillThere()
    {
        var driver = new Driver();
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

        void Press(int pad, PadFaces faces) => driver.Send(new(InputKind.PadDown) { pad = pad, padFaces = faces, padButton = PadButton.South });
    }
}
