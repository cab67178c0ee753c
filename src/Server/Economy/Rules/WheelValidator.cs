namespace Server.Economy;

/// <summary>Each field of a wheel can only show one thing, and there must be something left to win when players have left out prizes.</summary>
internal sealed class WheelValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var field in GetAll<Wheel.WheelField>()) Expect(field.reward.Count() == 1, field, "The reward of a field must be one thing");
        foreach (var wheel in GetAll<SmallWheel>())
        {
            foreach (var field in wheel.fields)
                Expect(field.reward.Count() == 1 && field.weight > 0, field, "The reward of a field must be one thing, and its \"weight\" above 0");
            Expect(wheel.exclusions <= wheel.fields.Count(field => !field.stays) && wheel.exclusions < wheel.fields.Length - 1, wheel,
                "Too few fields are left when players have left out prizes", nameof(wheel.exclusions));
        }
    }
}
