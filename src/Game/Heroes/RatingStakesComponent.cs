using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// What a victory brings to the rating of a hero, and what a defeat takes. Only the server knows it: without its word nothing is shown.
/// </summary>
public sealed class RatingStakesComponent : TextComponent
{
    private const string Change = "+#;\u2212#;0";

    /// <summary>Whether only the numbers are shown, beside a cup. A mouse that rests there hears the rest.</summary>
    public bool isShort { private get; init; }

    /// <param name="hero">The hero whose rating it is; null where nothing is at stake.</param>
    public void SetInfo(ProfileHero? hero)
    {
        active = hero?.ratingForVictory > 0;
        if (!active) return;
        var (victory, defeat) = (hero!.ratingForVictory.ToString(Change), hero.ratingForDefeat.ToString(Change));
        if (isShort)
        {
            meaning = "Hero|StakesMeaning";
            SetValue($"{victory} / {defeat}");
        }
        else SetText("Hero|Stakes", victory, defeat);
    }
}
