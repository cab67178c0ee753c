/*
 * Sums the chances of each wheel, the roulette, each slot machine and the gear rarities, and
 * passes the sums to Test; chests get limits instead of a sum.
 */
namespace Server.Economy;

/// <summary>Odds must add up to 100%, since players see them.</summary>
internal sealed class OddsValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var wheel in GetAll<Wheel>()) Test(wheel.fields.Sum(field => (double)field.percent), wheel, nameof(Wheel.fields));
        Test(economy.roulette.fields.Sum(field => (double)field.percent), economy.roulette, nameof(Roulette.fields));
        foreach (var machine in GetAll<SlotMachine>()) Test(machine.lines.Sum(line => (double)line.percent), machine, nameof(SlotMachine.lines));
        // The rarities hold two separate sets of chances, so each column must reach 100 by itself.
        Test(economy.gear.rarities.Sum(row => row.drawPercent), economy.gear, nameof(Gear.rarities));
        Test(economy.gear.rarities.Sum(row => row.toolboxPercent), economy.gear, nameof(Gear.rarities));
        foreach (var chest in economy.chests.all)
        {
            Expect(chest.newCardPercent <= 100, chest, "No chance is above 100%");
            Expect(chest.goldMin <= chest.goldMax && chest.cards <= chest.copies, chest, "A minimum is higher than its maximum");
        }
    }

    /// <summary>
    /// The tolerance absorbs rounding in floating-point sums, but not rounded table values: three
    /// times 33.33 gives 99.99 and fails.
    /// </summary>
    private void Test(double sum, object table, string field) => Expect(Math.Abs(sum - 100) < 0.001, table, $"The chances add up to {sum}%", field);
}
