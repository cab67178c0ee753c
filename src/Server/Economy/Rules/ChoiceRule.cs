namespace Server.Economy;

/// <summary>An offer of several things for one price doesn't also sell all of them: that would be one of the things that people choose.</summary>
internal sealed class ChoiceRule : EconomyRule
{
    protected override void Check()
    {
        foreach (var step in GetAll<Offers.Step>())
            Expect(step.choices == 1 || step.together == null, step, "All together would be one of the several things that people choose",
                nameof(Offers.Step.together));
    }
}
