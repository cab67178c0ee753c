using VL2.UI.Gameplay.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>Lies over a match and shows what the player needs for it. Presses beside its parts reach the match.</summary>
public sealed partial class HUDScreen : GameplayContainer
{
    public HUDScreen() => letsPointerThrough = true;

    public GameplayComponent gameplay { get; private set; } = null!;

    public void OnParametersPass(GameplayComponent gameplay) => this.gameplay = gameplay;
}
