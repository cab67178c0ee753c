using VL2.Gameplay;

namespace VL2.Database;

/// <summary>A side of a match with its colours, or the neutral side.</summary>
public sealed class PlayerInfo : DatabaseServerItem<PlayerInfo>
{
    public bool isNeutral;
    public RaceInfo.PlayerColor color;
    public PlayerColorPalette? palette;
    public PlayerColorPalette? colorblindPalette;
    public PlayerColorPalette? colorblindAchromatopsiaPalette;
}
