using Server.Economy;

namespace Tools.Economy.Rules;

/// <summary>Salvaging drawn gear must not pay for the next draws, even after merging.</summary>
internal sealed class GearValidator : EconomyValidator
{
    protected override void Check()
    {
        var gear = economy.gear;
        ExpectRise(gear.rarities, row => (int)row.rarity, "The rarities must be in order, the most common one first");
        for (var i = 1; i < gear.rarities.Length; i++)
            Expect(gear.rarities[i].spareParts <= gear.merged * gear.rarities[i - 1].spareParts, gear.rarities[i],
                "A merged piece can't be worth more spare parts than the pieces that it was made of");
        var drawn = gear.rarities.Sum(row => row.spareParts * row.drawPercent / 100);
        foreach (var draw in gear.draws)
            Expect(draw.pieces * drawn < draw.spareParts, draw, $"The pieces leave {draw.pieces * drawn:0.#} spare parts, more than they cost");
    }
}
