using KX.Content;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.SlotMachineTO;

namespace VL2.Events.Reels;

/// <summary>The machine of an event, and how far the player is with its prize.</summary>
internal sealed record EventReels(CurrentEvent current)
{
    public int number => current.number;
    public SlotMachineTO machine => current.rules.reels!;
    public RollDataType[][] reels { get; }
        = [.. current.rules.reels!.rolls!.Select(reel => reel.items!.Select(symbol => (RollDataType)symbol).ToArray())];

    public CostTO price => new() { eventTokens = new() { challengeId = number, count = machine.spinCostTokens } };

    public bool canPay => SocialUtils.player.CanSpend([price]);

    /// <summary>Whether this player has all pieces of the prize.</summary>
    public bool hasAll => machine.parts >= machine.partsMax;

    public int CountSpins(int tokens) => tokens / machine.spinCostTokens;

    /// <summary>What the reels show when they stand at these stops.</summary>
    public RollRow Read(ReadOnlySpan<int> stops)
    {
        var shown = new RollDataType[stops.Length];
        for (var i = 0; i < shown.Length; i++) shown[i] = reels[i][stops[i]];
        return RollRow.Read(shown);
    }

    /// <summary>The number of the line that such a row wins.</summary>
    public int FindLine(RollRow row)
        => Array.FindIndex(machine.lines!,
            line => line.alike == row.alike && ((RollDataType)line.type is RollDataType.None || (RollDataType)line.type == row.symbol));

    public static bool IsPiece(LineTO line) => line.cargo == null;

    /// <summary>The picture on a reel that stands for a symbol.</summary>
    public static PictureId GetPicture(RollDataType symbol) => symbol switch
    {
        RollDataType.Gold => "icon/coin",
        RollDataType.Gems => "icon/gem",
        RollDataType.Chest => "icon/chest",
        RollDataType.Runes => "icon/rune",
        RollDataType.Skin => "icon/piece",
        RollDataType.Wild => "icon/clover",
        _ => default,
    };
}
