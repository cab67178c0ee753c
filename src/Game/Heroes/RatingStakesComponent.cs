using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// What a victory brings to the rating of a hero, and what a defeat takes. Only the server knows it: without its word nothing is shown.
/// </summary>
public sealed class RatingStakesComponent : TextComponent
{
    private const string Change = "+#;\u2212#;0";

    /// <param name="hero">None where nothing is at stake.</param>
    public void SetInfo(ProfileHero? hero)
    {
        active = hero?.ratingForVictory > 0;
        if (active) SetText("Hero|Stakes", hero!.ratingForVictory.ToString(Change), hero.ratingForDefeat.ToString(Change));
    }
}
