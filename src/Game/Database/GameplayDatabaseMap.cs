using VL2.Database.Camera;
using VL2.Gameplay;

namespace VL2.Database;

/// <summary>What all battles share.</summary>
public sealed class GameplayDatabaseMap : DataAsset
{
    public BattleParametersInfo battleParametersDefaultResource = null!;
    public HeroesGameplayParameters heroesGameplayParameters = null!;

    /// <summary>Felt by whoever loses or wins a building. None: the view stays calm.</summary>
    public CameraShakeInfo? buildingFallsShake;

    // The player at this machine can be shown in colours of their own.
    public PlayerColorPalette? currentPlayerPalette;
    public PlayerColorPalette? currentPlayerPaletteColorblind;
    public PlayerColorPalette? currentPlayerPaletteColorblindAchromatopsia;
}
