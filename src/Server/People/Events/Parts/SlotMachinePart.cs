using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>A merchant's slot machine in an event. Players can still spend their tokens for two days after the end of the event.</summary>
internal sealed class SlotMachinePart() : EventPart<SlotMachine>(rules => rules.reels)
{
    /// <summary>Whether the event is running. The two days after its end don't count.</summary>
    public bool isRunning => phase == ChallengePhase.Active;

    private int gathered => context.person.prizePieces.GetValueOrDefault(occurrence.rules.number);

    private bool hasAll => gathered >= rules.pieces * rules.prizes.Length;

    /// <summary>The prize to which the next pieces belong. Players who have all prizes see the last one.</summary>
    private Reward prize => rules.prizes[Math.Min(gathered / rules.pieces, rules.prizes.Length - 1)];

    /// <summary>How many pieces of the next prize the player has.</summary>
    private int pieces => hasAll ? rules.pieces : gathered % rules.pieces;

    public override void Show(ChallengeItemTO record) => record.reels = new()
    {
        rolls = [.. rules.reels.Select(reel => new SlotMachineTO.RollTO { items = [.. reel.Select(symbol => (int)symbol)] })],
        partsMax = rules.pieces,
        parts = pieces,
        partsCargo = Cargoes.Of(context, prize, isTaken: hasAll)[0],
        spinCostTokens = rules.tokens,
        lines = [.. rules.lines.Select(line => new SlotMachineTO.LineTO
        {
            alike = line.alike,
            type = (int)line.symbol,
            chance = line.percent / 100f,
            cargo = line.isPiece && !hasAll ? null : Cargoes.Of(context, line.reward)[0],
        })],
    };

    /// <summary>Spins the reels once. The result is drawn first, and then one of the combinations of stops that show it.</summary>
    /// <returns>The positions at which the reels stop.</returns>
    public int[] Spin(RewardGrant grant)
    {
        context.PayTokens(occurrence.rules.number, rules.tokens);
        var line = rules.Draw(context.chance);
        if (line.isPiece && !hasAll) AddPiece(grant);
        else grant.Add(line.reward);
        var stops = rules.FindStops(line);
        return stops[context.chance.Next(stops.Length)];
    }

    /// <summary>Does nothing, since the player's pieces still count when the event returns.</summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd) { }

    private void AddPiece(RewardGrant grant)
    {
        var whole = prize;
        context.person.prizePieces[occurrence.rules.number] = gathered + 1;
        if (pieces == 0 || hasAll) grant.Add(whole);
    }
}
