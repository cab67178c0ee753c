namespace VL2.Managers.Input;

/// <summary>The players who share one machine.</summary>
[Flags]
public enum InputPlayerIndex : byte
{
    None = 0,
    Player1 = 1,
    Player2 = 2,
    Player3 = 4,
    Player4 = 8,
    Main = 16,
    Any = 31,
}
