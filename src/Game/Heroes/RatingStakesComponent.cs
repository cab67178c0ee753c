using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The rating points that a hero wins or loses in the next match. Hidden for unrated matches, until the server has sent the points, and from new
/// players who don't know ratings yet.
/// </summary>
public sealed class RatingStakesComponent : TextComponent
{
    private const string Change = "+#;\u2212#;0";

    /// <summary>Whether only the numbers are shown. The tooltip then explains them.</summary>
    public bool isShort { private get; init; }

    /// <param name="hero">The hero whose rating counts; null for unrated matches.</param>
    public void SetInfo(ProfileHero? hero)
    {
        active = hero?.ratingForVictory > 0 && !SocialUtils.player.learnsRatingLater;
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
