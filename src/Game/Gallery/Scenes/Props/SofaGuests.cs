using Stage.Input;
using Stage.Scene;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes;

/// <summary>Lets guests sit at the machine as long as the scene is shown.</summary>
internal sealed class SofaGuests : Node
{
    /// <summary>The number of the guests' first gamepad, far from those of whoever looks at the scene.</summary>
    private const int FirstPad = 8;

    public SofaGuests(int guests)
    {
        for (var i = 0; i < guests; i++) Sofa.Join(Pad.Get(FirstPad + i));
    }

    public void GetUp()
    {
        foreach (var guest in Sofa.guests.ToArray()) Sofa.Leave(guest);
    }

    protected override void OnDestroyed() => GetUp();
}
