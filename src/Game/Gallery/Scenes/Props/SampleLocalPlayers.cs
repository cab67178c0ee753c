using Stage.Input;
using Stage.Scene;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes;

/// <summary>Adds local players while the scene is shown.</summary>
internal sealed class SampleLocalPlayers : Node
{
    /// <summary>The index of the first gamepad, high enough not to collide with real ones.</summary>
    private const int FirstPad = 8;

    public SampleLocalPlayers(int guests)
    {
        for (var i = 0; i < guests; i++) LocalPlayers.Join(Pad.Get(FirstPad + i));
    }

    public void GetUp()
    {
        foreach (var guest in LocalPlayers.guests.ToArray()) LocalPlayers.Leave(guest);
    }

    protected override void OnDestroyed() => GetUp();
}
