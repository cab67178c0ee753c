using KX.Content;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.SlotMachineTO;

namespace VL2.Events.SlotMachine;

/// <summary>The slot machine of an event, with the player's progress towards its prize.</summary>
internal sealed record EventSlotMachine(CurrentEvent current)
{
    public int number => current.number;
    public SlotMachineTO machine => current.rules.reels!;
    public RollDataType[][] reels { get; }
        = [.. current.rules.reels!.rolls!.Select(reel => reel.items!.Select(symbol => (RollDataType)symbol).ToArray())];

    public CostTO price => new() { eventTokens = new() { challengeId = number, count = machine.spinCostTokens } };

    public bool canPay => SocialUtils.player.CanSpend([price]);

    /// <summary>Whether the player has all pieces of the prize.</summary>
    public bool hasAllPieces => machine.parts >= machine.partsMax;

    public int CountSpins(int tokens) => tokens / machine.spinCostTokens;

    /// <summary>Evaluates the symbols at which the reels stop.</summary>
    public SpinResult Read(ReadOnlySpan<int> stops)
    {
        var shown = new RollDataType[stops.Length];
        for (var i = 0; i < shown.Length; i++) shown[i] = reels[i][stops[i]];
        return SpinResult.Read(shown);
    }

    /// <summary>The index of this result in the machine's list of possible results.</summary>
    public int FindLine(SpinResult result)
        => Array.FindIndex(machine.lines!,
            line => line.alike == result.alike && ((RollDataType)line.type is RollDataType.None || (RollDataType)line.type == result.symbol));

    public static bool IsPiece(LineTO line) => line.cargo == null;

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
