namespace Server.Economy;

/// <summary>Roads whose steps have two sides lead on, and have something to give.</summary>
internal sealed class StepRule : EconomyRule
{
    protected override void Check()
    {
        foreach (var road in GetAll<Road>())
        {
            ExpectRise(road.steps, step => step.points, "A road leads up");
            Check(road, road);
        }
        Check(economy.seasonPass.road, economy.seasonPass);
    }

    /// <param name="row">The line of the tables in which the road is written.</param>
    private void Check(Road road, object row)
        => Expect(road.bonusPoints == 0 || road.bonus.Any(), row, "What comes for the points behind the last step?", nameof(Road.bonus));
}
