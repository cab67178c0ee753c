using VL2.Managers.Input;

namespace VL2.Database.Input;

/// <summary>On what the players of one machine play.</summary>
public sealed class InputPlayerInfo : DatabaseItem<InputPlayerInfo>
{
    public InputPlayerIndex player;
    public Platform activePlatform;
    public Platform secondaryActivePlatform;
}
