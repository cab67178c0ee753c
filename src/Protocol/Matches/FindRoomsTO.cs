namespace VL2.ServerApi;

/// <summary>Asks for rooms to which somebody can come.</summary>
public sealed class FindRoomsTO : ModelTO
{
    /// <summary>Names the rules and records of the game. Rooms with others stay out.</summary>
    public string? exact;
}
