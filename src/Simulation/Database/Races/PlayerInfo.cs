using VL2.Gameplay;

namespace VL2.Database;

/// <summary>One of the sides of a match with its colours, or the neutral one.</summary>
public sealed class PlayerInfo : DatabaseServerItem<PlayerInfo>
{
    public bool isNeutral;
    public RaceInfo.PlayerColor color;
    public PlayerColorPalette? palette;
    public PlayerColorPalette? colorblindPalette;
    public PlayerColorPalette? colorblindAchromatopsiaPalette;
}
