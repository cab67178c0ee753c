/*
 * Runs and shows the reel machines of events whose rules have reels. Spin finds the event, lets
 * ReelsVisit turn the reels and returns the stops with what was won. Get lists the machines, with
 * the player's pieces and the lines that can win.
 */
using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.MerchantsShopResponseDataTO;
using static VL2.ServerApi.MerchantsShopResponseDataTO.ChallengeItemTO;

namespace Server.Endpoints;

/// <summary>Merchants who come with an event, and their machines with reels. The packs of tokens that they sell lie among the goods of the event.</summary>
public static class ReelsCalls
{
    public static MerchantsShopRollResponseTO Spin(Turn turn, IdTO request)
    {
        if (turn.FindEvent((int)request.id) is not { rules: { reels: not null } rules }) throw new Refusal(ErrorCode.NOT_FOUND, "There is no such machine now");
        var loot = new Loot(turn);
        var stops = new ReelsVisit(turn, rules).Spin(loot);
        // Spin fills the loot, so it's read only afterwards; a spin that wins nothing has stops
        // but no drop.
        return new() { indexes = stops, drop = loot.isEmpty ? null : loot.ToRecord() };
    }

    /// <summary>
    /// Events that are still to come are left out, but those past their active phase keep their
    /// machine.
    /// </summary>
    public static MerchantsShopResponseDataTO Get(Turn turn) => new()
    {
        items = [.. from days in turn.GetEvents()
                    where days.rules.reels != null && days.GetPhase(turn.person.today.number) != ChallengePhase.Soon
                    select new ChallengeItemTO { id = days.rules.number, slotMachine = Show(turn, new(turn, days.rules)) }],
    };

    private static SlotMachineTO Show(Turn turn, ReelsVisit visit) => new()
    {
        rolls = [.. visit.reels.reels.Select(reel => new SlotMachineTO.RollTO { items = [.. reel.Select(symbol => (int)symbol)] })],
        partsMax = visit.reels.pieces,
        parts = visit.pieces,
        partsCargo = Cargoes.Of(turn.economy, visit.prize)[0],
        spinCostTokens = visit.reels.tokens,
        lines = [.. visit.reels.lines.Select(line => Show(turn, line, line.isPiece && !visit.hasAll))],
    };

    /// <summary>
    /// A line that brings a piece shows no cargo. Once the player has all pieces, the same line
    /// shows its reward instead. A percent of 25 becomes a chance of 0.25.
    /// </summary>
    private static SlotMachineTO.LineTO Show(Turn turn, Reels.Line line, bool bringsPiece) => new()
    {
        alike = line.alike,
        type = (int)line.symbol,
        chance = line.percent / 100f,
        cargo = bringsPiece ? null : Cargoes.Of(turn.economy, line.reward)[0],
    };
}
