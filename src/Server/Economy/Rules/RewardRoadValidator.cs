namespace Server.Economy;

/// <summary>Each step of a road must need more points than the one before, and a bonus after the last step must contain a reward.</summary>
internal sealed class RewardRoadValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var road in GetAll<Road>())
        {
            ExpectRise(road.steps, step => step.points, "The values must rise");
            Check(road, road);
        }
        Check(economy.seasonPass.road, economy.seasonPass);
    }

    /// <param name="row">The object in the tables that defines the road.</param>
    private void Check(Road road, object row)
        => Expect(road.bonusPoints == 0 || road.bonus.Any(), row, "\"bonusPoints\" needs a \"bonus\" as its reward", nameof(Road.bonus));
}
