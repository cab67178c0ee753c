namespace Server.Economy;

/// <summary>An offer in which players choose several things for one price can't also sell all of them together.</summary>
internal sealed class OfferChoiceValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var step in GetAll<Offers.Step>())
            Expect(step.choices == 1 || step.together == null, step, "An offer with several \"choices\" can't also sell all things \"together\"",
                nameof(Offers.Step.together));
    }
}
